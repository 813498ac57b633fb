namespace Quarry.Services.Hub;

/// <summary>Runs the tutorials: every step says which actions lead where.</summary>
internal static class Tutorials
{
    private const string Finish = "finish";

    public static object? Act(HubCall call)
    {
        var (id, action) = call.Read<Reported>();
        var config = GetAll(call).Find(t => t.Id == id) ?? throw new Refusal("UNKNOWN_TUTORIAL");
        var state = call.Model.Tutorials.Entries[config.Id];
        // Clients let everybody with an account skip the lesson. A player who has registered but never played needs it all the same.
        var hasNeverPlayed = call.Model is { Clicker.TotalClicks: 0, Collections.Entries.Count: 0 };
        if (action == "oldUserShortcut" && call.Player.Account.Email != null && hasNeverPlayed) action = "defaultClient";
        var next = action == "skipTutor" ? Finish : config.Steps.Find(s => s.Id == state.Step)?.Actions?.GetValueOrDefault(action ?? "")?.NextStep;
        if (action is "checkpoint" or "skipToScreenCheckPoint" && IsDone(call, state.Step)) next = Finish;
        if (state.Finished || next == null) throw new Refusal("WRONG_TUTORIAL_ACTION");
        call.Model.Tutorials.Entries[config.Id] = new TutorialModel { Step = next, Finished = next == Finish };
        if (next == "merge_screen_bubble") Cards.PrepareLesson(call);
        return null;
    }

    /// <summary>
    /// Whether the player has done what this step is about, though he left the hub or the game before it could report that. The lesson
    /// doesn't begin again then: he would wait for a gift that he has, pay for a second crate, or get more cards to merge.
    /// </summary>
    private static bool IsDone(HubCall call, string step) => step switch
    {
        "get_checkpoint_reward" => call.Model.Clicker.UnclaimedPointsRewards.Count == 0,
        "open_gacha" => call.Player.Done.Contains("openChests"),
        "merge" => call.Player.Done.Contains("mergeCards"),
        "avatar_upgradeScreen_upgrade" => call.Player.Done.Contains("upgradeAvatar"),
        _ => false,
    };

    /// <summary>Gives the player the tutorials that were added since his last call.</summary>
    public static void CatchUp(HubCall call)
    {
        foreach (var tutorial in GetAll(call))
        {
            var start = tutorial.Steps.Find(s => s.Start)?.Id ?? Finish;
            call.Model.Tutorials.Entries.TryAdd(tutorial.Id, new TutorialModel { Step = start, Finished = start == Finish });
        }
    }

    public static void FinishAll(HubCall call)
    {
        foreach (var tutorial in GetAll(call)) call.Model.Tutorials.Entries[tutorial.Id] = new TutorialModel { Step = Finish, Finished = true };
    }

    private static List<Config> GetAll(HubCall call) => call.Configs.Get<List<Config>>("tutorials");

    private sealed record Reported(string? TutorialId, string? Action);

    private sealed record Config(string Id, List<Step> Steps);

    private sealed record Step(string Id, bool Start, Dictionary<string, StepAction>? Actions);

    private sealed record StepAction(string NextStep);
}
