using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;

namespace Ambervale.Lodestar.MVVM.Views.GamesViews;

/// <summary>The games that lists of the hub show.</summary>
internal static class ListedGames
{
    /// <summary>In their order. The game that shows the hub is always among them, others only where they run.</summary>
    public static List<GameUIConfig> Read()
    {
        return Read(ServiceLocator.Get<IConfigService>(), ServiceLocator.Get<ApplicationViewModel>().gameId.CurrentValue);
    }

    public static List<GameUIConfig> Read(IConfigService configs, string? host)
    {
        var games = configs.GetConfig<List<GameUIConfig>>(ConfigsNames.GAMES_UI) ?? [];
        return [.. games.Where(g => g.isShowed && (g.gameId == host || g.isAndroidSupported)).OrderBy(g => g.order)];
    }
}
