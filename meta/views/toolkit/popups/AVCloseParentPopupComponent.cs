/*
 * Climbs from its own transform through the parents and closes the first popup it meets, the
 * innermost; without one it does nothing.
 */
using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views.Engine.Popups;

/// <summary>Closes the popup that it lies in.</summary>
public sealed class AVCloseParentPopupComponent : Component
{
    [AuthoredAction]
    public void CloseParenPopupAction()
    {
        for (var at = Transform; at != null; at = at.Parent)
        {
            if (at.Object.GetComponent<BasePopupView>() is not { } popup) continue;
            popup.ClosePopupWindow();
            return;
        }
    }
}
