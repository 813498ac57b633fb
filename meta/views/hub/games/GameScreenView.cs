/*
 * Builds a row for each listed game by cloning a prefab, and rebuilds them all when the configs
 * change, because a row reads its configs only in Init. A claimed install reward is logged and
 * starts the currency animation.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.GamesViews;

/// <summary>The maker's other games, each with its reward for whoever gets it.</summary>
public sealed class GameScreenView : Component
{
    [Authored] private SceneObject m_gamesHolder = null!;
    [Authored] private GameItemView m_gameItemPref = null!;

    private readonly List<SceneObject> m_rows = [];

    protected override void OnWake()
    {
        DrawGames();
        Hold(ServiceLocator.Get<IConfigService>().onConfigsUpdated.Subscribe(_ => DrawGames()));
        Hold(ServiceLocator.Get<GamesViewModel>().onInstallRewardClaimed.Subscribe(OnInstallRewardClaimed));
    }

    private void DrawGames()
    {
        m_rows.ForEach(row => row.Destroy());
        // Destroyed rows must leave the list too, or the next update would destroy them again.
        m_rows.Clear();
        foreach (var game in ListedGames.Read())
        {
            var row = m_gameItemPref.Object.Clone(m_gamesHolder.Transform);
            m_rows.Add(row);
            // Init comes before activation, since the row's OnEnable loads the banner from the
            // config that Init reads.
            row.GetComponent<GameItemView>()!.Init(game.gameId);
            row.SetActive(true);
        }
    }

    private static void OnInstallRewardClaimed(List<RewardEntity> rewards)
    {
        LogService.LogMessage("Claimed install reward with reward: \n" + string.Join("\n", rewards.Select(r => r.id)), nameof(GameScreenView));
        GetCurrencyAnimationHandler.StartTicketAnimation(rewards);
    }
}
