/*
 * Drives the upgrade screen on top of the shared items handler, which owns the chosen source and
 * the donors; kept here are the subscriptions, the waiting flag and the level before the upgrade.
 * A tap goes through OnSelectItemClicked to a handler command, and the handler's change commands
 * come back as Redraw, for the list and the source, or RedrawSource, for the source alone. The
 * growth on the progress panel limits further donors and tells auto fill how much is missing.
 * Confirm raises the waiting flag before it sends the upgrade; failure drops it at once, success
 * only after the celebration.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.ScreenService;
using Ambervale.Lodestar.Services.SoundService;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Avatar;

/// <summary>Where one item gets better and others are used up for it.</summary>
public sealed class AvatarUpgradeItemView : Component
{
    [Authored] private AvatarItemsTable m_table = null!;
    [Authored] private AvatarItemView m_sourceItemView = null!;
    [Authored] private AVLocalisedRichText m_itemName = null!;
    [Authored(Meaning = "Asks for an item while none is chosen")] private SceneObject m_chooseNote = null!;
    [Authored(Meaning = "Says what becomes of the pieces below")] private SceneObject m_usedUpNote = null!;
    [Authored] private AvatarProgressPanel m_progressPanel = null!;
    [Authored] private Button m_deselectButton = null!;
    [Authored] private Button m_resetButton = null!;
    [Authored] private Button m_autoFillButton = null!;
    [Authored] private Button m_confirmButton = null!;
    [Authored] private Controllers m_filterController = Controllers.POPUPS_CONTROLLER;
    [Authored] private Windows m_filterWindow = Windows.AVATAR_AUTO_FILL_FILTER_POPUP;
    [Authored] private string m_levelUpSound = "";
    [Authored] private string m_experienceSound = "";
    [Authored] private bool m_canUseFavoriteAsDonor;

    private CompositeDisposable m_disposable = [];
    private int m_levelBefore;
    private bool m_isWaiting;

    private static IAvatarItemsHandler Items => ServiceLocator.Get<AvatarViewModel>().avatarItemsHandler;

    /// <summary>
    /// Looked up by id at each read, so it turns null once the item has left the list. Methods that
    /// need it several times keep it in a local.
    /// </summary>
    private AvatarItemFullData? Source => Items.avatarItems.FirstOrDefault(i => i.m_id == Items.sourceItemForUpgrade.CurrentValue);

    protected override void OnWake()
    {
        m_deselectButton.Clicked.Add(Deselect);
        m_resetButton.Clicked.Add(Items.clearDonorItemsCommand.Execute);
        // This only opens the filter popup. The filling itself starts when
        // autoFillDonorItemsCommand arrives.
        m_autoFillButton.Clicked.Add(() => ServiceLocator.Get<PopupViewModel>()
            .openAvatarAutoFillFilterPopupCommand.Execute(new OpenWindowData(m_filterWindow, m_filterController)));
        m_confirmButton.Clicked.Add(AskAboutValuable);
    }

    protected override void OnEnable()
    {
        // The outcome of an upgrade isn't heard while the screen is disabled, so a flag left over
        // from then would block taps for good.
        m_isWaiting = false;
        // A piece that is to be minted can't be improved, so it is no longer the chosen one here.
        if (Source is { m_canBeSource: false }) Deselect();
        // Subscribed after the Deselect above, whose changes therefore cause no redraw here; the
        // one Redraw below covers them.
        m_disposable =
        [
            Items.onAvatarItemsChangedCommand.Subscribe(_ => Redraw()),
            Items.donorItemsCountChangedCommand.Subscribe(_ => RedrawSource()),
            Items.autoFillDonorItemsCommand.Subscribe(_ => AutoFillDonorItems()),
            Items.sourceItemSuccessfullyUpgradeCommand.Subscribe(OnSourceItemSuccessfullyUpgraded),
            Items.sourceItemUpgradeFailedCommand.Subscribe(_ => EndWaiting()),
            m_table.selectItemCommand.Subscribe(OnSelectItemClicked),
        ];
        Redraw();
    }

    protected override void OnDisable()
    {
        // Disposed before Deselect, so that dropping the source doesn't redraw a screen that is
        // closing.
        m_disposable.Dispose();
        Deselect();
        m_table.MarkAsViewed();
    }

    private void Redraw()
    {
        var source = Source;
        // Without a source the list offers what can become one, and with a source what can be used
        // up for it.
        m_table.Show(Items.avatarItems.Where(i => source == null ? i.m_canBeSource : CanBeDonor(i, source)));
        m_usedUpNote.SetActive(source != null);
        RedrawSource();
    }

    /// <summary>
    /// A missing or empty nft list lets an item through, and an unknown favourite mark counts as
    /// not a favourite.
    /// </summary>
    private bool CanBeDonor(AvatarItemFullData item, AvatarItemFullData source) =>
        item != source && !item.m_isSelected && item.m_itemModel.nft is not { Count: > 0 }
            && (m_canUseFavoriteAsDonor || item.m_itemModel.inFavorites != true);

    private void RedrawSource()
    {
        var source = Source;
        var donors = Items.donorItemsForUpgrade.Count;
        // The server answers in several steps; until the end the panel shows what was promised.
        if (!m_isWaiting || source == null) m_progressPanel.Show(source, Items.avatarItems.Where(i => i.m_isDonor).Sum(i => i.m_grantExp));
        // The source view gets the table's own command, so that a tap on it is handled like a tap
        // in the list.
        if (source == null) m_sourceItemView.Hide();
        else m_sourceItemView.Init(new AvatarItemSetupData(source, isShowCount: false, isInteractable: true), m_table.selectItemCommand);
        m_itemName.Object.SetActive(source != null);
        if (source != null) m_itemName.SetKey(source.m_itemModel.cId + "_name");
        m_chooseNote.SetActive(source == null);
        m_deselectButton.Object.SetActive(source != null);
        m_resetButton.Interactable = donors > 0 && !m_isWaiting;
        m_confirmButton.Interactable = donors > 0 && source is { m_canBeSource: true } && !m_isWaiting;
        // Growth is read from the panel and groups from the table, so both must have been shown
        // before this line.
        m_autoFillButton.Interactable = source is { m_canBeSource: true } && !m_progressPanel.growth.IsHighest
            && m_table.groups.Count > 0 && !m_isWaiting;
    }

    private void OnSelectItemClicked(AvatarSelectItemData data)
    {
        if (m_isWaiting) return;
        // The chosen one lies down again at the next tap.
        if (Source is not { } source || source.m_id == data.m_itemId) Items.selectItemAsSourceForUpgradeCommand.Execute(data.m_itemId);
        else if (data.m_isDonor || !m_progressPanel.growth.IsHighest) Items.selectItemAsDonorForUpgradeCommand.Execute(data.m_itemId);
    }

    /// <summary>Choosing the source once more drops it, and with it all that was to be used up.</summary>
    private void Deselect()
    {
        if (Source is { } source) Items.selectItemAsSourceForUpgradeCommand.Execute(source.m_id);
    }

    private void AutoFillDonorItems()
    {
        if (Source == null)
        {
            LogService.LogError("Cant auto fill null source item", nameof(AvatarUpgradeItemView));
            return;
        }
        // What is missing is counted from the growth shown, donors included. With 100 required and
        // 70 reached, 30 are needed: two potions of 20 leave 10, then -10, and the choice stops
        // there.
        var chosen = DonorChoice.Choose(m_table.groups, m_progressPanel.growth.Required - m_progressPanel.growth.Exp,
            Items.availableRaritiesForAutoUpdate);
        if (chosen.Count > 0) Items.selectItemsAsDonorForUpgradeCommand.Execute(chosen);
    }

    private void AskAboutValuable()
    {
        // The lesson has the player use up what it chose for him.
        var isTaught = ServiceLocator.Get<TutorialViewModel>().IsFinished(TutorialConstants.AVATAR_TUTORIAL_ID);
        // The question comes up only after the lesson and only if a valuable donor is chosen; then
        // Confirm runs from the popup.
        if (!isTaught || !Items.avatarItems.Any(i => i.m_isDonor && IsValuable(i))) Confirm();
        else ServiceLocator.Get<PopupViewModel>().showConfirmActionPopupCommand.Execute(
            new ConfirmActionPopupData("ui_avatar_valuableTitle", "ui_avatar_valuableText", Confirm, null));
    }

    /// <summary>
    /// Anything with a potion config is never valuable, whatever its rarity.
    /// </summary>
    private static bool IsValuable(AvatarItemFullData item) =>
        item.m_expPotConfig == null && item.m_itemModel.rarity is "epic" or "legendary";

    private void Confirm()
    {
        // Read again here, since the source may have gone while the popup was open.
        if (Source is not { } source) return;
        // Kept now, because the item may carry its new level by the time success is reported. An
        // item without a level counts as level 1.
        m_levelBefore = source.m_itemModel.level ?? 1;
        // Raised before the redraw, which then locks the buttons and leaves the promised growth on
        // the panel.
        m_isWaiting = true;
        RedrawSource();
        Items.confirmUpgradeItemCommand.Execute();
    }

    private void OnSourceItemSuccessfullyUpgraded(string id) => ShowSuccess().Forget(this);

    private async Task ShowSuccess()
    {
        m_table.ScrollToTop();
        // If the source is gone or has no level, the comparison is false and the upgrade counts as
        // experience only.
        var isNewLevel = Source?.m_itemModel.level > m_levelBefore;
        var sound = isNewLevel ? m_levelUpSound : m_experienceSound;
        if (sound != "") ServiceLocator.Find<IAudioService<AudioServiceItem>>()?.PlayEvent(sound);
        // The buttons stay locked until the celebration is over, and only then does the panel show
        // the real state again.
        await m_progressPanel.Celebrate(isNewLevel);
        EndWaiting();
    }

    private void EndWaiting()
    {
        // Must be cleared first, since RedrawSource skips the panel while a source is waiting.
        m_isWaiting = false;
        RedrawSource();
    }
}
