/*
 * Keeps a list of banners, one for each listed game that has quests, and rebuilds it whole when
 * the screen is enabled or the configs change. Fold states live here and not in the banners, so
 * they survive a rebuild. The screen is also the clock that banners hand to their quest cells.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.GamesViews;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Quests;

/// <summary>A banner for each game, with its quests below. It remembers which ones the player folded.</summary>
public sealed class GameQuestsBannersScreen : Component, IAnimationTimer
{
    [Authored] private SceneObject m_container = null!;
    [Authored] private GameQuestsBannerItem m_itemPref = null!;
    [Authored(Meaning = "Seconds in which finished quests glow up and down")] private float m_flareRewardAnimsDuration = 1.517f;

    /// <summary>
    /// Stores the folded games, not the open ones, so a game seen for the first time starts
    /// unfolded.
    /// </summary>
    private readonly HashSet<string> m_foldedGames = [];
    private readonly List<SceneObject> m_banners = [];
    private FlareClock? m_flareClock;

    public float currentAnimTime => m_flareClock?.currentAnimTime ?? 0;

    public void ChangeProjectQuestsOpenStatus(string gameId, bool isOpen)
    {
        if (isOpen) m_foldedGames.Remove(gameId);
        else m_foldedGames.Add(gameId);
    }

    protected override void OnWake()
    {
        m_flareClock = new FlareClock(m_flareRewardAnimsDuration);
        Hold(ServiceLocator.Get<IConfigService>().onConfigsUpdated.Subscribe(_ => Redraw()));
        Hold(ServiceLocator.Get<ProfileViewModel>().onSwitchAccountSuccess.Subscribe(_ => m_foldedGames.Clear()));
    }

    protected override void OnEnable() => Redraw();

    protected override void OnDisable() => Clear();

    protected override void OnUpdate() => m_flareClock!.Advance(Time.UnscaledDelta);

    private void Redraw()
    {
        // Config updates arrive while the screen is hidden, too; OnEnable draws them later.
        if (!Object.ActiveInHierarchy) return;
        Clear();
        var configs = ServiceLocator.Get<IConfigService>();
        // Only an empty list is left out. Null, when there are no quest configs, passes, and the
        // banner logs the error itself.
        foreach (var game in ListedGames.Read().Where(g => configs.GetGameQuests(g.gameId) is not { Count: 0 }))
        {
            var banner = m_itemPref.Object.Clone(m_container.Transform);
            m_banners.Add(banner);
            // Must come before Init, whose drawing of the quests does nothing on an inactive
            // banner.
            banner.SetActive(true);
            banner.GetComponent<GameQuestsBannerItem>()!.Init(game.gameId, m_banners.Count == 1, this, !m_foldedGames.Contains(game.gameId));
        }
    }

    private void Clear()
    {
        m_banners.ForEach(banner => banner.Destroy());
        m_banners.Clear();
    }
}
