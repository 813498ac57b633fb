/*
 * Checks the parts of a fight against each other: weapons with their ammunition, wear and
 * finishing moves, abilities with their kinds, armor with its tiers, and enemies with their speeds
 * and stages. Check walks the files and leaves the weapons to CheckWeapon. Keys are read as
 * nullable values, so each rule decides what a missing one means.
 */
using Newtonsoft.Json.Linq;

namespace AV.Q4.Shared.Configs.Checking;

/// <summary>Weapons, finishing moves and abilities that would load but never work.</summary>
internal static class FightRules
{
    private const int AbilityButtons = 3;

    public static void Check(ConfigFiles files)
    {
        foreach (var weapon in files[ConfigFiles.Items].Where(i => $"{i["type"]}".StartsWith("weapon", StringComparison.Ordinal)))
            CheckWeapon(files, weapon);
        // Asks the code which kinds are prepared, and turns them into the strings the JSON uses,
        // so a new AbilityType is covered without a change here.
        var prepared = Enum.GetValues<AbilityType>().Where(t => t.IsPrepared()).Select(t => t.ToServerString()).ToHashSet();
        foreach (var ability in files[ConfigFiles.Abilities])
        {
            var isPrepared = prepared.Contains($"{ability["type"]}");
            // A missing "prepared" is null, which equals neither true nor false, so the key must
            // be written out for both kinds.
            files.Refuse((bool?)ability["prepared"] != isPrepared, ability, $"\"prepared\" must be {(isPrepared ? "true" : "false")} for this kind");
        }
        var tiers = files.Values("Configs/ArmorDurabilityTiers.json", "tier").ToHashSet();
        foreach (var armor in files[ConfigFiles.Items].Where(i => $"{i["type"]}".StartsWith("armor", StringComparison.Ordinal)))
        {
            files.Refuse(!tiers.Contains($"{armor["tier"]}"), armor,
                $"clothes of tier {armor["tier"]} have no durability tier, so they would never wear");
        }
        foreach (var enemy in files[ConfigFiles.Enemies].Where(e => (float?)e["damage"] > 0))
        {
            // Written as "not above 0" because a missing value is null, and null <= 0 would be
            // false and let it through.
            files.Refuse(!((float?)enemy["moveSpeed"] > 0), enemy, "it fights, but can't move");
            files.Refuse(!((float?)enemy["fireRate"] > 0), enemy, "it would strike in every frame");
        }
        foreach (var stages in files[ConfigFiles.Enemies].SelectTokens("[*].stages"))
        {
            var thresholds = stages.Select(s => (float?)s["minHealth"] ?? 0).ToList();
            // Compares the list with itself sorted downwards: 0.8, 0.5, 0.5 passes, 0.5, 0.8
            // doesn't.
            files.Refuse(!thresholds.SequenceEqual(thresholds.OrderDescending()), stages, "the shares of health must fall from stage to stage");
        }
        // SelectToken gives null when the settings couldn't be read and are an empty list;
        // indexing a list by a name would throw.
        if (files[ConfigFiles.Settings].SelectToken("abilities") is JArray own)
        {
            files.Refuse(own.Count > AbilityButtons, own, $"there are only {AbilityButtons} buttons");
        }
    }

    private static void CheckWeapon(ConfigFiles files, JToken weapon)
    {
        if (weapon["meta"] is not { } meta) return;
        // Clubs need a tier for their wear. Club tools and fists need neither tier nor ammunition,
        // and whatever else begins with "weapon" counts as shooting.
        if ($"{weapon["type"]}" == "weaponClub")
        {
            files.Refuse(
                !files.Values("Configs/WeaponDurabilityTiers.json", "tier").Contains($"{weapon["tier"]}"), weapon,
                $"weapons of tier {weapon["tier"]} have no durability tier, so it would never wear");
        }
        else if ($"{weapon["type"]}" is not ("weaponClubTool" or "weaponFists"))
        {
            files.Refuse(((int?)meta["ammoCount"] ?? 0) < 1, weapon, "it shoots, but has no ammunition");
        }

        // A move is offered only at a distance that suits all moves of the weapon.
        var names = meta["overrideFatalities"]?.Select(n => $"{n}").ToHashSet() ?? [];
        // A weapon's own list replaces the moves of its type; without one, the moves with the same
        // weaponType apply.
        var moves = files[ConfigFiles.Moves]
            .Where(m => names.Count > 0 ? names.Contains($"{m["name"]}") : $"{m["weaponType"]}" == $"{weapon["type"]}").ToList();
        if (moves.Count == 0) return;
        // The common range runs from the largest minimum to the smallest maximum. Moves of 1 to 2
        // and 1.5 to 3 share 1.5 to 2; moves of 1 to 2 and 2 to 3 meet in a single point, which is
        // refused.
        files.Refuse(
            moves.Max(m => (float?)m["minExecutionDistance"]) >= moves.Min(m => (float?)m["maxExecutionDistance"]), weapon,
            "its finishing moves have no distance in common");
    }
}
