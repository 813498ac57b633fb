using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Engine.Popups;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views.ProfileViews;

/// <summary>Stands on the holder of the profile's windows and chooses the one that it opens with.</summary>
public sealed class ProfileControllerView : Component
{
    /// <summary>Asked for by whoever opens the holder; counts once.</summary>
    public static Windows m_forceToWindow { get; set; }

    private static ProfileViewModel m_profile => ServiceLocator.Get<ProfileViewModel>();
    private static IUIService m_uiService => ServiceLocator.Get<IUIService>();

    protected override void OnWake()
    {
        GetComponent<BaseWindow>()!.openStarted.Add(OpenWindow);
    }

    private void OpenWindow()
    {
        var hasEmail = !string.IsNullOrEmpty(m_profile.email.CurrentValue);
        // The way back from here must lead to where the player came from, not to profile pages of an earlier visit.
        m_uiService.GetController(Controllers.PROFILE_CONTROLLER)?.ClearStack();
        m_uiService.Open(Controllers.PROFILE_CONTROLLER, ChooseWindow(hasEmail));
        ConfirmPasswordRestoreByEmailPopupView.GoOn();
    }

    private Windows ChooseWindow(bool hasEmail)
    {
        var wanted = m_forceToWindow;
        m_forceToWindow = Windows.NONE;
        if (wanted == Windows.NONE) return Windows.PROFILE_SCREEN;
        if (hasEmail && !m_profile.emailConfirmed.CurrentValue) return Windows.CONFIRM_REGISTRATION_POPUP;
        return m_uiService.GetController(Controllers.PROFILE_CONTROLLER)?.GetWindow(wanted) != null ? wanted : Windows.PROFILE_SCREEN;
    }
}
