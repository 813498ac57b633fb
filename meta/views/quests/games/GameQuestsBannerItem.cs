/*
 * Runs one game's foldable banner. The screen clones it and calls Init, which reads the game's
 * quests from the configs, starts loading the picture and subscribes to resets, new quests, config
 * updates and tutorial steps. Taps and Init both go through ShowProjectQuests, which reports the
 * fold state to the screen, since the screen outlives its banners. Quest cells are rebuilt only
 * while the banner is open, whereas the progress numbers are kept up when it is folded, too.
 */
using System.Numerics;
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Patterns.ReactiveTreeIndicators;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Content;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.SoundService.Components;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Quests;

/// <summary>A game's banner with how many of its quests are done. Unfolded, it shows the quests themselves.</summary>
public sealed class GameQuestsBannerItem : Component
{
    private const string LOG_SENDER = nameof(GameQuestsBannerItem);

    [Authored] private QuestView m_questTemplate = null!;
    [Authored(Meaning = "Parent of the quests")] private SceneObject m_content = null!;
    [Authored(Meaning = "The part that unfolds")] private SceneObject m_questDropdown = null!;
    [Authored] private Image m_bannerImage = null!;
    [Authored] private Sprite? m_defaultBannerSprite;
    [Authored] private LayoutHint m_layoutElementForBanner = null!;
    [Authored] private Slider m_questsProgressBar = null!;
    [Authored] private Label m_progressText = null!;
    [Authored] private SceneObject m_loaderObj = null!;
    [Authored] private Toggle m_showQuestsToggle = null!;
    [Authored(Meaning = "Turns round when it unfolds")] private SceneObject m_toggleImage = null!;
    [Authored] private IndicatorView? m_indicatorView;
    [Authored(Meaning = "Points at the first banner until the tutorial is over")] private SceneObject? m_tutorialIndicator;
    [Authored] private string m_tutorialId = TutorialConstants.TASKS_TUTORIAL_ID;
    [Authored] private AudioMeta? m_openProjectSound;

    /// <summary>
    /// Holds just the clones, so clearing the list never touches the template.
    /// </summary>
    private readonly List<SceneObject> m_questViews = [];
    private GameQuestsBannersScreen m_questsBannersScreen = null!;
    private QuestSelection m_selection = null!;
    private List<QuestConfig> m_gameQuests = [];
    private string m_gameId = "";
    private bool m_isFirstItem;

    private static QuestsViewModel quests => ServiceLocator.Get<QuestsViewModel>();

    private static TutorialViewModel tutorials => ServiceLocator.Get<TutorialViewModel>();

    private static IConfigService configs => ServiceLocator.Get<IConfigService>();

    private bool IsTutorialWaiting => tutorials.IsAt(m_tutorialId, TutorialConstants.OPEN_PROJECT_TASK);

    /// <summary>Once, right after it was made. A banner that has nothing to show deletes itself.</summary>
    public void Init(string gameId, bool isFirst, GameQuestsBannersScreen screen, bool isOpen)
    {
        (m_gameId, m_isFirstItem, m_questsBannersScreen) = (gameId, isFirst, screen);
        m_selection = new QuestSelection(configs, ServiceLocator.Get<ApplicationViewModel>().gameId.CurrentValue, LOG_SENDER);
        // On false the banner has already destroyed itself, so nothing may be subscribed or drawn
        // after it.
        if (!UpdateConfigsInfo()) return;

        // Set silently, so that the starting position doesn't pass for a tap with its sound and
        // tutorial step. ShowProjectQuests below applies it.
        m_showQuestsToggle.SetSilently(isOpen);
        m_showQuestsToggle.Changed += OnToggled;
        // The current reset time comes at once on subscribing and is skipped, as ShowProjectQuests
        // draws the quests at the end anyway.
        Hold(quests.dailyQuestsResetTime.Skip(1).Subscribe(_ => RedrawQuests()));
        Hold(quests.dailyQuests.ObserveAddRange().Subscribe(_ =>
        {
            RedrawQuests();
            OnQuestsUpdated();
        }));
        Hold(configs.onConfigsUpdated.Subscribe(_ => RedrawQuests()));
        Hold(tutorials.ObserveStep(m_tutorialId).Subscribe(_ => OnTutorialStateChanged()));
        ShowProjectQuests(isOpen);
        OnQuestsUpdated();
        m_indicatorView?.Init([gameId]);
        // Having seen the list is a step of the tutorial.
        if (tutorials.IsAt(m_tutorialId, TutorialConstants.TASKS_STATE_ID))
        {
            tutorials.executeTutorialAction.Execute((m_tutorialId, TutorialConstants.DEFAULT_CLIENT_STEP));
        }
    }

