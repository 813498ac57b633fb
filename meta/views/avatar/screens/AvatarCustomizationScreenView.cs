/*
 * Ties the slots of the outfit, the table of items below them and the 3D avatar to the shared view
 * model. A click on a slot opens the inventory and sets the filter there; the change of filter
 * comes back through a subscription and draws the table. Picking an item in the table only opens
 * its info popup, and the outfit is redrawn when the selected items change. The subscriptions last
 * from OnEnable to OnDisable, while the button handlers are added once in OnWake.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.Scene3D;
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;
using Quarry.Engine.Files;
using Quarry.Engine.Reactive;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Avatar;

/// <summary>The wardrobe: the avatar between its slots, and below it what the player could put into one of them.</summary>
public sealed class AvatarCustomizationScreenView : Component
{
    [Authored] private Controllers m_infoController = Controllers.POPUPS_CONTROLLER;
    [Authored] private Windows m_infoWindow = Windows.AVATAR_ITEM_INFO_POPUP;
    [Authored] private List<AvatarSelectedItemView> m_selectedItemViews = [];
    [Authored] private AvatarItemsTable m_table = null!;
    [Authored] private SceneObject m_inventoryView = null!;
    [Authored] private Button m_closeInventoryButton = null!;
    [Authored(Meaning = "Shown while the filter leaves nothing")] private SceneObject m_emptyNote = null!;
    [Authored(Meaning = "The way to what can be minted, for whoever has some clothes")] private SceneObject m_nftTutorialStartView = null!;

    private static AvatarViewModel m_avatarViewModel => ServiceLocator.Get<AvatarViewModel>();

    private readonly Command<BodyPart> m_openInventoryCommand = new();
    private CompositeDisposable m_disposable = [];
    private AvatarSceneObject? m_avatarSceneObject;
    /// <summary>
    /// Becomes true when an item with an id is selected while the screen is enabled, and stays so
    /// even if it is taken off again. Confirming or disabling the screen clears it.
    /// </summary>
    private bool m_hasPutOn;

    private static ISceneObjectViewService SceneObjects => ServiceLocator.Get<ISceneObjectViewService>();

    protected override void OnWake()
    {
        m_openInventoryCommand.Subscribe(OnInventoryButtonClick);
        m_closeInventoryButton.Clicked.Add(ConfirmOutfit);
        // All slots share one command, so OnInventoryButtonClick learns from its argument which
        // part was pressed.
        foreach (var view in m_selectedItemViews) view.SetCommand(m_openInventoryCommand);
    }

    protected override void OnEnable()
    {
        var items = m_avatarViewModel.avatarItemsHandler;
        m_avatarSceneObject = SceneObjects.EnableScreen<AvatarSceneObject>();
        SceneObjects.enableCamera = true;
        // The inventory's own state decides where the avatar stands, so the two agree from the
        // start.
        m_avatarSceneObject?.SetCustomizationScreenPosition(m_inventoryView.ActiveSelf);
        // The filter hands over its current value on subscribing. Skip(1) drops it, so that only
        // later changes mark the table as viewed and redraw it.
        m_disposable =
        [
            items.onAvatarItemsChangedCommand.Subscribe(_ => Redraw()),
            items.selectedItems.ObserveReplace().Subscribe(e => RedrawSelectedBodyPart(e.Key, e.NewValue)),
            items.selectedItems.ObserveAdd().Subscribe(e => RedrawSelectedBodyPart(e.Key, e.Value)),
            m_table.selectItemCommand.Subscribe(OnSelectItem),
            m_avatarViewModel.selectItemCommand.Subscribe(chosen => m_hasPutOn |= !string.IsNullOrEmpty(chosen.m_itemId)),
            m_avatarViewModel.selectedCustomizationFilter.Skip(1).Subscribe(_ => OnFilterChanged()),
        ];
        ServiceLocator.Get<IndicatorViewModel>().turnIndicatorOff.Execute(["hub_node", "avatar_node"]);
        if (KnowsMinting(items.avatarItems.Count)) m_nftTutorialStartView.SetActive(true);
        // The subscriptions above report later changes only, so the present outfit is drawn here
        // once. A part without an entry gives null and an empty slot.
        foreach (var view in m_selectedItemViews) RedrawSelectedBodyPart(view.bodyPart, items.selectedItems.GetValueOrDefault(view.bodyPart));
    }

    protected override void OnDisable()
    {
        m_disposable.Dispose();
        m_hasPutOn = false;
        // Closes the inventory directly and not through ConfirmOutfit, so leaving the screen plays
        // no animation.
        OnInventoryCloseButtonClick();
        SceneObjects.DisableScreen<AvatarSceneObject>();
    }

    /// <summary>
    /// Whoever has once seen the way there finds it for ever: only a piece of the highest level can be minted, and raising one uses up the
    /// others.
    /// </summary>
    private static bool KnowsMinting(int itemsCount)
    {
        // The account is part of the key, so each account on a device has its own mark.
        var key = "lodestar/minting/" + m_avatarViewModel.model.accountId.Value;
        var isKnown = Preferences.GetInt(key) != 0;
        var settings = ServiceLocator.Get<IConfigService>().GetConfig<GameSettingsConfig>(ConfigsNames.GAME_SETTINGS);
        // With a threshold of 5, the fifth item stores the mark; if upgrading later leaves 3
        // items, the stored mark still answers true. Without settings, only the mark counts.
        if (isKnown || settings == null || itemsCount < settings.itemsToStartNftTutor) return isKnown;
        Preferences.Set(key, 1);
        Preferences.Save();
        return true;
    }

    /// <summary>
    /// A part without a slot is ignored. An empty id clears the slot, while an id that isn't among
    /// the items is logged and leaves the slot as it was.
    /// </summary>
    private void RedrawSelectedBodyPart(BodyPart part, string? itemId)
    {
        if (m_selectedItemViews.Find(v => v.bodyPart == part) is not { } view) return;
        var item = m_avatarViewModel.avatarItemsHandler.avatarItems.FirstOrDefault(i => i.m_id == itemId);
        if (item != null || string.IsNullOrEmpty(itemId)) view.Init(item);
        else LogService.LogError("Item with id " + itemId + " not found", nameof(AvatarCustomizationScreenView));
    }

    private void OnInventoryButtonClick(BodyPart part)
    {
        // Must come before the filter changes, because OnFilterChanged and Redraw leave the table
        // alone while the inventory is inactive.
        m_inventoryView.SetActive(true);
        m_avatarSceneObject?.SetCustomizationScreenPosition(true);
        // Choosing the part that is already filtered brings no change to wait for, so the table is
        // drawn at once. Otherwise OnFilterChanged does it.
        if ((int)part == m_avatarViewModel.selectedCustomizationFilter.CurrentValue) ShowFiltered();
        else m_avatarViewModel.selectCustomizationFilterCommand.Execute((int)part);
    }

    private void OnFilterChanged()
    {
        // Runs before the redraw, while the table still holds what the former filter let through.
        m_table.MarkAsViewed();
        if (m_inventoryView.ActiveSelf) ShowFiltered();
    }

    private void ShowFiltered()
    {
        // Filter and body part are compared as plain numbers, so the slot whose part equals the
        // filter is the chosen one.
        foreach (var view in m_selectedItemViews) view.SetChosen((int)view.bodyPart == m_avatarViewModel.selectedCustomizationFilter.CurrentValue);
        Redraw(scrollsToTop: true);
    }

    /// <summary>Whoever got something new to wear likes it.</summary>
    private void ConfirmOutfit()
    {
        if (m_hasPutOn) m_avatarViewModel.playNewItemsConfirmedAnimationCommand.Execute();
        m_hasPutOn = false;
        OnInventoryCloseButtonClick();
    }

    private void OnInventoryCloseButtonClick()
    {
        m_inventoryView.SetActive(false);
        m_avatarSceneObject.OrNull()?.SetCustomizationScreenPosition(false);
        foreach (var view in m_selectedItemViews) view.SetChosen(false);
        m_table.MarkAsViewed();
    }

    /// <summary>
    /// Slots are redrawn in any case, the table only while the inventory is open. The note relies
    /// on the groups that Show has just built, so it has to come after it.
    /// </summary>
    private void Redraw(bool scrollsToTop = false)
    {
        foreach (var view in m_selectedItemViews)
        {
            RedrawSelectedBodyPart(view.bodyPart, m_avatarViewModel.avatarItemsHandler.selectedItems.GetValueOrDefault(view.bodyPart));
        }
        if (!m_inventoryView.ActiveSelf) return;
        m_table.Show(m_avatarViewModel.avatarItemsHandler.avatarItems.Where(IsInFilter), scrollsToTop);
        m_emptyNote.SetActive(m_table.groups.Count == 0);
    }

    /// <summary>
    /// The two special filters are tested first; any other number is taken as a body part. An item
    /// whose favourite flag is null doesn't count as a favourite.
    /// </summary>
    private bool IsInFilter(AvatarItemFullData item) => m_avatarViewModel.selectedCustomizationFilter.CurrentValue switch
    {
        AvatarConstants.FILTER_ALL => true,
        AvatarConstants.FILTER_FAVORITE => item.m_itemModel.inFavorites == true,
        var part => (int)item.m_itemModel.type.GetBodyPart() == part,
    };

    private void OnSelectItem(AvatarSelectItemData data)
    {
        // The id is looked up again among the current items, and nothing opens if it is no longer
        // there.
        if (m_avatarViewModel.avatarItemsHandler.avatarItems.FirstOrDefault(i => i.m_id == data.m_itemId) is not { } item) return;
        ServiceLocator.Get<PopupViewModel>().openAvatarItemInfoPopupCommand.Execute(new AvatarItemOpenInfoData(
            new AvatarItemSetupData(item, isShowCount: false, isInteractable: false), new OpenWindowData(m_infoWindow, m_infoController)));
    }
}
