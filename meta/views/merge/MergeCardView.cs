using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views.MergeViews;

/// <summary>A card in the merge screen's grid.</summary>
public sealed class MergeCardView : Component
{
    /// <summary>A card's place in a merge.</summary>
    public enum CardStatus
    {
        NONE,
        READY_FOR_SELECT_TO_UPDATE,
        READY_FOR_SELECT_TO_USE,
        SELECTED_FOR_UPDATE,
        SELECTED_FOR_USE,
        LOCKED,
    }
}