    /// <summary>
    /// True means only that the configs had the game and its quests. The picture is still on its
    /// way, and if it can't be had, LoadBanner deletes the banner later.
    /// </summary>
    private bool UpdateConfigsInfo()
    {
        if (configs.FindGame(m_gameId) is not { } game)
        {
            return Delete("Cant find game ui config with id " + m_gameId);
        }
        if (configs.GetGameQuests(m_gameId) is not { } gameQuests) return Delete("Cant find config quests for game with id " + m_gameId);
        if (gameQuests.Count == 0) return Delete("There are no quests for game: " + m_gameId, isError: false);
        // Set only once the list is known to hold something, which OnQuestsUpdated relies on when
        // it divides by the count.
        m_gameQuests = gameQuests;
        LoadBanner(game).Forget(this);
        return true;
    }

    /// <summary>
    /// Returns false in every case, so that UpdateConfigsInfo can log, destroy and report failure
    /// in one return.
    /// </summary>
    private bool Delete(string reason, bool isError = true)
    {
        if (isError) LogService.LogError($"Banner {m_gameId} deleted with error: {reason}", LOG_SENDER);
        else LogService.LogWarning($"Banner {m_gameId} deleted with warning: {reason}", LOG_SENDER);
        Object.Destroy();
        return false;
    }

    private async Task LoadBanner(GameUIConfig game)
    {
        Show(m_defaultBannerSprite);
        m_loaderObj.SetActive(true);
        var picture = game.bannerSmallAsset == null ? null : await ServiceLocator.Get<ISpriteLoaderService>().GetSprite(game.bannerSmallAsset);
        // The screen may have cleared its banners during the wait, and a destroyed one must not be
        // drawn or deleted again.
        if (!this.IsAlive()) return;
        if (picture == null)
        {
            Delete("Cant find bannerSmallAsset sprite for game with id " + m_gameId);
            return;
        }
        Show(picture);
        m_loaderObj.SetActive(false);
    }

    /// <summary>As wide as the list, as high as the picture then wants to be.</summary>
    private void Show(Sprite? picture)
    {
        m_bannerImage.Sprite = picture;
        // Keeps the picture's proportions: 300 by 100 on a banner 600 wide gives 600 * 100 / 300 =
        // 200. With no picture, or one of no width, the height stays as it was, which also avoids
        // dividing by zero.
        if (picture is { Width: > 0 })
            m_layoutElementForBanner.MinHeight = m_layoutElementForBanner.Height = ((RectTransform)Transform).Width * picture.Height / picture.Width;
    }

    private void OnQuestsUpdated()
    {
        // A quest the player's data doesn't hold counts as not done, and so does one whose reward
        // is still to be taken. With 2 of 5 rewarded the text is 2/5 and the bar stands at 0.4.
        var done = m_gameQuests.Count(q => quests.dailyQuests.GetValueOrDefault(q.id)?.status == QuestSlotStatus.REWARDED);
        m_progressText.Text = $"{done}/{m_gameQuests.Count}";
        m_questsProgressBar.Value = (float)done / m_gameQuests.Count;
    }

    private void RedrawQuests()
    {
        // The selection is updated last, so a folded or hidden banner doesn't use up its answer.
        // Whatever it misses is drawn when ShowProjectQuests calls this again on unfolding.
        if (!IsActiveAndEnabled || !m_showQuestsToggle.IsOn || !m_selection.Update()) return;
        m_questViews.ForEach(view => view.Destroy());
        m_questViews.Clear();
        foreach (var id in m_selection.Choose(quests.dailyQuests, m_gameQuests))
        {
            var view = m_questTemplate.Object.Clone(m_content.Transform);
            m_questViews.Add(view);
            view.GetComponent<QuestView>()!.Init(id, m_questsBannersScreen);
            view.SetActive(true);
        }
    }

    /// <summary>
    /// The sound plays for either kind of tap. While the tutorial waits, ShowProjectQuests is left
    /// out, so the list and the fold state kept by the screen stay as they were.
    /// </summary>
    private void OnToggled(bool isOpen)
    {
        m_openProjectSound?.Play();
        if (!IsTutorialWaiting)
        {
            ShowProjectQuests(isOpen);
            return;
        }
        // The tutorial asks for this very tap, and changes nothing for it.
        m_showQuestsToggle.SetSilently(!isOpen);
        tutorials.FinishStep(m_tutorialId, this).Forget();
    }

    private void ShowProjectQuests(bool isOpen)
    {
        m_questsBannersScreen.ChangeProjectQuestsOpenStatus(m_gameId, isOpen);
        // A height of -1 turns the picture upside down without a second sprite.
        m_toggleImage.Transform.LocalScale = new Vector3(1, isOpen ? -1 : 1, 1);
        m_questDropdown.SetActive(isOpen);
        // Has to follow the switching of the toggle, because RedrawQuests does nothing while it is
        // off.
        RedrawQuests();
    }

    private void OnTutorialStateChanged()
    {
        m_tutorialIndicator?.SetActive(m_isFirstItem && IsTutorialWaiting);
        // Until the tutorial is over, toggles are locked, except the first banner's during the
        // step that asks for the tap. A second banner thus stays locked in that step, too.
        m_showQuestsToggle.Interactable = tutorials.IsFinished(m_tutorialId) || m_isFirstItem && IsTutorialWaiting;
    }
}
