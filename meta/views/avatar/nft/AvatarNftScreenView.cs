/*
 * Lists the pieces that can be minted, shows the chosen one with its price, and opens the colour
 * screen when the player can pay. The choice itself lives in the item handler as
 * sourceItemForUpgrade: taps in the table only send a command, and OnSourceItemChanged redraws
 * from the new value. OnEnable draws the list and subscribes; OnDisable unsubscribes and drops the
 * choice unless the player left through the mint button.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Popups.Reward;
using Ambervale.Lodestar.MVVM.Views.ProfileViews;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Avatar;

/// <summary>Pieces that can't get any better, and what it costs to have one minted.</summary>
public sealed class AvatarNftScreenView : Component
{
    private const string LOG_PREFIX = nameof(AvatarNftScreenView);

    [Authored] private AvatarItemsTable m_table = null!;
    [Authored] private AvatarItemView m_sourceItemView = null!;
    [Authored] private ItemBuffRows m_buffRows = null!;
    [Authored(Meaning = "Asks for an item while none is chosen")] private SceneObject m_emptyItemMessage = null!;
    [Authored(Meaning = "Says how to get something to mint")] private SceneObject m_noItems = null!;
    [Authored(Meaning = "Says why strangers can't mint")] private SceneObject m_accountInfo = null!;
    [Authored] private RewardItem m_price = null!;
    [Authored] private Label m_priceText = null!;
    [Authored] private Color m_affordableColor = Color.White;
    [Authored] private Color m_unaffordableColor = Color.White;
    [Authored] private Button m_mintButton = null!;
    [Authored] private Button m_connectWalletButton = null!;
    [Authored] private Button m_registerButton = null!;
    [Authored] private Button m_deselectButton = null!;
    [Authored] private Controllers m_walletController = Controllers.MENU_CONTROLLER;
    [Authored] private Windows m_walletWindow = Windows.MARKET_SCREEN;

    private static ProfileViewModel m_profileViewModel => ServiceLocator.Get<ProfileViewModel>();
    private static CurrenciesViewModel m_currenciesViewModel => ServiceLocator.Get<CurrenciesViewModel>();
    private static IConfigService m_configService => ServiceLocator.Get<IConfigService>();

    private CompositeDisposable m_disposable = [];
    /// <summary>
    /// Whether leaving should drop the choice. It follows the source in OnSourceItemChanged, and
    /// the mint button clears it because the next screen reads the same source.
    /// </summary>
    private bool m_needDeselectItem;

    private static IAvatarItemsHandler Items => ServiceLocator.Get<AvatarViewModel>().avatarItemsHandler;

    /// <summary>
    /// Looked up afresh at each use, so it is null as soon as the chosen piece leaves the list.
    /// </summary>
    private AvatarItemFullData? Source => Items.avatarItems.FirstOrDefault(i => i.m_id == Items.sourceItemForUpgrade.CurrentValue);

    protected override void OnWake()
    {
        m_mintButton.Clicked.Add(() =>
        {
            // Comes before Open, since OnDisable acts on the flag when this screen closes.
            m_needDeselectItem = false;
            Open(Controllers.AVATAR_CONTROLLER, Windows.AVATAR_CHOOSE_NFT_COLORS_SCREEN);
        });
        m_connectWalletButton.Clicked.Add(() => Open(m_walletController, m_walletWindow));
        m_registerButton.Clicked.Add(RegistrationDoor.Open);
        m_deselectButton.Clicked.Add(Deselect);
    }

    protected override void OnEnable()
    {
        var isStranger = m_profileViewModel.registrationStatus.CurrentValue == RegistrationStatus.NOT_REGISTERED;
        var hasWallet = m_profileViewModel.walletStatus.CurrentValue == WalletConnectedStatus.CONNECTED;
        m_connectWalletButton.Object.SetActive(!hasWallet);
        m_registerButton.Object.SetActive(isStranger);
        // Shown only when both are missing: a stranger with a wallet sees the register button
        // without it.
        m_accountInfo.SetActive(isStranger && !hasWallet);
        // Clears what was chosen at the workbench.
        if (Source is { m_canBeSourceToNft: false }) Deselect();
        Redraw();
        // Built anew on each enabling, because OnDisable disposes the old one and a disposed
        // collection doesn't hold new subscriptions.
        m_disposable =
        [
            Items.onAvatarItemsChangedCommand.Subscribe(_ => Redraw()),
            Items.sourceItemForUpgrade.Subscribe(OnSourceItemChanged),
            m_table.selectItemCommand.Subscribe(data => Items.selectItemAsSourceForUpgradeCommand.Execute(data.m_itemId)),
            m_configService.onConfigsUpdated.Subscribe(_ => UpdateButton()),
            m_configService.isAllConfigsLoaded.Subscribe(_ => UpdateButton()),
        ];
    }

    protected override void OnDisable()
    {
        // Subscriptions go first, so deselecting doesn't call back into OnSourceItemChanged while
        // the screen closes.
        m_disposable.Dispose();
        if (m_needDeselectItem) Deselect();
    }

    private void Redraw()
    {
        m_table.Show(Items.avatarItems.Where(i => i.m_canBeSourceToNft));
        // Read after Show, which is what rebuilds the groups.
        m_noItems.SetActive(m_table.groups.Count == 0);
    }

    private void OnSourceItemChanged(string id)
    {
        var source = Source;
        // Having no choice isn't an error; only an id that matches no piece is logged.
        if (source == null && id != "") LogService.LogError("Item with id " + id + " not found", LOG_PREFIX);
        m_needDeselectItem = source != null;
        m_emptyItemMessage.SetActive(source == null);
        m_deselectButton.Object.SetActive(source != null);
        if (source == null) m_sourceItemView.Hide();
        else m_sourceItemView.Init(new AvatarItemSetupData(source, isShowCount: false, isInteractable: true), m_table.selectItemCommand);
        m_buffRows.Show(source?.m_itemModel, new ComplexValueData("", "ui_avatarUpgradeScreen_maxLabel"));
        UpdateButton();
    }

    /// <summary>
    /// Runs on a change of source and on config updates, since the price comes from the config for
    /// the piece's rarity.
    /// </summary>
    private void UpdateButton()
    {
        var source = Source;
        var price = m_configService.FindMintPrice(source?.m_itemModel.rarity);
        m_price.Init(price == null
            ? new RewardPosition { type = RewardConstants.UNKNOWN_REWARD_TYPE, @params = new RewardPositionParams { amount = 999 } }
            : new RewardPosition
            {
                type = price.type,
                @params = new RewardPositionParams { id = price.@params?.id, amount = price.@params?.amount ?? 0 }
            });
        // A balance equal to the price is enough: 5 against 5 can pay. With no price this is true
        // too, so the text keeps the affordable colour, and the mint button checks for the price
        // itself.
        var canPay = price == null || GetBalance(price) >= (price.@params?.amount ?? 0);
        m_priceText.Color = canPay ? m_affordableColor : m_unaffordableColor;
        m_mintButton.Interactable = price != null && canPay && source != null;
    }

    /// <summary>
    /// A currency that the player doesn't hold, or a price of another type, counts as 0, so a price
    /// above 0 can't be paid.
    /// </summary>
    private decimal GetBalance(Condition price) => price.type switch
    {
        RewardConstants.CURRENCY_REWARD_TYPE => m_currenciesViewModel.currencies.GetValueOrDefault(price.@params?.id ?? "")?.Value?.amount ?? 0,
        RewardConstants.CURRENCY_FIAT_REWARD_TYPE =>
            m_currenciesViewModel.fiatCurrencies.GetValueOrDefault(price.@params?.id ?? "")?.Value?.amount ?? 0,
        _ => 0,
    };

    private static void Open(Controllers controller, Windows window) => ServiceLocator.Get<IUIService>().Open(controller, window);

    private void Deselect()
    {
        // Sends the chosen piece's own id to take the choice back; with nothing chosen, no command
        // is sent.
        if (Source is { } source) Items.selectItemAsSourceForUpgradeCommand.Execute(source.m_id);
    }
}
