/*
 * Fills a window with one game's quests. Init must come first, as it sets the game id that the
 * title, the preview and the rows are all looked up by. After that, resets, newly added quests and
 * claimed rewards keep the window up to date, while the preview loads on its own.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Content;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Quests;

/// <summary>The quests of one game, below its picture.</summary>
public sealed class ProjectQuestScreenView : BaseQuestScreenView
{
    [Authored] private Image m_gamePreview = null!;
    [Authored] private string m_tutorialId = TutorialConstants.TASKS_TUTORIAL_ID;

    private string m_gameId = "";

    /// <summary>Names the game whose quests are shown. To be called before the window opens.</summary>
    public void Init(string gameId)
    {
        // Set before anything else, because FindGame and CreateRows read it.
        m_gameId = gameId;
        BaseInit(FindGame()?.gameNameLocale, closesByBackground: false);
        DrawGamePreview().Forget(this);
        RedrawQuests();
    }

    /// <summary>
    /// Gives null when the quest configs are missing or the selection's update returns false;
    /// without configs the selection isn't even asked. Otherwise the ad row stands above the chosen
    /// quests.
    /// </summary>
    protected override List<QuestRow>? CreateRows() => configService.GetGameQuests(m_gameId) is { } quests && selection.Update()
        ? [.. adRow, .. selection.Choose(questsViewModel.dailyQuests, quests).Select(RowOf)]
        : null;

    protected override void OnWake()
    {
        base.OnWake();
        // Skips the reset time that is already there on subscribing; only later ones call for a
        // redraw.
        Hold(questsViewModel.dailyQuestsResetTime.Skip(1).Subscribe(_ => RedrawQuests()));
        Hold(questsViewModel.dailyQuests.ObserveAddRange().Subscribe(_ => RedrawQuests()));
        Hold(questsViewModel.onDailyQuestRewarded.Subscribe(OnQuestRewardClaimed));
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        var tutorials = ServiceLocator.Get<TutorialViewModel>();
        if (tutorials.IsAt(m_tutorialId, TutorialConstants.TASKS_STATE_ID))
        {
            tutorials.executeTutorialAction.Execute((m_tutorialId, TutorialConstants.DEFAULT_CLIENT_STEP));
        }
    }

    private GameUIConfig? FindGame() => configService.FindGame(m_gameId);

    private async Task DrawGamePreview()
    {
        // An unknown game and a game without a banner asset both end here, with the same message.
        if (FindGame()?.bannerSmallAsset is not { } banner)
        {
            LogService.LogError("Cant find game ui config with id " + m_gameId, nameof(ProjectQuestScreenView));
            return;
        }
        var picture = await ServiceLocator.Get<ISpriteLoaderService>().GetSprite(banner);
        // The window may have been destroyed while the picture was loading.
        if (this.IsAlive()) m_gamePreview.Sprite = picture;
    }
}
