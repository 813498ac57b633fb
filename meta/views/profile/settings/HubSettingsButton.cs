/*
 * Opens the profile's holder from a button and names the window wanted inside it, which it leaves
 * in a static field of ProfileControllerView.
 */
using Ambervale.Lodestar.MVVM.Views.ProfileViews;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>Opens the profile's holder on another screen than its first.</summary>
public sealed class HubSettingsButton : Component
{
    [Authored] private Button m_openButton = null!;
    [Authored] private Controllers m_controller = Controllers.MENU_CONTROLLER;
    [Authored] private Windows m_window = Windows.PROFILE_HOLDER;
    [Authored(Meaning = "Which of the profile's windows")] private Windows m_settingsWindow = Windows.SETTINGS_SCREEN;

    protected override void OnWake()
    {
        var uiService = ServiceLocator.Get<IUIService>();
        m_openButton.Clicked.Add(() =>
        {
            // Set before Open, so that the choice is already there when the holder comes up. As
            // the field is static, the button needs no reference to the holder.
            ProfileControllerView.m_forceToWindow = m_settingsWindow;
            uiService.Open(m_controller, m_window);
        });
    }
}
