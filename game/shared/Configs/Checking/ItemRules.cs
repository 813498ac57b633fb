/*
 * Checks goods and the settings around them: inventory size, prices, shop bundles, container
 * rewards, craft benches and holiday resources. Check reads the settings once and passes them to
 * CheckInventory and CheckPrices, then goes through the remaining files itself. Comparisons with a
 * missing number are false in C#, so many rules pass over absent keys.
 */
using Newtonsoft.Json.Linq;

namespace AV.Q4.Shared.Configs.Checking;

/// <summary>Bags, benches, drops and festive goods that would load, but not work.</summary>
internal static class ItemRules
{
    public static void Check(ConfigFiles files)
    {
        // Unreadable settings come as an empty list, which throws when indexed by a name. An empty
        // object gives null for each key instead.
        var settings = files[ConfigFiles.Settings] as JObject ?? [];
        CheckInventory(files, settings);
        CheckPrices(files, settings);
        foreach (var count in files["Configs/ShopBundles.json"].SelectTokens("[*].items[*].count"))
            files.Refuse((int)count < 1, count, "nobody would get anything");
        foreach (var bundle in files["Configs/ShopBundles.json"])
        {
            // Finds a missing key; a price of 0 that is written out passes.
            files.Refuse(bundle["price"] == null, bundle, "without a \"price\" it would cost nothing");
            // Passes when either side is missing, since a comparison with null is false.
            files.Refuse((int?)bundle["itemsCount"] > bundle["items"]?.Count(), bundle, "it hasn't got so many things to choose from");
        }
        foreach (var most in files["Configs/ContainerReward.json"].SelectTokens("[*].maxGroupsCount"))
            files.Refuse((int)most < 1, most, "nobody would find anything");
        foreach (var levels in files["Configs/CraftMachines.json"].SelectTokens("[*].levels"))
        {
            // Looks through all levels of the bench together, so a recipe listed at the second
            // level and again at the fourth is refused, at its last place.
            foreach (var same in levels.SelectTokens("[*].availableRecipes[*]").GroupBy(r => $"{r}"))
                files.Refuse(same.Count() > 1, same.Last(), "this bench makes it already");
            files.Refuse(levels.Count() < 2, levels, "the first level is the bench before it is built, so it needs another one to make anything");
        }
        foreach (var resource in files["Configs/Holidays.json"].SelectTokens("[*].specialResources[*]"))
        {
            var item = files[ConfigFiles.Items].FirstOrDefault(i => $"{i["name"]}" == $"{resource}");
            // A name without any item is passed over here, because Links reports it.
            files.Refuse(item != null && $"{item["type"]}" != "craftHolidayResource", resource, $"\"{resource}\" is no festive item");
        }
    }

    /// <summary>The grid is cut into whole rows: what doesn't fill one is lost, and what lies beyond the last one with it.</summary>
    private static void CheckInventory(ConfigFiles files, JObject settings)
    {
        var (row, free, all) = (Number("inventorySizeX"), Number("inventoryMinAvailableCells"), Number("inventoryMaxCells"));
        // A missing or zero row length would make the remainders below divide by zero.
        if (row < 1) return;
        // With rows of 5, 20 cells pass and 22 leave 2 over. A missing key counts as 0, which
        // leaves no remainder, so Refuse returns before it uses the null place.
        files.Refuse(free % row != 0, settings["inventoryMinAvailableCells"]!, $"{free} cells don't fill rows of {row}");
        files.Refuse(all % row != 0, settings["inventoryMaxCells"]!, $"{all} cells don't fill rows of {row}");
        foreach (var capacity in files[ConfigFiles.Items].SelectTokens("[?(@.type == 'bag')].meta.capacity"))
        {
            files.Refuse((int)capacity % row != 0, capacity, $"{capacity} cells don't fill rows of {row}");
            // The bag adds to the free cells: 20 free and a bag of 30 make 50, too many if the
            // maximum is 45.
            files.Refuse(free + (int)capacity > all, capacity, $"with this bag the inventory has more than {all} cells");
        }
        files.Refuse(Number("quickPocketsCount") < 1, settings, "a new game puts bandages into the first quick pocket");
        // Equal distances are refused too. If either is missing the comparison is false, so the
        // null place isn't used.
        files.Refuse(
            (float?)settings["dropItemDistance"] <= (float?)settings["pickDropItemDistance"], settings["dropItemDistance"]!,
            "what the player throws away would come back at once");

        int Number(string name) => (int?)settings[name] ?? 0;
    }

    private static void CheckPrices(ConfigFiles files, JObject settings)
    {
        // Names, not ids, because the settings below name their currencies.
        var wallet = files[ConfigFiles.Currencies].Where(c => (bool?)c["usedInWallet"] == true).Select(c => $"{c["name"]}").ToHashSet();
        foreach (var name in (string[])["energyPurchaseCurrency", "craftAccelerationCurrency"])
        {
            if (settings[name] is { } currency) files.Refuse(!wallet.Contains($"{currency}"), currency, $"\"{currency}\" isn't in the wallet");
        }
        foreach (var price in files[ConfigFiles.Locations].SelectTokens("[*].locationDifficult[*].energyConsumption"))
        {
            // Each difficulty of a location has its own price, and a price equal to the maximum
            // can still be paid.
            files.Refuse((int)price > (int?)settings["maxEnergy"], price, $"nobody ever has {price} energy");
        }
    }
}
