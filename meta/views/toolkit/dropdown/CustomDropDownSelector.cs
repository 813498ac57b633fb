/*
 * Shows a chosen item by cloning its look into a holder that is emptied first.
 */
using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>Shows what a <see cref="CustomDropDown"/> has chosen.</summary>
public sealed class CustomDropDownSelector : Component
{
    [Authored(Meaning = "Where a copy of the item's look goes")] private SceneObject m_contentHolder = null!;

    public void ChangeContent(SceneObject contentObj)
    {
        // The array is a snapshot, so destroying children can't disturb the loop.
        foreach (var old in m_contentHolder.Children.ToArray()) old.Object.Destroy();
        contentObj.Clone(m_contentHolder.Transform);
    }
}
