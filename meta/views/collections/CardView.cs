/*
 * Shows the selected card as an object in the 3D scene that the player turns by dragging a scroll
 * view. Enabling the window reads the selection, fills in the texts and starts the card's opening
 * animation; when that ends, OnOpened centres the pad, allows dragging, starts the wait for the
 * idle turn and reports a new card as viewed. Disabling undoes this in reverse and lets go of the
 * card. The card view and the rest position are null outside that span, so the handlers wired in
 * OnWake test them before acting.
 */
using System.Numerics;
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.MVVM.Views.ItemsViews;
using Ambervale.Lodestar.Patterns.ReactiveTreeIndicators;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.Scene3D;
using Ambervale.Lodestar.Services.ScreenService;
using Ambervale.Lodestar.Services.SoundService.Components;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views;

/// <summary>One card as a thing to turn in one's hands, with its name, its story and the way to make it better.</summary>
public sealed class CardView : Component
{
    private const string LOG_SENDER = nameof(CardView);

    /// <summary>The sound of turning a card plays again after a rest of so many seconds.</summary>
    private const double PAUSE_BETWEEN_TURNS = 0.4;

    [Authored] private BaseWindow m_window = null!;
    [Authored(Meaning = "Its content is dragged about, and the card turns with it")] private ScrollView m_dragPad = null!;
    [Authored] private AVLocalisedRichText m_nameText = null!;
    [Authored] private AVLocalisedRichText m_descriptionText = null!;
    [Authored] private Button m_mergeButton = null!;
    [Authored] private Button m_infoButton = null!;
    [Authored] private float m_rotationSensitive = 1;
    [Authored(Meaning = "Heard whenever the player takes hold of the card to turn it")] private AudioMeta? m_turnSound;
    [Authored(Meaning = "Idle seconds until the card turns by itself")] private float m_secondsBeforeAnimation = 4;

    /// <summary>
    /// Set while the window shows a card. The scene service hands it out and takes it back in
    /// OnDisable, so code that can run later has to check that it is still alive.
    /// </summary>
    private CollectableItemView? m_selectedItemView;
    private CardInfoData m_lastSelectedCardInfo = new();
    private ItemModel? m_cardModel;
    private CancellationTokenSource? m_idle;
    /// <summary>
    /// Where the pad's content lies when the card faces the player. Null means that the opening
    /// animation hasn't finished and drags don't count yet.
    /// </summary>
    private Vector2? m_restPosition;
    /// <summary>
    /// Starts at minus infinity so that the very first drag exceeds the pause and is heard.
    /// </summary>
    private double m_lastDragged = double.NegativeInfinity;

    private static ItemsViewModel Items => ServiceLocator.Get<ItemsViewModel>();

    private static MergeViewModel Merge => ServiceLocator.Get<MergeViewModel>();

    private static IUIService Ui => ServiceLocator.Get<IUIService>();

    private static ISceneObjectViewService Scene => ServiceLocator.Get<ISceneObjectViewService>();

    protected override void OnWake()
    {
        m_mergeButton.Clicked.Add(OnMergeClicked);
        // The field is read at the moment of the click, so the popup gets the card shown last,
        // although the handler is added once.
        m_infoButton.Clicked.Add(() => ServiceLocator.Get<PopupViewModel>().showItemCardPopupCommand.Execute(m_lastSelectedCardInfo));
        Hold(Items.onCardViewedRewarded.Subscribe(_ => OnViewed()));
        m_dragPad.Changed += _ => OnDragged();
        m_window.closeStarted.Add(() => m_selectedItemView.OrNull()?.timelineHelper.Close());
    }

    protected override void OnEnable()
    {
        // Off until proven otherwise, because ShowCard can fail and return before the check below.
        m_mergeButton.Interactable = false;
        if (!ShowCard()) return;
        var id = FindItemId();
        // Merging needs an owned item of this kind and level, a finished merge tutorial and enough
        // for an update according to the merge model. This is worked out once per opening; changes
        // while the window is open don't reach the button.
        m_mergeButton.Interactable = id != null
            && ServiceLocator.Get<TutorialViewModel>().IsFinished(TutorialConstants.MERGE_TUTORIAL_ID)
            && Merge.allCardsToMerge.FirstOrDefault(card => card.m_id == id)?.canBeUpdatedByMerge == true;
        // Added before Open, so the end of the animation can't be missed. ShowCard has returned
        // true, so the view isn't null here.
        m_selectedItemView!.timelineHelper.openFinishedEvent.Add(OnOpened);
        m_selectedItemView.timelineHelper.Open();
    }

    protected override void OnDisable()
    {
        // Stops the idle turn from starting on a window that is gone.
        m_idle?.Cancel();
        m_restPosition = null;
        if (m_selectedItemView.IsAlive())
        {
            // The view belongs to the scene service and may be shown again, so the handler and the
            // player's rotation are taken off before the screen is disabled. A handler left behind
            // would be called a second time at the next opening.
            m_selectedItemView.timelineHelper.openFinishedEvent.Remove(OnOpened);
            m_selectedItemView.RotateCardByUser(Vector2.Zero);
        }
        Scene.DisableScreen<CollectableItemView>();
        m_selectedItemView = null;
    }

