/*
 * Drives the reveal from the closed chest to the last turned card. OnEnable builds the card list,
 * starts loading its assets and waits for the chest's card animation, which calls DealCards; the
 * reward view then reports back through OnDealt and OnOpened. Continue and Skip act according to
 * m_screenState and to the skip flag in GachaViewModel. CloseReveal leads back to the gacha
 * screen, both after the last card and after a failure, and OnDisable takes down the 3D views and
 * brings the menu back.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Content;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.Scene3D;
using Ambervale.Lodestar.Services.ScreenService;
using Ambervale.Lodestar.Services.SoundService.Components;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.GachasViews;

/// <summary>
/// Stages of the reveal. SPAWN lasts until the cards are dealt, SPAWNED waits for a tap, OPEN lasts
/// while the cards turn, and in OPENED the next tap closes the reveal. When the player skips before
/// the deal has ended, SPAWN goes straight to OPENED.
/// </summary>
public enum GachaRewardScreenStates
{
    SPAWN,
    SPAWNED,
    OPEN,
    OPENED,
}

/// <summary>The chest bursts open, the cards are dealt, the player turns them over. Whoever is in a hurry skips.</summary>
public sealed class GachaRewardsScreenView : Component
{
    private const string LOGGER_HEADER = nameof(GachaRewardsScreenView);

    [Authored(Meaning = "Turns the cards over, and goes on when all were seen")] private Button m_continueButton = null!;
    [Authored] private AVLocalisedRichText m_continueText = null!;
    [Authored(Meaning = "All around: a tap on the cards does what the button says")] private Button m_tableButton = null!;
    [Authored(Meaning = "Below a single card")] private GachaCardCaption m_caption = null!;
    [Authored(Meaning = "Above many cards, for the rarest of them")] private GachaCardCaption m_bestCaption = null!;
    [Authored] private Button m_skipButton = null!;
    [Authored(Meaning = "Address of a card that nobody knows")] private string m_unknownFrontAssetPath = "gacha_unknown_item.prefab";
    [Authored(Meaning = "Address of its back")] private string m_unknownBackAssetPath = "Crap_unknown_4.prefab";
    [Authored] private AudioMeta? m_skipGachaSound;

    private static IUIService m_uiService => ServiceLocator.Get<IUIService>();
    private static GachaViewModel m_gachaViewModel => ServiceLocator.Get<GachaViewModel>();
    private static ISceneObjectViewService m_sceneObjectViewService => ServiceLocator.Get<ISceneObjectViewService>();

    private GachaRewardCards m_cards = null!;
    private GachaRewardAssets m_assets = null!;
    private List<ItemModel> m_workList = [];
    private FullGachaData? m_gachaData;
    private GachaRewardScreenStates m_screenState;
    private BaseGachaChestView? m_gachaChestView;
    private GachiesRewardView? m_gachiesRewardView;

    /// <summary>
    /// The chest screen sets the same flag, so OnEnable clears it before this reveal begins.
    /// </summary>
    private bool isSkipping => m_gachaViewModel.skipOpenGacha.CurrentValue;

    /// <summary>
    /// Turns false as soon as a skip has begun, which keeps ShowButtons from bringing the button
    /// back when the cards are dealt afterwards.
    /// </summary>
    private bool canBeSkipped => m_gachaData?.m_uiConfig?.canBeSkiped == true && !isSkipping;

    protected override void OnWake()
    {
        var configs = ServiceLocator.Get<IConfigService>();
        m_cards = new GachaRewardCards(configs);
        m_assets = new GachaRewardAssets(configs, ServiceLocator.Get<IFetchService>(), ServiceLocator.Get<ISpriteLoaderService>(),
            m_unknownFrontAssetPath, m_unknownBackAssetPath);
        m_continueButton.Clicked.Add(Continue);
        m_tableButton.Clicked.Add(() =>
        {
            // The table follows the continue button's visibility, so taps during an animation do
            // nothing.
            if (m_continueButton.Object.ActiveSelf) Continue();
        });
        m_skipButton.Clicked.Add(Skip);
    }

    protected override void OnEnable()
    {
        m_screenState = GachaRewardScreenStates.SPAWN;
        m_caption.Object.SetActive(false);
        m_bestCaption.Object.SetActive(false);
        // Leaves before a chest is enabled or a card is made, since there is nothing to deal.
        if (m_gachaViewModel.lastRewardedItems.Count == 0)
        {
            Fail("Cant show rewards before gacha opening");
            return;
        }
        // The gacha data and the cleared skip flag must both be in place before ShowButtons,
        // because canBeSkipped reads them.
        m_gachaData = m_gachaViewModel.currentGacha.CurrentValue;
        m_gachaViewModel.setSkipGachaCommand.Execute(false);
        ShowButtons(canContinue: false);
        m_gachaChestView = m_sceneObjectViewService.EnableScreen<BaseGachaChestView>(m_gachaData?.m_uiConfig?.chestKey ?? "");
        m_workList = m_cards.Make(m_gachaViewModel.lastRewardedItems);
        // Only a deal of one or of ten is accepted. Make can return another count when a single
        // reward holds several items, for instance 3.
        if (m_workList.Count is not (1 or GachaRewardCards.MANY))
        {
            Fail($"Receiceved unsupported count of items: {m_workList.Count}");
            return;
        }
        // Runs before the chest opens, so the loads use the time of its animation.
        m_workList.ForEach(m_assets.Warm);
        // The chest may have been opened already, on the screen that shows it alone.
        if (m_gachaChestView is null or { currentState: ChestState.OPENING or ChestState.SKIP })
        {
            // A chest that is already opening or skipped may have raised its event before this
            // screen could listen, and without a chest none will come.
            DealCards();
            return;
        }
        m_gachaChestView.m_onStartCardSpawnAnimation.Add(DealCards);
        m_gachaChestView.Open();
    }

    protected override void OnDisable()
    {
        // DealCards removes itself when it runs; this covers a screen that closes while the chest
        // is still opening.
        m_gachaChestView?.m_onStartCardSpawnAnimation.Remove(DealCards);
        m_sceneObjectViewService.DisableScreen<GachiesRewardView>();
        m_sceneObjectViewService.DisableScreen<BaseGachaChestView>(m_gachaViewModel.currentGacha.CurrentValue?.m_uiConfig?.chestKey ?? "");
        (m_gachiesRewardView, m_gachaChestView) = (null, null);
        // A touch on the menu strip, while that slides away, opens another window in place of the reveal.
        m_gachaViewModel.setOpeningGachaState.Execute(false);
        ButtonsContainerController.m_openEvent.Execute();
        HeaderView.openEvent.Execute();
    }

    private void DealCards()
    {
        // Makes the handler run once per reveal, even if the chest raises the event again.
        m_gachaChestView?.m_onStartCardSpawnAnimation.Remove(DealCards);
        ShowButtons(canContinue: false);
        m_gachiesRewardView = m_sceneObjectViewService.EnableScreen<GachiesRewardView>()!;
        // Removing before adding keeps one subscription each, should the view still carry handlers
        // from an earlier deal. Init comes last so that its events find them.
        m_gachiesRewardView.onCardSpawnFinished.Remove(OnDealt);
        m_gachiesRewardView.onCardOpenFinished.Remove(OnOpened);
        m_gachiesRewardView.onCardSpawnFinished.Add(OnDealt);
        m_gachiesRewardView.onCardOpenFinished.Add(OnOpened);
        m_gachiesRewardView.Init(m_workList, m_sceneObjectViewService.sceneCamera.Transform);
    }

    private void OnDealt()
    {
        m_gachiesRewardView!.onCardSpawnFinished.Remove(OnDealt);
        // A skip made while the chest was opening takes effect here: the cards turn without
        // waiting for a tap.
        if (isSkipping) OpenCards();
        else m_screenState = GachaRewardScreenStates.SPAWNED;
        ShowContinue();
    }

    private void OnOpened()
    {
        m_gachiesRewardView!.onCardOpenFinished.Remove(OnOpened);
        m_screenState = GachaRewardScreenStates.OPENED;
        // If no card comes back, or it has no item model, the captions stay hidden but the
        // continue button still appears.
        if (m_gachiesRewardView.FindRarestCard() is { cardController.itemModel: { } best } card)
        {
            var isOnlyOne = m_workList.Count == 1;
            (isOnlyOne ? m_caption : m_bestCaption).Show(best);
            // Among ten cards the caption sits apart from the card it speaks of, so that card
            // shows its rarity too.
            if (!isOnlyOne) card.ShowRarityText();
        }
        ShowContinue();
    }

    private void Continue()
    {
        // Hidden first, so a second tap on the table can't repeat the step; OnDealt and OnOpened
        // show it again.
        m_continueButton.Object.SetActive(false);
        if (m_screenState == GachaRewardScreenStates.OPENED) CloseReveal();
        if (m_screenState != GachaRewardScreenStates.SPAWNED) return;
        m_screenState = GachaRewardScreenStates.OPEN;
        // ShowContinue hid the skip button after the deal; it returns while the cards turn, if
        // skipping is still allowed.
        m_skipButton.Object.SetActive(canBeSkipped);
        OpenCards();
    }

    private void Skip()
    {
        if (isSkipping) return;
        m_skipGachaSound?.Play();
        m_skipButton.Object.SetActive(false);
        m_gachaViewModel.setSkipGachaCommand.Execute(true);
        // Once the reward view exists the cards are turned directly. Before that only the chest is
        // hurried, and OnDealt reads the flag later.
        if (m_gachiesRewardView != null) OpenCards();
        else m_gachaChestView?.Skip();
    }

    /// <summary>
    /// Needs the reward view that DealCards sets, so callers must run after it or check the field
    /// first.
    /// </summary>
    private void OpenCards() => m_gachiesRewardView!.OpenCards().Forget(this);

    private void Fail(string message)
    {
        LogService.LogError(message, LOGGER_HEADER);
        CloseReveal();
    }

    /// <summary>
    /// Also reached through Fail before a deal, when there is no reward view to close.
    /// </summary>
    private void CloseReveal()
    {
        m_gachaViewModel.setOpeningGachaState.Execute(false);
        m_gachiesRewardView?.CloseAll();
        m_uiService.Open(Controllers.GACHA_CONTROLLER, Windows.GACHA_SCREEN);
    }

    private void ShowContinue()
    {
        // Only SPAWNED asks for the cards to be turned; any other state shows the text for going
        // on.
        m_continueText.SetKey(m_screenState == GachaRewardScreenStates.SPAWNED ? "ui_gacha_turnOver" : "ui_gacha_continue");
        m_continueButton.Object.SetActive(true);
        m_skipButton.Object.SetActive(false);
    }

    private void ShowButtons(bool canContinue)
    {
        m_continueButton.Object.SetActive(canContinue);
        m_skipButton.Object.SetActive(canBeSkipped);
    }
}
