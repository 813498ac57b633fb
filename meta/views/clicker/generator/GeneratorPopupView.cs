using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.ViewModels.Clicker;
using Ambervale.Lodestar.MVVM.Views.Clicker;
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.MVVM.Views.Engine.Popups;
using Ambervale.Lodestar.MVVM.Views.Popups.Reward;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Popups.Generator;

/// <summary>What the generator has made so far, asked anew every few seconds, and the way to take it.</summary>
public sealed class GeneratorPopupView : BasePopupView, IPopup
{
    [Authored(Meaning = "Shown while the plan is on its way")] private SceneObject m_loaderObject = null!;
    [Authored] private Button m_claimButton = null!;
    [Authored] private SceneObject m_noRewardsObject = null!;
    [Authored] private RewardGrid m_rewards = null!;
    [Authored(Meaning = "Seconds from plan to plan")] private int m_updatePlanPeriod = 10;
    [Authored] private bool m_playTicketsSound = true;
    [Authored] private Label m_timerTextField = null!;
    [Authored(Meaning = "Says what the time stands for")] private AVLocalisedRichText m_timerCaption = null!;
    [Authored] private List<GeneratorPerMinReward> m_perMinRewards = [];

    private static GeneratorViewModel m_generatorViewModel => ServiceLocator.Get<GeneratorViewModel>();
    private static ProfileViewModel m_profileViewModel => ServiceLocator.Get<ProfileViewModel>();

    private int m_timeBeforeUpdatePlan;

    public void Init() => BaseInit();

    protected override void OnWake()
    {
        base.OnWake();
        Hold(ServiceLocator.Get<ApplicationViewModel>().currentTime.Subscribe(ShowTime));
        Hold(m_generatorViewModel.onRewardsClaimed.Subscribe(OnRewardsClaimed));
        Hold(m_generatorViewModel.planRewards.ObserveAddRange().Subscribe(_ => Redraw()));
        Hold(m_profileViewModel.level.Subscribe(level => m_perMinRewards.ForEach(reward => reward.Init(level))));
        Hold(Observable.Interval(TimeSpan.FromSeconds(1)).Subscribe(_ => AutoUpdatePlan()));
        m_claimButton.Clicked.Add(ClaimGeneratorRewards);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        m_rewards.Show([]);
        m_claimButton.Interactable = false;
        GetRewardsPlan();
    }

    private void ShowTime(long now)
    {
        var left = (m_generatorViewModel.generatorModel.CurrentValue.finishTime ?? 0) - now;
        m_timerTextField.Text = Countdown.Hours(left);
        m_timerCaption.SetKey(left > 0 ? "ui_generator_untilFull" : "ui_generator_full");
    }

    private void AutoUpdatePlan()
    {
        if (Object.ActiveInHierarchy && --m_timeBeforeUpdatePlan <= 0) GetRewardsPlan();
    }

    private void GetRewardsPlan()
    {
        m_timeBeforeUpdatePlan = m_updatePlanPeriod;
        m_loaderObject.SetActive(true);
        m_noRewardsObject.SetActive(false);
        m_generatorViewModel.getRewardsPlanCommand.Execute();
    }

    private void Redraw()
    {
        var plan = m_generatorViewModel.planRewards;
        m_loaderObject.SetActive(false);
        m_noRewardsObject.SetActive(plan.Count == 0);
        m_claimButton.Interactable = plan.Count > 0;
        m_rewards.Show(plan);
    }

    private void ClaimGeneratorRewards()
    {
        m_claimButton.Interactable = false;
        m_generatorViewModel.claimRewardsCommand.Execute();
    }

    private void OnRewardsClaimed(List<RewardEntity> rewards)
    {
        ClosePopupWindow();
        GetCurrencyAnimationHandler.StartTicketAnimation(rewards, m_playTicketsSound);
    }
}
