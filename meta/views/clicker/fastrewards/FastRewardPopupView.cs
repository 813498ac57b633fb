using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.ViewModels.Clicker;
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.MVVM.Views.Engine.Popups;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Popups.Generator;

/// <summary>Offers some hours of the generator's work at once, a few times a day.</summary>
public sealed class FastRewardPopupView : BasePopupView, IPopup
{
    [Authored(Meaning = "Until there are new tries")] private Label m_timerForRefreshField = null!;
    [Authored] private Label m_leftTriesField = null!;
    [Authored(Meaning = "How much it brings")] private Label m_timerForRewardsFieled = null!;
    [Authored(Meaning = "Text of that, with a place for the time")] private string m_localisationKey = "";
    [Authored] private Color m_defaultTimeColor = Theme.Accent;
    [Authored(Meaning = "While a buff makes it longer")] private Color m_hasBuffTimeColor = Theme.Good;
    [Authored] private Windows m_resultPopupWindow = Windows.FAST_REWARD_RESULT_POPUP;
    [Authored] private Controllers m_resultPopupController = Controllers.POPUPS_CONTROLLER;

    private static GeneratorViewModel m_generatorViewModel => ServiceLocator.Get<GeneratorViewModel>();
    private static FastRewardViewModel m_fastRewardViewModel => ServiceLocator.Get<FastRewardViewModel>();

    public void Init() => BaseInit();

    protected override void OnWake()
    {
        base.OnWake();
        Hold(m_generatorViewModel.generatorModel.Subscribe(generator => m_leftTriesField.Text = (generator.fastRewardsAvailableCount
            ?? 0).ToString()));
        Hold(ServiceLocator.Get<ApplicationViewModel>().currentTime.Subscribe(now =>
            m_timerForRefreshField.Text = Countdown.Hours(m_fastRewardViewModel.fastRewardsTimer.CurrentValue - now)));
        Hold(m_fastRewardViewModel.onBuySuccessCommand.Subscribe(_ =>
        {
            ClosePopupWindow();
            ServiceLocator.Get<PopupViewModel>().openFastRewardResultPopupCommand.Execute(new OpenWindowData(m_resultPopupWindow,
                m_resultPopupController));
        }));
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        ShowIncome();
    }

    private void ShowIncome()
    {
        var texts = ServiceLocator.Get<ILocalizationService>();
        var config = ServiceLocator.Get<IConfigService>().GetConfig<GeneratorRewardsConfig>(ConfigsNames.GENERATOR_REWARDS);
        if (config == null) LogService.LogError("Cant find generator rewards config", nameof(FastRewardPopupView));
        var buff = m_generatorViewModel.generatorModel.CurrentValue.fastRewardTimeBuff ?? 0;
        var span = TimeSpan.FromSeconds((config?.fastRewardsSec ?? 0) + buff);
        var time = span.Hours + texts.GetStringById(LocalesConstants.HOUR_LOCALE_ID);
        if (span.Minutes != 0) time += $" {span.Minutes}{texts.GetStringById(LocalesConstants.MIN_LOCALE_ID)}";
        var color = (buff == 0 ? m_defaultTimeColor : m_hasBuffTimeColor).ToHex();
        m_timerForRewardsFieled.Text = texts.GetStringById(m_localisationKey)
            .Replace("{0}", config == null ? "" : $"<color=#{color}>{time}</color>", StringComparison.Ordinal);
    }
}
