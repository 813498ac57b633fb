/*
 * Lets the player tint each part of the piece chosen for minting and, once confirmed, sends the
 * drawn card and the material ids off to be minted. SetupItem loads the piece, numbers its parts
 * from 1 and fills the selected and default materials, on which the slot buttons and the palette
 * rest. Taps come back through two commands that change the current slot or its material, and
 * RedrawChoice then refreshes both. OnDisable clears the item, which also stops a SetupItem still
 * waiting for its icon.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Content;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.Scene3D;
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;
using Quarry.Engine.Reactive;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Avatar;

/// <summary>The last look at a piece before it is minted: its parts get the colours that it keeps for ever.</summary>
public sealed class AvatarChooseNftColorScreenView : Component, ITableSource
{
    private const string LOG_PREFIX = nameof(AvatarChooseNftColorScreenView);

    [Authored] private AVLocalisedRichText m_itemName = null!;
    [Authored] private AvatarIcon m_avatarIcon = null!;
    [Authored] private Image m_frameImage = null!;
    [Authored(Meaning = "The piece's bonuses")] private SceneObject m_buffContainer = null!;
    [Authored] private SceneObject m_buffPrefab = null!;
    [Authored(Meaning = "A button for each part")] private SceneObject m_slotContainer = null!;
    [Authored] private SceneObject m_slotPrefab = null!;
    [Authored(Meaning = "The palette")] private TableView m_tableView = null!;
    [Authored] private SceneObject m_rowPrefab = null!;
    [Authored] private int m_itemsInRow = 6;
    [Authored] private float m_spacing = 16;
    [Authored] private Button m_cancelButton = null!;
    [Authored] private Button m_confirmButton = null!;
    [Authored] private Button m_resetButton = null!;
    [Authored] private MintCard m_card = new();

    private static IConfigService m_configService => ServiceLocator.Get<IConfigService>();

    private readonly Command<SelectSlotColorEvent> m_selectSlotCommand = new();
    private readonly Command<SelectSlotColorEvent> m_selectColorCommand = new();
    /// <summary>
    /// Keys are part numbers running from 1 without gaps; RedrawChoice looks up i + 1 for each
    /// button and relies on this.
    /// </summary>
    private readonly SortedDictionary<int, MaterialConfig> m_selectedMaterials = [];
    /// <summary>
    /// Filled with the same keys as the selection, so a choice can be compared part by part to tell
    /// whether there is anything to reset.
    /// </summary>
    private readonly SortedDictionary<int, MaterialConfig> m_defaultMaterials = [];
    private readonly List<ColorSlotButton> m_slotButtons = [];
    private readonly List<AvatarItemBuffView> m_buffs = [];
    private IDisposable? m_subscription;
    private AvatarItemFullData? m_item;
    private List<MaterialConfig> m_materials = [];
    private List<ColorConfig> m_colors = [];
    /// <summary>
    /// Counts from 1; 0 means that no part is chosen, and the palette then has no rows.
    /// </summary>
    private int m_currentSlot;

    private static IAvatarItemsHandler Items => ServiceLocator.Get<AvatarViewModel>().avatarItemsHandler;

    /// <summary>
    /// 14 materials at 6 to a row give (14 + 5) / 6 = 3 rows, the last with 2.
    /// </summary>
    public int RowCount => m_currentSlot == 0 ? 0 : (m_materials.Count + m_itemsInRow - 1) / m_itemsInRow;

    public float HeightOf(int row) => (m_tableView.Rect.Size.X - (m_itemsInRow - 1) * m_spacing) / m_itemsInRow;

    public TableCell CellFor(TableView table, int row)
    {
        var cell = table.TakeCell<AvatarChooseColorItemsRow>(m_rowPrefab);
        cell.Init([.. m_materials.Skip(row * m_itemsInRow).Take(m_itemsInRow)], m_colors, m_currentSlot,
            m_selectColorCommand, m_selectedMaterials.GetValueOrDefault(m_currentSlot));
        return cell;
    }

    protected override void OnWake()
    {
        m_selectSlotCommand.Subscribe(OnSelectSlotAction);
        m_selectColorCommand.Subscribe(OnSelectColorAction);
        m_cancelButton.Clicked.Add(OnCancelClicked);
        m_confirmButton.Clicked.Add(OnConfirmClicked);
        m_resetButton.Clicked.Add(() => SetupItem().Forget(this));
        m_tableView.Source = this;
    }

    protected override void OnEnable()
    {
        // Read before SetupItem, which looks up materials in these lists and hands them to the
        // icon.
        m_materials = m_configService.GetConfig<List<MaterialConfig>>(ConfigsNames.MATERIALS) ?? [];
        m_colors = m_configService.GetConfig<List<ColorConfig>>(ConfigsNames.COLORS) ?? [];
        m_subscription = Items.sourceItemSuccessfullyUpgradeCommand.Subscribe(OnMinted);
        SetupItem().Forget(this);
    }

    protected override void OnDisable()
    {
        m_subscription?.Dispose();
        (m_currentSlot, m_item) = (0, null);
        // With the slot at 0 RowCount is 0, so the reload empties the palette.
        m_tableView.Reload();
    }

    private async Task SetupItem()
    {
        m_resetButton.Interactable = false;
        var id = Items.sourceItemForUpgrade.CurrentValue;
        var item = m_item = Items.avatarItems.FirstOrDefault(i => i.m_id == id);
        m_avatarIcon.Object.SetActive(item != null);
        // Stays off while the icon loads, or when no piece is found; it goes back on only once
        // each part has a material.
        m_confirmButton.Interactable = false;
        m_itemName.SetKey(item == null ? "" : item.m_itemModel.cId + "_name");
        if (item == null)
        {
            LogService.LogError("Cant find item for upgrade " + id, LOG_PREFIX);
            return;
        }
        if (m_configService.FindRarity(item.m_itemModel.rarity)?.frameUiColor is { } frameColor) m_frameImage.Color = frameColor.GetColor();
        // Must finish before FindMaterials, which counts the tintable materials on the model that
        // the icon has loaded.
        await ShowIcon(item.m_itemModel.materials);
        // The screen may have closed or moved to another piece during the wait; going on would
        // fill it with the wrong parts.
        if (m_item != item) return;
        ShowBuffs(item.m_itemModel);
        m_selectedMaterials.Clear();
        m_defaultMaterials.Clear();
        foreach (var material in FindMaterials(item.m_itemModel))
        {
            // Each index is worked out before the new entry is added, so parts stored under keys 0
            // and 4 become 1 and 2.
            m_defaultMaterials[m_defaultMaterials.Count + 1] = m_selectedMaterials[m_selectedMaterials.Count + 1] = material;
        }
        // A slot chosen earlier survives a reset; a piece with no tintable part leaves this at 0.
        if (m_currentSlot == 0 && m_selectedMaterials.Count > 0) m_currentSlot = 1;
        foreach (var button in m_slotButtons) button.Object.Destroy();
        m_slotButtons.Clear();
        foreach (var _ in m_selectedMaterials) m_slotButtons.Add(m_slotPrefab.Clone(m_slotContainer.Transform).GetComponent<ColorSlotButton>()!);
        m_confirmButton.Interactable = true;
        RedrawChoice();
    }

    /// <summary>What the piece was given before, or its own colour for each part that can be tinted.</summary>
    private List<MaterialConfig> FindMaterials(ItemModel item)
    {
        var usual = m_materials.Find(m => m.id == AvatarConstants.DEFAULT_MATERIAL) ?? new MaterialConfig { id = AvatarConstants.DEFAULT_MATERIAL };
        if (item.materials is { Count: > 0 } stored)
        {
            // An unknown id is logged and replaced by the usual material, not dropped, since
            // dropping it would shift the numbers of the parts after it.
            return [.. stored.OrderBy(m => m.Key).Select(m => m_materials.Find(known => known.id == m.Value) ?? Report(m.Value))];
        }
        // Counts the shared materials that bear a tier name; a missing icon object, model or
        // component gives 0.
        var tiers = m_avatarIcon.itemObject
            ?.object3d?.GetComponentInChildren<AvatarColorComponent>(includeInactive: true)?.skinnedMeshRenderer.SharedMaterials
            .Count(m => m.Name is AvatarColorComponent.TIER1_MATERIAL_NAME or AvatarColorComponent.TIER2_MATERIAL_NAME) ?? 0;
        // The same object stands for each part, which works because a choice replaces the entry
        // and doesn't alter the material.
        return [.. Enumerable.Repeat(usual, tiers)];

        MaterialConfig Report(string id)
        {
            LogService.LogError("Cant find material " + id, LOG_PREFIX);
            return usual;
        }
    }

    private void ShowBuffs(ItemModel item)
    {
        foreach (var buff in m_buffs) buff.Object.Destroy();
        m_buffs.Clear();
        foreach (var id in item.buffs?.Keys ?? Enumerable.Empty<string>())
        {
            m_buffs.Add(m_buffPrefab.Clone(m_buffContainer.Transform).GetComponent<AvatarItemBuffView>()!);
            m_buffs[^1].Init(id);
        }
    }

    private Task ShowIcon(Dictionary<int, string>? materials) =>
        m_avatarIcon.Init(m_item!.m_itemUIConfig!, m_materials, m_colors, ServiceLocator.Get<IFetchService>(), materials);

    private void OnSelectSlotAction(SelectSlotColorEvent chosen)
    {
        m_currentSlot = chosen.m_slotIndex;
        RedrawChoice();
    }

    private void OnSelectColorAction(SelectSlotColorEvent chosen)
    {
        if (m_item == null) return;
        m_selectedMaterials[m_currentSlot] = chosen.m_materialConfig;
        // Compares ids against the defaults, so choosing the first material again turns the reset
        // button off.
        m_resetButton.Interactable = m_selectedMaterials.Any(m => m.Value.id != m_defaultMaterials[m.Key].id);
        // Not waited for: the buttons and the palette show the choice at once while the icon
        // catches up.
        ShowIcon(m_selectedMaterials.ToDictionary(m => m.Key, m => m.Value.id)).Forget(this);
        RedrawChoice();
    }

    private void RedrawChoice()
    {
        for (var i = 0; i < m_slotButtons.Count; i++)
            m_slotButtons[i].Init(m_selectedMaterials[i + 1], m_colors, i + 1, m_selectSlotCommand, m_currentSlot);
        m_tableView.Reload();
    }

    private void OnConfirmClicked()
    {
        // Without a picture there is nothing to draw on the card, so the tap is dropped.
        if (m_item is not { } item || m_avatarIcon.picture is not { } picture) return;
        var colors = m_configService.GetConfig<AvatarNftUISettingsConfig>(ConfigsNames.AVATAR_NFT_UI_SETTINGS)
            ?.v1_2_12?.raritySettings.GetValueOrDefault(item.m_itemModel.rarity);
        // The card is drawn and the ids copied before the question is asked, so what is sent on
        // agreement is what was chosen at the tap.
        var card = m_card.Draw(picture, m_buffs.Select(b => b.texture).OfType<Sprite>(), colors ?? new AvatarNftUIRaritySettings());
        var data = new AvatarMintData
        {
            m_image = Convert.ToBase64String(card.ToJpeg(75)),
            m_materials = m_selectedMaterials.ToDictionary(m => m.Key.ToString(), m => m.Value.id)
        };
        var price = m_configService.FindMintPrice(item.m_itemModel.rarity)?.@params?.amount;
        Ask("ui_nft_confirmTitle", "ui_nft_confirmText", () => Items.confirmMintNftCommand.Execute(data), price);
    }

    private void OnCancelClicked() => Ask("ui_nft_cancelTitle", "ui_nft_cancelText", ServiceLocator.Get<IUIService>().OpenPreviousWindow);

    private static void Ask(string title, string text, Action onConfirm, decimal? price = null) =>
        ServiceLocator.Get<PopupViewModel>().showConfirmActionPopupCommand.Execute(
            new ConfirmActionPopupData(title, text, onConfirm, null) { m_number = price });

    private void OnMinted(string id)
    {
        if (id == "") return;
        if (Items.avatarItems.Any(i => i.m_id == id))
            ServiceLocator.Get<IUIService>().Open(Controllers.AVATAR_CONTROLLER, Windows.AVATAR_GENERATE_NFT_RESULT_SCREEN);
        else LogService.LogError("Item with id " + id + " not found", LOG_PREFIX);
    }
}
