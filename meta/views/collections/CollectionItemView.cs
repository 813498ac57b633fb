/*
 * Fills a tile or a screen's head from a collection's model and configs: pictures, name, level,
 * progress, reward marks and badges. Init may be called again with other data, and the later
 * methods work from what it stored. With an open button, the view also follows the collections'
 * tutorial, which decides whether the button can be tapped. A tap first finishes the tutorial step
 * if the player is at it, then selects the collection and opens its window.
 */
using Ambervale.Lodestar.Helpers.Loaders;
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Content;
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.ItemsViews;

/// <summary>A collection and how far the player is with it: a tile of the list, or the head of the collection's own screen.</summary>
public sealed class CollectionItemView : Component
{
    /// <summary>
    /// Without it the view is for display only: no taps, no tutorial.
    /// </summary>
    [Authored] private Button? m_openButton;
    [Authored] private AVLocalisedRichText m_nameText = null!;
    [Authored] private Label m_levelText = null!;
    [Authored] private Label m_collectedText = null!;
    [Authored] private Slider m_progressBar = null!;
    [Authored] private AddressableIconView m_collectionPicture = null!;
    [Authored] private AddressableIconView m_rewardPicture = null!;
    [Authored] private SceneObject m_rewardedMark = null!;
    [Authored(Meaning = "Shown while the reward can be claimed")] private SceneObject m_rewardBorder = null!;

    [Authored] private CollectionBadges m_badges = null!;
    [Authored(Meaning = "Where the collections' tutorial wants a tap")] private SceneObject? m_tutorialIndicator;

    private FullCollectionItemData? m_collectionData;
    /// <summary>
    /// The two picture addresses of the last Init, kept so that IsReady asks about the same
    /// pictures that were requested.
    /// </summary>
    private string m_pathPreview = "";
    private string m_pathReward = "";

    private static IFetchService Fetcher => ServiceLocator.Get<IFetchService>();

    private static TutorialViewModel Tutorials => ServiceLocator.Get<TutorialViewModel>();

    /// <summary>The tutorial leads into the first collection, and into no other.</summary>
    private bool IsFirst => m_collectionData?.m_configUiData?.order == 0;

    /// <param name="level">What it shows; none for the level that matters next.</param>
    public void Init(FullCollectionItemData data, int? level = null)
    {
        m_collectionData = data;
        // Both configs must be there; CollectionScreenView checks them before its call. The model
        // may be null for a collection not begun, since the methods of CollectionProgress accept
        // that.
        var (collection, config, ui) = (data.m_modelData, data.m_configData!, data.m_configUiData!);
        // With rewards waiting for levels 1 and 2 this is 1. With none waiting and level 2 reached
        // it is 3, up to the highest level.
        var shownLevel = level ?? collection.GetLevelToShow();
        Object.Name = data.m_id;
        (m_pathPreview, m_pathReward) = (ui.previewSpriteAsset, ui.GetPreview(shownLevel).iconAsset);
        m_collectionPicture.Init(m_pathPreview, Fetcher);
        m_rewardPicture.Init(m_pathReward, Fetcher);
        m_nameText.SetKey(ui.nameLocaleId);
        m_levelText.Text = shownLevel.ToString();
        var (collected, total) = (collection.CountCards(shownLevel), config.itemIds.Count);
        m_collectedText.Text = $"{collected}/{total}";
        // Without the test, an empty collection would give 0 / 0, which isn't a number. With 3 of
        // 8 cards the bar stands at 0.375.
        m_progressBar.Value = total == 0 ? 0 : (float)collected / total;
        // Mark and border exclude each other. With level 3 reached and its reward waiting, level 2
        // has the mark, level 3 the border and level 4 neither.
        m_rewardedMark.SetActive(collection.IsRewardClaimed(shownLevel));
        m_rewardBorder.SetActive(collection.IsRewardReady(shownLevel));
        m_badges.Init(data.m_id, collection, shownLevel);
        // Needed here as well as in the subscription, because whether this is the first collection
        // depends on the data just set.
        ShowTutorial();
    }

    public bool IsReady() =>
        AddressableImageLoader.IsResourceReady(m_pathPreview, Fetcher) && AddressableImageLoader.IsResourceReady(m_pathReward, Fetcher);

    protected override void OnWake()
    {
        if (m_openButton == null) return;
        m_openButton.Clicked.Add(OnTapped);
        var tutorials = Tutorials;
        // The values only say that something changed; ShowTutorial asks for the state itself, and
        // so gives the same result when called from Init.
        Hold(tutorials.ObserveFinished(TutorialConstants.COLLECTION_TUTORIAL_ID)
            .CombineLatest(tutorials.ObserveStep(TutorialConstants.COLLECTION_TUTORIAL_ID), (isFinished, step) => (isFinished, step))
            .Subscribe(_ => ShowTutorial()));
    }

    private void ShowTutorial()
    {
        if (m_openButton == null) return;
        var isWanted = IsFirst && Tutorials.IsAt(TutorialConstants.COLLECTION_TUTORIAL_ID, TutorialConstants.COLLECTION_STATE_ID);
        // Shown on the first collection alone, and during that step the other collections can't be
        // tapped.
        m_tutorialIndicator?.SetActive(isWanted);
        // A player who left the album in the middle of this step comes back at a later one, in which all collections are open.
        m_openButton.Interactable = isWanted || Tutorials.IsFinished(TutorialConstants.COLLECTION_TUTORIAL_ID)
            || Tutorials.IsAt(TutorialConstants.COLLECTION_TUTORIAL_ID, TutorialConstants.CLOSE_COLLECTION_SCREEN);
    }

    private void OnTapped()
    {
        // Asked at the tap, since the step can have changed after the button was set up.
        if (!Tutorials.IsAt(TutorialConstants.COLLECTION_TUTORIAL_ID, TutorialConstants.COLLECTION_STATE_ID))
        {
            Open();
            return;
        }
        OpenWithLesson().Forget();
    }

    /// <summary>The collection opens only when the server knows how far the player is.</summary>
    private async Task OpenWithLesson()
    {
        // If the step can't be finished, the collection stays closed and the player can tap again.
        if (await Tutorials.FinishStep(TutorialConstants.COLLECTION_TUTORIAL_ID, this)) Open();
    }

    private void Open()
    {
        if (m_collectionData == null) return;
        // Selection goes first: CollectionScreenView reads the selected collection as soon as it
        // is enabled.
        ServiceLocator.Get<ItemsViewModel>().selectCollection.Execute(m_collectionData.m_id);
        ServiceLocator.Get<IUIService>().Open(Controllers.COLLECTION_CONTROLLER, Windows.COLLECTION_VIEW_SCREEN);
    }
}
