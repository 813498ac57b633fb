/*
 * Tests the raw settings against the GameSettings type, so that a field added there is asked for
 * here without further work. FieldsOf takes the names from Json.NET's own contract, and
 * LoadingRules uses it for abilities too. Value checks run only on settings that are present, as
 * the loop over the fields reports the missing ones.
 */
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;

namespace AV.Q4.Shared.Configs.Checking;

/// <summary>Settings that are left out count as 0, and the game starts all the same.</summary>
internal static class SettingsRules
{
    public static void Check(ConfigFiles files)
    {
        if (files[ConfigFiles.Settings] is not JObject settings) return;
        foreach (var setting in FieldsOf(typeof(GameSettings)))
            files.Refuse(settings[setting.PropertyName!] == null, settings, $"\"{setting.PropertyName}\" is missing");
        foreach (var name in (string[])["movementSpeed", "defaultHealth"])
        {
            if (settings[name] is { } value) files.Refuse((float)value <= 0, value, "with this nobody can play");
        }
        // Equal distances pass, and so does a missing "combatStartDistance", because a comparison
        // with null is false.
        if (settings["combatEndDistance"] is { } end)
            files.Refuse((float)end < (float?)settings["combatStartDistance"], end, "a fight would end as soon as it begins");
        var kinds = settings.SelectTokens("interactionSettings[*].interactionType").Select(k => $"{k}").ToHashSet();
        // Types are matched by their enum names, case included. If the whole list is missing, the
        // report points at the settings object instead.
        foreach (var kind in Enum.GetValues<InteractionType>().Where(k => k != InteractionType.NO_INTERACTION && !kinds.Contains($"{k}")))
            files.Refuse(true, settings["interactionSettings"] ?? settings, $"there are no settings for {kind}");
    }

    /// <summary>All that the reader looks for in a record of this kind.</summary>
    public static IEnumerable<JsonProperty> FieldsOf(Type record) =>
        ((JsonObjectContract)new DefaultContractResolver().ResolveContract(record)).Properties.Where(p => !p.Ignored);
}
