using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.Services.ScreenService.Components;

/// <summary>Opens the player's profile.</summary>
public sealed class ProfileUIButton : Component
{
    private static IUIService m_uiService => ServiceLocator.Get<IUIService>();

    protected override void OnStart() => GetComponent<Button>()!.Clicked.Add(Open);

    private void Open()
    {
        m_uiService.Open(Controllers.PROFILE_CONTROLLER, Windows.PROFILE_SCREEN);
    }
}
