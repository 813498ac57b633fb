using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.ViewModels.Clicker;
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.MVVM.Views.Engine.Popups;
using Ambervale.Lodestar.MVVM.Views.Popups.Reward;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.CombineSubscriptionServices;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Popups.Generator;

/// <summary>What a fast reward brought. It flies to the counters when the popup closes, however that happens.</summary>
public sealed class FastRewardResultPopupView : BasePopupView, IPopup
{
    [Authored] private Button m_claimButton = null!;
    [Authored] private SceneObject m_noRewardsObject = null!;
    [Authored] private RewardGrid m_rewards = null!;
    [Authored] private bool m_playTicketsSound = true;
    [Authored(Meaning = "How long the generator would have taken")] private Label m_timerTextField = null!;

    private static FastRewardViewModel m_fastRewardViewModel => ServiceLocator.Get<FastRewardViewModel>();

    private IDisposable? m_heldCounters;

    public void Init()
    {
        m_heldCounters?.Dispose();
        m_heldCounters = ServiceLocator.Get<ICombineSubscriptionService>().HoldCounters();
    }

    protected override void OnWake()
    {
        base.OnWake();
        m_claimButton.Clicked.Add(ClosePopupWindow);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        var rewards = m_fastRewardViewModel.rewards;
        m_rewards.Show(rewards);
        m_claimButton.Interactable = rewards.Count > 0;
        m_noRewardsObject.SetActive(rewards.Count == 0);

        var config = ServiceLocator.Get<IConfigService>().GetConfig<GeneratorRewardsConfig>(ConfigsNames.GENERATOR_REWARDS);
        if (config == null) LogService.LogError("Cant find generator rewards config", nameof(FastRewardResultPopupView));
        var buff = ServiceLocator.Get<GeneratorViewModel>().generatorModel.CurrentValue.fastRewardTimeBuff ?? 0;
        m_timerTextField.Text = Countdown.Hours(config == null ? 0 : config.fastRewardsSec + buff);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        GetCurrencyAnimationHandler.StartTicketAnimation([.. m_fastRewardViewModel.rewards], m_playTicketsSound);
        m_heldCounters?.Dispose();
    }
}
