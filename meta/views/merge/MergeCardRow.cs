/*
 * Fills a row's cells from the cards it is given; in a short last row the places left over get
 * null, which MergeCardView shows as empty.
 */
using Ambervale.Lodestar.MVVM.Views.ItemsViews;
using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views.MergeViews;

/// <summary>The player's cards beside each other.</summary>
public sealed class MergeCardRow : CardRow
{
    [Authored] private List<MergeCardView> m_cards = [];

    public void Init(IReadOnlyList<MergeCardViewHelper> cards, RawViewHelper row)
    {
        for (var i = 0; i < m_cards.Count; i++) m_cards[i].Init(cards.ElementAtOrDefault(i));
        Show(m_cards, row);
    }
}
