using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.Services.ScreenService.Components;

/// <summary>Opens the player's profile.</summary>
public sealed class ProfileUIButton : Component
{
    private IUIService? m_uiService;

    protected override void OnStart() => GetComponent<Button>()!.Clicked.Add(Open);

    private void Open()
    {
        m_uiService ??= ServiceLocator.instance!.Resolve<IUIService>();
        m_uiService.Open(Controllers.PROFILE_CONTROLLER, Windows.PROFILE_SCREEN);
    }
}
