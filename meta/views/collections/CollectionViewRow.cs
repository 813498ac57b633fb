using Ambervale.Lodestar.MVVM.Views.MergeViews;
using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views.ItemsViews;

/// <summary>Cards of a collection beside each other.</summary>
public sealed class CollectionViewRow : CardRow
{
    [Authored] private List<ItemView> m_cards = [];

    /// <param name="collection">None when the player has no card of it.</param>
    /// <param name="collectionId">Of the collection, which the player may not have begun.</param>
    /// <param name="level">Cards below it count as missing.</param>
    public void Init(string collectionId, CollectionModel? collection, int level, IReadOnlyList<string> cardIds, RawViewHelper row)
    {
        for (var i = 0; i < m_cards.Count; i++)
        {
            if (i >= cardIds.Count) m_cards[i].Init();
            else m_cards[i].Init(cardIds[i], level, collection?.existingItems?.GetValueOrDefault(cardIds[i])?.level >= level, collectionId);
        }
        Show(m_cards, row);
    }
}
