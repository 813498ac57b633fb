/*
 * Keeps a table of records that the game's code expects to exist, and reports those that the
 * config files lack. Check compares each row with the file's values under the row's key, and adds
 * the row's use to the message so that the reader learns why the record can't go.
 */
namespace AV.Q4.Shared.Configs.Checking;

/// <summary>Records that code asks for by their id.</summary>
internal static class FixedRecords
{
    /// <summary>
    /// Ids are written as text, because ConfigFiles.Values returns text. Add a row when code begins
    /// to rely on a fixed record.
    /// </summary>
    private static readonly (string File, string Key, string[] Values, string Use)[] s_needed =
    [
        (ConfigFiles.Items, "name", ["glock17", "TShirt_02", "Pants_02", "Shoes_02", "Head_02", "Bandage"], "a new game starts with it"),
        (ConfigFiles.Items, "name", ["DefaultWeapon"], "it stands for empty hands"),
        (ConfigFiles.Items, "name", ["Axe"], "it opens boarded doors"),
        (ConfigFiles.Items, "name", ["Shotgun"], "the tutorial equips it"),
        (ConfigFiles.Currencies, "id", ["1", "2"], "a new game starts with it"),
        (ConfigFiles.Difficulties, "id", ["1"], "it is taken wherever none is set"),
        (ConfigFiles.Locations, "id", ["1", "14", "18"], "home, the tutorial and the horde are known by their numbers"),
        (ConfigFiles.Enemies, "id", ["52"], "quests count it as the boss"),
        (ConfigFiles.Abilities, "id", ["3"], "quests count it as the grenade"),
        (ConfigFiles.Effects, "id", ["4", "5", "6"], "deaths, resurrections and rolls apply it"),
    ];

    public static void Check(ConfigFiles files)
    {
        foreach (var (file, key, values, use) in s_needed)
        {
            // Leaves the needed values that the file lacks: with currencies "1" and "3", just "2"
            // is reported.
            foreach (var value in values.Except(files.Values(file, key)))
            {
                // There is no record to point at, so the mistake is placed at the root of the
                // file.
                files.Refuse(true, files[file], $"a record with the {key} \"{value}\" is needed: {use}");
            }
        }
    }
}
