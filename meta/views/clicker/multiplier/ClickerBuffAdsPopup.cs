using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.ViewModels.Clicker;
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.MVVM.Views.Clicker;
using Ambervale.Lodestar.MVVM.Views.Engine.Popups;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Popups;

/// <summary>Each advertisement makes a tap count twice as much as before, up to eight times.</summary>
public sealed class ClickerBuffAdsPopup : BasePopupView
{
    [Authored] private Button m_watchButton = null!;
    [Authored] private AVLocalisedRichText m_watchAdText = null!;
    [Authored] private FilmText m_filmText = null!;
    [Authored(Meaning = "Times two, four and eight")] private List<ClickerMultiplierView> m_multipliers = [];
    [Authored(Meaning = "What the button says before each step, and when there is none left")] private List<string> m_watchLocales = [];

    private static AdViewModel m_adViewModel => ServiceLocator.Get<AdViewModel>();
    private static ApplicationViewModel m_applicationViewModel => ServiceLocator.Get<ApplicationViewModel>();
    private static ClickerViewModel m_clickerViewModel => ServiceLocator.Get<ClickerViewModel>();

    /// <summary>How many steps the player has taken.</summary>
    private int Step => m_clickerViewModel.clickerBuffMultiplier.Value switch
    {
        ClickerBuffMultiplier.X2 => 1,
        ClickerBuffMultiplier.X4 => 2,
        ClickerBuffMultiplier.X8 => 3,
        _ => 0,
    };

    protected override void OnWake()
    {
        base.OnWake();
        BaseInit();
        m_watchButton.Clicked.Add(Watch);
        Hold(m_clickerViewModel.clickerBuffMultiplier.Subscribe(_ => UpdateStates()));
        Hold(m_applicationViewModel.currentTime.Subscribe(OnCurrentTimeChanged));
        Hold(m_adViewModel.isRewardedAdLoaded.Subscribe(_ => UpdateButton()));
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        UpdateStates();
    }

    private void UpdateStates()
    {
        var step = Step;
        for (var i = 0; i < m_multipliers.Count; i++)
        {
            m_multipliers[i].SetState(
                i == step - 1 ? ClickerMultiplierStatus.ACTIVE
                : i < step ? ClickerMultiplierStatus.USED
                : ClickerMultiplierStatus.INACTIVE);
        }
        m_watchAdText.SetKey(m_watchLocales.ElementAtOrDefault(step));
        m_filmText.isFilmOffered = step < m_multipliers.Count;
        OnCurrentTimeChanged(m_applicationViewModel.currentTime.CurrentValue);
        UpdateButton();
    }

    private void UpdateButton() => m_watchButton.Interactable = Step < m_multipliers.Count && m_adViewModel.isRewardedAdLoaded.CurrentValue;

    private void OnCurrentTimeChanged(long now)
    {
        if (!Object.ActiveInHierarchy || Step == 0) return;
        var left = m_clickerViewModel.clickerBuffKillTime.Value - now;
        m_multipliers[Step - 1].SetTime(left >= 0 ? Countdown.Minutes(left) : "");
        if (left < 0) m_applicationViewModel.getUpdatesCommand.Execute();
    }

    private void Watch()
    {
        LogService.LogMessage("Start show ad with id " + AdConstants.ADS_CLICKER_BUFF_AD_TYPE, nameof(ClickerBuffAdsPopup));
        m_adViewModel.showAd.Execute(AdConstants.ADS_CLICKER_BUFF_AD_TYPE);
    }
}
