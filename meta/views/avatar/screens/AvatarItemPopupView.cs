/*
 * Fills a popup from the data of one item and turns its buttons into commands for the avatar's
 * view model or into other windows. Init does the drawing, in steps that build on each other: the
 * general buttons first, then buffs, progress and the minted tab, then the exceptions for sewing
 * kits. The handlers are added once in OnWake and work on the data that the last Init kept. Liking
 * redraws the popup in place, while wearing, taking off, upgrading and minting close it.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Engine.Popups;
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Avatar;

/// <summary>One item closely: what it is worth, and whether to wear, like or improve it.</summary>
public sealed class AvatarItemPopupView : BasePopupView, IPopup<AvatarItemSetupData>
{
    [Authored] private AvatarItemView m_itemView = null!;
    [Authored] private Label m_levelField = null!;
    [Authored] private AVLocalisedRichText m_rarityField = null!;
    [Authored] private Button m_addToFavoritesButton = null!;
    [Authored] private Button m_removeFavoritesButton = null!;
    [Authored] private Button m_equipButton = null!;
    [Authored] private Button m_unEquipButton = null!;
    [Authored] private Button m_upgradeButton = null!;
    [Authored] private Controllers m_upgradeController = Controllers.AVATAR_CONTROLLER;
    [Authored] private Windows m_upgradeWindow = Windows.AVATAR_ITEM_UPGRADE_SCREEN;
    [Authored(Meaning = "For pieces that can't get any better")] private Button m_toNftButton = null!;
    [Authored] private Controllers m_nftController = Controllers.AVATAR_CONTROLLER;
    [Authored] private Windows m_nftWindow = Windows.AVATAR_NFT_SCREEN;
    [Authored(Meaning = "Only minted pieces have a second tab")] private SceneObject m_menuTabs = null!;
    [Authored] private Toggle m_buffMenuTab = null!;
    [Authored] private Toggle m_nftMenuTab = null!;
    [Authored] private SceneObject m_buffMenu = null!;
    [Authored] private NftLabel m_nftMenu = null!;
    [Authored(Meaning = "Holds whatever can be done with it")] private SceneObject m_buttonRow = null!;
    [Authored] private Slider m_progressSlider = null!;
    [Authored] private Label m_progressText = null!;
    [Authored] private SceneObject m_buffRowTemplate = null!;
    [Authored] private SceneObject m_buffsContainer = null!;
    [Authored(Meaning = "What only pieces to wear have")] private List<SceneObject> m_wearableContent = [];
    [Authored(Meaning = "Says what a sewing kit is good for")] private Label m_kitWorth = null!;
    [Authored] private Button m_toTailorButton = null!;

    /// <summary>
    /// Null until the first Init, and the handlers that need it do nothing until then.
    /// </summary>
    private AvatarItemSetupData? m_itemData;

    private static AvatarViewModel Avatar => ServiceLocator.Get<AvatarViewModel>();

    private static IConfigService Configs => ServiceLocator.Get<IConfigService>();

    /// <summary>
    /// The data must hold at least one entry in m_items: the first one stands for the whole stack
    /// and supplies id, experience and minting data.
    /// </summary>
    public void Init(AvatarItemSetupData data)
    {
        m_itemData = data;
        BaseInit(data.m_cId + "_name");
        m_itemView.Init(data, null);
        m_levelField.Text = data.m_level.ToString();
        m_rarityField.SetKey("ui_rarity_" + data.m_rarity);
        m_addToFavoritesButton.Object.SetActive(!data.m_isFavorite);
        m_removeFavoritesButton.Object.SetActive(data.m_isFavorite);
        m_equipButton.Object.SetActive(!data.m_isSelected);
        // A worn piece that the avatar can't go without gets neither button: it can only be
        // replaced by another.
        m_unEquipButton.Object.SetActive(data.m_isSelected && !IsRequired(data.m_bodyPart));
        SetupBuffs(data);
        SetupProgress(data);
        SetupMenu(data.m_items[0].m_itemModel.nft);
        // Has to follow the steps above, because for a kit it hides buttons that they may have
        // shown.
        SetupKit(data);
        // Comes last, when every button has its final state, so that a row with nothing in it
        // disappears.
        m_buttonRow.SetActive(m_buttonRow.Children.Any(b => b.Object.ActiveSelf));
    }

    protected override void OnWake()
    {
        base.OnWake();
        m_toNftButton.Clicked.Add(Mint);
        m_addToFavoritesButton.Clicked.Add(() => SetFavorite(true));
        m_removeFavoritesButton.Clicked.Add(() => SetFavorite(false));
        m_equipButton.Clicked.Add(() => SetEquipped(true));
        m_unEquipButton.Clicked.Add(() => SetEquipped(false));
        m_upgradeButton.Clicked.Add(Upgrade);
        m_toTailorButton.Clicked.Add(() =>
        {
            ClosePopupWindow();
            // Opens the upgrade window without choosing a source, unlike Upgrade, as a kit is what
            // gets used up there.
            uiService.Open(m_upgradeController, m_upgradeWindow);
        });
    }

    /// <summary>What the avatar can't go without.</summary>
    private static bool IsRequired(BodyPart part) =>
        Configs.GetConfig<AvatarSettingsConfig>(ConfigsNames.AVATAR_SETTINGS_CONFIGURATION)?.requiredBodyParts.Contains(part) == true;

    private void SetupBuffs(AvatarItemSetupData data)
    {
        // Init can run again on the same popup, so the rows of the last run go first. ToArray
        // takes a copy, so destroying rows can't disturb the loop.
        foreach (var row in m_buffsContainer.Children.ToArray()) row.Object.Destroy();
        foreach (var buff in data.m_buffs?.Keys ?? Enumerable.Empty<string>())
        {
            m_buffRowTemplate.Clone(m_buffsContainer.Transform).GetComponent<AvatarPopupBuffRow>()!.Init(buff);
        }
        m_buffsContainer.SetActive(data.m_buffs is { Count: > 0 });
    }

    private void SetupProgress(AvatarItemSetupData data)
    {
        // Without the config the highest level is 0, so a piece of level 0 or above is treated as
        // finished: full bar, no upgrade button.
        var highest = Configs.GetConfig<AvatarAppearanceItemsSettingsConfig>(ConfigsNames.AVATAR_APPEARANCE_ITEMS_SETTINGS)?.maxLevel ?? 0;
        var (exp, required) = (data.m_items[0].m_itemModel.exp ?? 0, data.m_items[0].m_requiredExperience);
        var isHighest = data.m_level >= highest;
        var isMinted = data.m_items[0].m_itemModel.nft is { Count: > 0 };
        m_upgradeButton.Object.SetActive(!isHighest);
        // Upgrading and minting exclude each other: below the highest level only the first is
        // offered, at the highest only the second, and once minted neither.
        m_toNftButton.Object.SetActive(isHighest && !isMinted);
        // 30 of 120 gives 0.25. A requirement of 0 shows a full bar instead of dividing by zero.
        m_progressSlider.Value = isHighest || required == 0 ? 1 : (float)exp / required;
        m_progressText.Text = isHighest
            ? ServiceLocator.Get<ILocalizationService>().GetStringById("ui_avatarUpgradeScreen_maxLabel")
            : $"{exp} / {required}";
    }

    /// <summary>
    /// An empty dictionary counts as not minted, just as null does; SetupProgress applies the same
    /// test.
    /// </summary>
    private void SetupMenu(Dictionary<string, string>? nft)
    {
        var isMinted = nft is { Count: > 0 };
        m_menuTabs.SetActive(isMinted);
        if (isMinted) m_nftMenu.Show(nft!);
    }

    /// <summary>The wardrobe lists kits as well, but they are only used up for other pieces.</summary>
    private void SetupKit(AvatarItemSetupData data)
    {
        var isKit = data.m_bodyPart == BodyPart.EXP_POT;
        foreach (var thing in m_wearableContent) thing.SetActive(!isKit);
        m_kitWorth.Object.SetActive(isKit);
        m_toTailorButton.Object.SetActive(isKit);
        if (!isKit) return;
        var text = ServiceLocator.Get<ILocalizationService>().GetStringById("ui_avatar_kitWorth");
        // The text carries the mark {0} for the number: "Gives {0}" with a worth of 50 becomes
        // "Gives 50".
        m_kitWorth.Text = text.Replace("{0}", data.m_items[0].m_grantExp.ToString(), StringComparison.Ordinal);
        // This only hides. For another piece, the earlier steps of Init set all six again.
        foreach (var button in new[] { m_addToFavoritesButton, m_removeFavoritesButton, m_equipButton, m_unEquipButton,
            m_upgradeButton, m_toNftButton })
            button.Object.SetActive(false);
    }

    private void SetFavorite(bool isFavorite)
    {
        if (m_itemData is not { } data) return;
        Avatar.avatarItemsHandler.setItemFavoriteStatusCommand.Execute(new AvatarFavoriteItemData
        {
            m_itemId = data.m_items[0].m_id,
            m_isFavorite = isFavorite
        });
        // The flag is changed in the kept data and Init run again, so the two favourite buttons
        // swap at once without waiting for an answer to the command.
        data.m_isFavorite = isFavorite;
        Init(data);
    }

    private void SetEquipped(bool isEquipped)
    {
        // Leaves when there is no data, or when a required part would be taken off; putting on is
        // never stopped by that rule.
        if (m_itemData is not { } data || !isEquipped && IsRequired(data.m_bodyPart)) return;
        // A null id means taking off, and the wardrobe screen doesn't count it as something new to
        // wear. m_isEquipped carries the state before this change, not the wanted one.
        Avatar.selectItemCommand.Execute(new AvatarSelectItemData
        {
            m_bodyPart = data.m_bodyPart,
            m_itemId = isEquipped ? data.m_items[0].m_id : null!,
            m_isEquipped = data.m_isSelected,
            m_isFavorite = data.m_isFavorite,
        });
        // The avatar itself shows the other pieces.
        ClosePopupWindow();
    }

    /// <summary>Every opening starts with what the piece does.</summary>
    protected override void OnEnable()
    {
        base.OnEnable();
        // Set silently, the tabs tell no listener, so the two menus are switched by hand below to
        // match them.
        m_buffMenuTab.SetSilently(true);
        m_nftMenuTab.SetSilently(false);
        m_buffMenu.SetActive(true);
        m_nftMenu.Object.SetActive(false);
    }

    private void Mint()
    {
        if (m_itemData is not { } data) return;
        ClosePopupWindow();
        // The choice is made before the window opens, so that the window finds it in place.
        Choose(data);
        uiService.Open(m_nftController, m_nftWindow);
    }

    private void Upgrade()
    {
        if (m_itemData is not { } data) return;
        ClosePopupWindow();
        Choose(data);
        uiService.Open(m_upgradeController, m_upgradeWindow);
    }

    /// <summary>Chooses the piece to be upgraded, unless it is chosen already: the same command would take the choice back.</summary>
    private static void Choose(AvatarItemSetupData data)
    {
        var (items, id) = (Avatar.avatarItemsHandler, data.m_items[0].m_id);
        if (items.sourceItemForUpgrade.CurrentValue != id) items.selectItemAsSourceForUpgradeCommand.Execute(id);
    }
}