    /// <summary>
    /// Gives false after logging the reason and going back to the previous window; OnEnable then
    /// stops. The texts and the card are touched only when all configs are there.
    /// </summary>
    private bool ShowCard()
    {
        var configs = ServiceLocator.Get<IConfigService>();
        // A snapshot: selecting another card doesn't change this window until it is enabled again.
        m_cardModel = Items.lastSelectedItem.CurrentValue;
        var kind = m_cardModel?.cId;
        var (ui, card) = (configs.FindCardUi(kind), configs.FindCard(kind));
        // The rarity's id comes from the card's own config, so a card without config or parameters
        // ends up without a rarity too.
        var rarity = configs.FindRarity(card?.@params?.rarity);
        m_selectedItemView = m_cardModel == null ? null : Scene.EnableScreen<CollectableItemView>();
        if (ui == null || card == null || rarity == null || m_selectedItemView == null)
        {
            // The first thing missing is named. With no card selected, the kind is null, no UI
            // config is found, and the first message appears with nothing after "id".
            LogService.LogError(
                ui == null ? "Cant find cardUI config with id " + kind
                : card == null ? "Cant find card config with id " + kind
                : rarity == null ? "Cant find card rarity with id " + card.@params?.rarity
                : "There is no card to be turned", LOG_SENDER);
            Ui.OpenPreviousWindow();
            return false;
        }
        m_selectedItemView.Init(m_cardModel!, Scene.sceneCamera.Transform, showBack: false, showLevel: true);
        m_lastSelectedCardInfo = new CardInfoData { m_cardName = ui.nameLocaleId, m_description = ui.descriptionLocaleId };
        m_nameText.SetKey(ui.nameLocaleId);
        m_descriptionText.SetKey(ui.descriptionLocaleId);
        if (rarity.frameUiColor != null) m_nameText.SetColor(rarity.frameUiColor.GetColor());
        return true;
    }

    /// <summary>The player may have several of a kind; the first of this level stands for them.</summary>
    private string? FindItemId() =>
        m_cardModel is not { } card ? null : Items.items.FirstOrDefault(item => item.Value.cId == card.cId && item.Value.level == card.level).Key;

    private void OnOpened()
    {
        // From the middle, the card can be turned as far round as one likes.
        m_dragPad.Offset = m_dragPad.Room / 2;
        // Must follow the centring: OnDragged measures from this point, and while it is null,
        // changes caused by the centring itself are ignored.
        m_restPosition = m_dragPad.Content!.AnchoredPosition;
        TurnWhenIdle().Forget(this);
        var collection = Items.lastSelectedCollection.CurrentValue;
        // Without a selected collection there is nothing to mark as viewed, though the card can
        // still be turned.
        if (collection == null || m_cardModel == null) return;
        if (Items.collections.GetValueOrDefault(collection)?.existingItems?.GetValueOrDefault(m_cardModel.cId) is { viewed: false })
            Items.onCardViewed.Execute(new CardViewData(m_cardModel.cId, collection));
    }

    /// <summary>A new card is announced at its first level, whichever level the player looks at.</summary>
    private void OnViewed()
    {
        if (IsActiveAndEnabled && m_cardModel != null && Items.lastSelectedCollection.CurrentValue is { } collection)
            CollectionBadges.TurnOff(IndicatorNodesEnum.COLLECTION_CARD_ITEMS.GetStringPath(), collection, "1", m_cardModel.cId);
    }

    private async Task TurnWhenIdle()
    {
        // A wait still running from before is cancelled first, so two of them can't both start the
        // turn.
        m_idle?.Cancel();
        m_idle = new CancellationTokenSource();
        await Wait.RealSeconds(m_secondsBeforeAnimation, this, m_idle.Token);
        m_selectedItemView.OrNull()?.EnableRotationByAnimation();
    }

    private void OnDragged()
    {
        if (!m_selectedItemView.IsAlive())
        {
            // Scrolling can still be reported after OnDisable has dropped the card; that is
            // expected and stays quiet. On an active window, it means that no card was set up.
            if (IsActiveAndEnabled) LogService.LogError("Select item before view it", LOG_SENDER);
            return;
        }
        if (m_restPosition is not { } rest) return;
        m_idle?.Cancel();
        // The pause counts from the last movement, not from the last sound, so one long drag is
        // heard once. With movements at 1.0, 1.2 and 1.5 seconds only the first plays; another at
        // 2.0 comes 0.5 after the last and plays again.
        if (Time.RealNow - m_lastDragged > PAUSE_BETWEEN_TURNS) m_turnSound?.Play();
        m_lastDragged = Time.RealNow;
        var way = rest - m_dragPad.Content!.AnchoredPosition;
        // The angle follows the whole distance from rest, not the last step, so dragging back to
        // the middle faces the card forward again. On a pad 400 wide with sensitivity 1, content
        // moved 100 to the left gives 100 / 400 = 0.25.
        m_selectedItemView.RotateCardByUser(way / m_dragPad.Rect.Size * m_rotationSensitive);
    }

    private void OnMergeClicked()
    {
        // The item is looked up afresh. If none is left, an earlier choice is cleared so that the
        // merge screen doesn't show another card; if it is chosen already, it isn't selected
        // again.
        if (FindItemId() is not { } id) Merge.clearCommand.Execute();
        else if (Merge.cardToUpdate.CurrentValue?.m_id != id) Merge.selectCardToUpdate.Execute(id);
        Ui.Open(Controllers.MERGE_CONTROLLER, Windows.MERGE_SCREEN);
    }
}
