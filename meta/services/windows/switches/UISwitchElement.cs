using Quarry.Engine;

namespace Ambervale.Lodestar.Services.UISwitchServices.Components;

/// <summary>Belongs to a group that screens switch.</summary>
public sealed class UISwitchElement : Component
{
    [Authored] private UIElement m_uiElement;

    protected override void OnWake() => ServiceLocator.Get<IUISwitchService>().RegisterElement(m_uiElement, Object);
}
