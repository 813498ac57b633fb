/*
 * Turns experience into levels and lets players claim level rewards, rename themselves and choose
 * a picture and a frame. AddExperience only notes that a level's reward waits; ClaimLevelReward
 * later looks up that level and grants it. Requests that break a rule end in a Refusal before the
 * profile is changed.
 */
namespace Quarry.Services.Hub;

/// <summary>The player's level, name and looks.</summary>
internal static class Profiles
{
    public static void AddExperience(HubCall call, int amount)
    {
        var profile = call.Model.Profile;
        profile.TotalExp += amount;
        profile.LevelExp += amount;
        // One gift can bring several levels. If level 2 costs 100 and level 3 costs 150, 300 at
        // level 1 leaves 200, then 50 at level 3. After the last configured level FindLevel gives
        // null, and experience just piles up.
        while (FindLevel(call, profile.Level + 1) is { } next && profile.LevelExp >= next.Experience)
        {
            profile.LevelExp -= next.Experience;
            profile.Level = next.Level;
            profile.UnclaimedLevelRewards[next.Level.ToString()] = true;
            // Not each level brings a visual, so a missing one is no error.
            if (call.Configs.GetEconomy<Dictionary<int, string>>("visualsByLevel").TryGetValue(next.Level, out var visual))
                profile.Visuals.Entries[visual] = true;
        }
    }

    /// <summary>Always the lowest level whose reward waits.</summary>
    public static List<RewardEntity> ClaimLevelReward(HubCall call, int times)
    {
        var waiting = call.Model.Profile.UnclaimedLevelRewards;
        if (waiting.Count == 0) throw new Refusal("NO_REWARD");
        // Keys are compared as numbers, since as text "10" would come before "9".
        var level = waiting.Keys.Min(int.Parse);
        waiting.Remove(level.ToString());
        // The reward is looked up only now, so a level must stay in the configs while its reward
        // waits for anyone.
        return Rewards.Grant(call, FindLevel(call, level)!.RewardId, times);
    }

    public static object? ClaimLevelReward(HubCall call) => new { rewardEntities = ClaimLevelReward(call, 1) };

    public static object? Rename(HubCall call)
    {
        // Trimmed before the check, so outer spaces don't count towards the length, and a missing
        // name is treated as empty.
        var name = call.Read<NewName>().Name?.Trim() ?? "";
        var limits = call.Configs.Get<NameLimits>("profileConstants");
        if (name.Length < limits.MinNameLenght || name.Length > limits.MaxNameLenght || name.Any(char.IsControl)) throw new Refusal("WRONG_NAME");
        call.Model.Profile.Name = name;
        return null;
    }

    public static object? SetAvatar(HubCall call)
    {
        // The check throws before the assignment, so a refused choice leaves the old picture in
        // place.
        call.Model.Profile.Visuals.AvatarId = CheckVisual(call, call.Read<NewVisual>().AvatarId, "avatar");
        return new { rewardEntities = Array.Empty<RewardEntity>() };
    }

    public static object? SetFrame(HubCall call)
    {
        call.Model.Profile.Visuals.FrameId = CheckVisual(call, call.Read<NewVisual>().FrameId, "frame");
        return new { rewardEntities = Array.Empty<RewardEntity>() };
    }

    /// <summary>
    /// The visual must be owned, with true as its entry, and be configured with the wanted type.
    /// Otherwise an owned frame could be worn as a picture.
    /// </summary>
    private static string CheckVisual(HubCall call, string? id, string type) =>
        id != null && call.Model.Profile.Visuals.Entries.GetValueOrDefault(id)
            && call.Configs.Get<List<Visual>>("profileVisuals").Any(v => v.Id == id && v.Type == type)
            ? id
            : throw new Refusal("VISUAL_NOT_OWNED");

    private static ProfileLevel? FindLevel(HubCall call, int level) =>
        call.Configs.Get<List<ProfileLevel>>("profileLevels").Find(l => l.Level == level);

    private sealed record ProfileLevel(int Level, int Experience, string RewardId);

    private sealed record NewName(string? Name);

    private sealed record NewVisual(string? AvatarId, string? FrameId);

    private sealed record Visual(string Id, string Type);

    private sealed record NameLimits(int MinNameLenght, int MaxNameLenght);
}
