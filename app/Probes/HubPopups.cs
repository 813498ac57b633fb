using Ambervale;
using Ambervale.Lodestar.DataModel;
using Ambervale.Lodestar.DataModel.Commands;
using Ambervale.Lodestar.DataModel.Configs;
using Ambervale.Lodestar.Helpers;
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Popups.Reward;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.CombineSubscriptionServices;
using Ambervale.Lodestar.Services.Content;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.ScreenService;
using Ambervale.Lodestar.Services.SoundService;
using Ambervale.Lodestar.Services.Tooltips;
using Quarry.Engine;
using Quarry.Engine.Logs;
using Quarry.Engine.Ui;

namespace Quarry.App.Probes;

/// <summary>The hub's popups without its start-up, and a cell for each kind of reward.</summary>
public sealed class HubPopups : Component
{
    private static readonly RewardEntity[] s_rewards =
    [
        new() { type = "currency", id = "tickets", amount = 12345 },
        new() { type = "currency", id = "epicTickets", amount = 3 },
        new() { type = "fiatCurrency", id = "AVMT", amount = 1.5m },
        new() { type = "energy", amount = 20 },
        new() { type = "experience", id = "experience", amount = 150 },
        new() { type = "expPot", id = "expPot__medium", amount = 2 },
        new() { type = "item", id = "card__gate_seven", amount = 1 },
        new() { type = "item", id = "card__heart_of_stone", amount = 1, itemModel = new ItemModel { nft = [] } },
        new() { type = "item", id = "avatarAppearance__hair_cap", amount = 1 },
        new() { type = "something", id = "new", amount = 7 },
    ];

    [Authored(Meaning = "Inactive until its windows are registered")] private ControllerComponentConnector m_main = null!;
    [Authored] private SceneObject m_cell = null!;

    private readonly Model m_model = new(((ModelFile)new ModelFile().GetDefaultData()).setupData);
    private PopupViewModel m_popups = null!;

    [AuthoredAction]
    public void Reward() => m_popups.showRewardPopupCommand.Execute(new RewardPopupData
    {
        m_rewardEntities = [.. s_rewards],
        m_onCollectButtonAction = () => EngineLog.Info("Collected"),
        m_onX2CollectButtonAction = () => { },
        m_adPlacementId = "x2LevelReward",
    });

    [AuthoredAction]
    public void Multiply() => m_popups.showClickerBuffAdsRewardPopupCommand.Execute(ClickerBuffMultiplier.X4);

    [AuthoredAction]
    public void Notify() => ServiceLocator.Get<NoticeViewModel>().addNoticeToTheQueue.Execute(NoticeType.SUCCESS_REPORT_SEND);

    [AuthoredAction]
    public void ShowError() => m_popups.showErrorPopupCommand.Execute(ErrorType.CONNECTION_PROBLEMS);

    [AuthoredAction]
    public void Ask() => m_popups.showConfirmActionPopupCommand.Execute(
        new ConfirmActionPopupData("ui_inbox_confirmDelete_header", "ui_inbox_confirmDelete_text", () => EngineLog.Info("Confirmed"), null));

    [AuthoredAction]
    public void AskToLeave() => m_popups.showExitPopupCommand.Execute();

    [AuthoredAction]
    public void Block() => m_popups.showBlockingWindowCommand.Execute(false);

    [AuthoredAction]
    public void Unblock() => m_popups.hideBlockingWindowCommand.Execute();

    protected override void OnStart()
    {
        Screen.Orientation = ScreenOrientation.Portrait;
        LogService.AddLogger(new EngineConsoleLogger(), true);
        JsonStaticProxy.SetupJsonProxy(new JsonLibraryProxy());
        ServiceLocator.InstantiateServiceLocator(Begin);
    }

    private void Begin()
    {
        var (configs, addressables) = (new ConfigService("", "", m_model), new AddressableService());
        var files = Directory.EnumerateFiles(Path.Combine(Application.ContentPath, "Hub", "Configs"));
        configs.FinishPreUpdating(new ManifestSettingsResponse
        {
            manifest = [.. files.Select(f => new Manifest { name = Path.GetFileNameWithoutExtension(f), json = File.ReadAllText(f) })],
        });
        m_model.locale.Value = nameof(SystemLanguage.English);
        m_model.isMetaOpened.Value = true;

        var main = new SimpleUIController(Controllers.MAIN_CONTROLLER, null);
        var windows = new SimpleUIService(
            [main, new SimpleUIController(Controllers.POPUPS_CONTROLLER, main), new SimpleUIController(Controllers.HELP_CONTROLLER, main)]);
        m_popups = new PopupViewModel(m_model, windows, configs);
        ServiceLocator.instance!
            .Register<IConfigService>(configs)
            .Register<IUIService>(windows)
            .Register(new FetchService().AddFetchHelper(typeof(Sprite), new FetchHelper<Sprite>(configs, addressables)))
            // The missing arguments would send a change of language to the server. Nobody changes it in this scene.
            .Register(new LanguageViewModel(m_model, configs, null!, null!))
            .Register(new NoticeViewModel(m_model))
            .Register<ITooltipService>(new TooltipService())
            .Register<IAudioService<AudioServiceItem>>(new AudioService(new AudioViewModel(m_model), Object))
            .Register(new AdViewModel(m_model, "", null!, null!, null!, m_popups, null!, null!))
            .Register<ICombineSubscriptionService>(new CombineSubscriptionService())
            .Register(m_popups);
        m_main.Register();
        m_main.Object.SetActive(true);
        windows.Open(Controllers.MAIN_CONTROLLER, Ambervale.Lodestar.Services.ScreenService.Windows.HELP_HOLDER);
        foreach (var reward in s_rewards) m_cell.Clone(m_cell.Transform.Parent).GetComponent<RewardItem>()!.Init(reward);
        m_cell.SetActive(false);
    }
}
