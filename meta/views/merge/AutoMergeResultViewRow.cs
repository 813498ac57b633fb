/*
 * Fills the places of a row from the left with owned cards, without count or button, and hides the
 * places left over. All places, hidden ones too, then go to Show together with the row's helper.
 */
using Ambervale.Lodestar.MVVM.Views.ItemsViews;
using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views.MergeViews;

/// <summary>Cards that have just become better, beside each other.</summary>
public sealed class AutoMergeResultViewRow : CardRow
{
    [Authored] private List<ItemView> m_cards = [];

    public void Init(IReadOnlyList<ItemModel> cards, RawViewHelper row)
    {
        for (var i = 0; i < m_cards.Count; i++)
        {
            m_cards[i].Object.SetActive(i < cards.Count);
            if (i >= cards.Count) m_cards[i].Init();
            else
            {
                m_cards[i].Init(cards[i].cId, cards[i].level, isOwned: true);
                m_cards[i].SetShowCountStatus(false);
                m_cards[i].SetButtonActiveStatus(false);
            }
        }
        Show(m_cards, row);
    }
}
