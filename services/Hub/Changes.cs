namespace Quarry.Services.Hub;

/// <summary>Says what changed in a player, in the form that clients merge: only what differs, null for what is gone.</summary>
internal static class Changes
{
    /// <summary>Clients replace these as a whole.</summary>
    private static readonly HashSet<string> s_whole = ["buffs", "unclaimedLevelRewards", "slots", "rewardsGenerator", "clicker"];

    /// <returns>Null when nothing differs.</returns>
    public static JsonObject? Between(JsonObject before, JsonObject after)
    {
        var changes = Compare(before, after, isMap: false);
        return changes.Count == 0 ? null : changes;
    }

    private static JsonObject Compare(JsonObject before, JsonObject after, bool isMap)
    {
        var changes = new JsonObject();
        foreach (var (name, value) in after)
        {
            if (JsonNode.DeepEquals(before[name], value)) continue;
            // Entries of maps are sent whole, since the client's views take their data straight from the reply.
            var isInside = !isMap && !s_whole.Contains(name) && before[name] is JsonObject && value is JsonObject;
            changes[name] = isInside ? Compare(before[name]!.AsObject(), value!.AsObject(), name == "map") : value?.DeepClone();
        }
        foreach (var (name, _) in before)
        {
            if (!after.ContainsKey(name)) changes[name] = null;
        }
        return changes;
    }
}
