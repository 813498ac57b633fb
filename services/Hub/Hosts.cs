namespace Quarry.Services.Hub;

/// <summary>Other games of the house: whoever installs one is paid once.</summary>
internal static class Hosts
{
    public static object? ClaimInstall(HubCall call)
    {
        var id = call.Read<Installed>().HostId;
        var game = call.Configs.Get<List<Game>>("proposedAppsForInstall").Find(g => g.AppId == id) ?? throw new Refusal("UNKNOWN_GAME");
        if (call.Model.Hosts.Entries.GetValueOrDefault(game.AppId) is not { Rewarded: false } host) throw new Refusal("NO_REWARD");
        host.Rewarded = true;
        return new { rewardEntities = Rewards.Grant(call, game.RewardId) };
    }

    /// <summary>A game from which the player calls is installed, too. Only proposed ones pay for it.</summary>
    public static void CatchUp(HubCall call)
    {
        foreach (var id in call.Player.Installs.Append((string?)call.Body["gameId"]))
        {
            if (id == null || !call.Configs.Get<List<GameLook>>("gamesUI").Any(g => g.GameId == id)) continue;
            call.Model.Hosts.Entries.TryAdd(id,
                new HostModel { Rewarded = !call.Configs.Get<List<Game>>("proposedAppsForInstall").Any(g => g.AppId == id) });
        }
    }

    private sealed record GameLook(string GameId);

    private sealed record Installed(string? HostId);

    private sealed record Game(string AppId, string RewardId);
}
