/*
 * Routes the taps on a reward popup to collecting, closing or registering. A subclass calls
 * AskForRegistration with its reward ids, which sets isRegistrationNeeded and shows either the
 * register or the collect button. From then on a tap on the background closes the popup if
 * registration is needed and collects otherwise. What collecting means is left to OnCollectClicked
 * in the subclass.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Engine.Popups;
using Ambervale.Lodestar.MVVM.Views.ProfileViews;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.ScreenService;
using Ambervale.Lodestar.Services.SoundService.Components;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Popups.Reward;

/// <summary>What the popups share that hand something over: a tap anywhere collects, and some rewards are only for registered players.</summary>
public abstract class BaseRewardPopupView : BasePopupView
{
    [Authored(Meaning = "Parent of the cells")] private SceneObject? m_rewardsHolder;
    [Authored(Meaning = "Says that the e-mail has to be confirmed first")] private SceneObject? m_emailWarning;
    [Authored] private Button? m_registerButton;
    [Authored] private Button? m_collectButton;
    [Authored] private AudioMeta? m_onGetRewardSound;

    protected SceneObject? rewardsHolder => m_rewardsHolder;

    protected Button? collectButton => m_collectButton;

    /// <summary>The player gets nothing before he is registered.</summary>
    protected bool isRegistrationNeeded { get; private set; }

    protected override void OnWake()
    {
        base.OnWake();
        m_registerButton?.Clicked.Add(OnRegisterClicked);
        m_collectButton?.Clicked.Add(Collect);
    }

    /// <summary>
    /// Reached only through Collect, so the window is open when it runs.
    /// </summary>
    protected abstract void OnCollectClicked();

    protected override void OnBackgroundClicked()
    {
        if (isRegistrationNeeded) ClosePopupWindow();
        else Collect();
    }

    protected void PlayRewardSound() => m_onGetRewardSound?.Play();

    protected void AskForRegistration(IEnumerable<string> rewardIds)
    {
        var reserved = ServiceLocator.Get<IConfigService>().GetConfig<GameSettingsConfig>(ConfigsNames.GAME_SETTINGS)?.registerOnlyRewards ?? [];
        // One reserved reward among several is enough to hold back the whole popup, unless the
        // e-mail is confirmed. Without game settings nothing is reserved.
        isRegistrationNeeded = rewardIds.Any(reserved.Contains) && !ServiceLocator.Get<PopupViewModel>().model.emailConfirmed.Value;
        m_emailWarning?.SetActive(isRegistrationNeeded);
        m_registerButton?.Object.SetActive(isRegistrationNeeded);
        m_collectButton?.Object.SetActive(!isRegistrationNeeded);
    }

    /// <summary>Once: while the popup fades out it can still be tapped.</summary>
    private void Collect()
    {
        if (baseWindow.state == WindowState.OPEN) OnCollectClicked();
    }

    private void OnRegisterClicked()
    {
        // Calls the base version directly, so an override of ClosePopupWindow in a subclass
        // doesn't run on the way to registration.
        base.ClosePopupWindow();
        RegistrationDoor.Open();
    }
}
