/*
 * Compares the greatest number of different things that the data can put into a window with the
 * number of cells that the window has. The data comes from the loaded configs and, for chests,
 * straight from the location files. Cells reads the other side from the window's XML template,
 * where a list of cells is written as one attribute. A failure names the place or bench, and is
 * cured by more cells or less variety in the data.
 */
using System.Text.RegularExpressions;
using AV.Q4.Shared.Configs;
using AV.Q4.Shared.Configs.Craft;
using AV.Q4.Shared.Configs.Locations;
using AV.Q4.Shared.Configs.Reward;
using Newtonsoft.Json.Linq;

namespace Quarry.Shared.Tests.Configs;

/// <summary>
/// Windows have a fixed number of cells and don't show what finds none. So there must be enough cells for all that the data
/// allows.
/// </summary>
public sealed class WindowRoomTests
{
    private readonly KeelDI.KeelContainer m_configs = GameFiles.Load();

    [Fact]
    public void The_map_names_all_that_a_place_can_give()
    {
        foreach (var place in m_configs.Resolve<IConfigStorage<LocationConfig>>().GetConfigs())
        {
            foreach (var (difficult, rewards) in place.weightedRewards)
            {
                // Splits the random rewards into those that are certain, with a probability of 1
                // or more, and the rest. A difficulty without random rewards gives null here,
                // which the lines below turn into empty lists.
                var random = place.randomRewards.GetValueOrDefault(difficult)?.ToLookup(r => r.probability >= 1, r => r.rewardGroup);
                // Certain rewards stand in the guaranteed block together with the weighted ones,
                // so they share its cells.
                Fits("GuaranteedRewardBlock", rewards.Select(r => r.rewardGroup).Concat(random?[true] ?? []), $"{place.id} {difficult}");
                Fits("RandomRewardBlock", random?[false] ?? [], $"{place.id} {difficult}");
            }
        }
    }

    [Theory]
    [InlineData("LocationCompletePanel")]
    [InlineData("DeathPanel")]
    public void The_end_of_a_trip_names_all_that_its_chests_gave(string window)
    {
        var chests = m_configs.Resolve<IConfigStorage<IContainerReward>>();
        foreach (var file in Directory.GetFiles(Path.Combine(GameFiles.Folder, "Configs/Locations")))
        {
            // A location without chests gives an empty list and needs no cells.
            var all = ((JObject?)JObject.Parse(File.ReadAllText(file))["chests"])?.Properties().ToList() ?? [];
            foreach (var difficult in "123")
            {
                // Chests with numbers from 100 on exist at one difficulty only, which their first digit names.
                var rewards = all.Where(c => c.Name.Length < 3 || c.Name[0] == difficult).Select(c => chests.GetConfig((int)c.Value["containerRewardId"]!)!).ToList();
                // Counts the different items that the chests could give, since equal items share a
                // cell.
                var kinds = rewards.SelectMany(r => r.rewardGroups).SelectMany(r => r.rewardGroup!.items).Select(i => i.itemId).Distinct().Count();
                // The trip can't show more kinds than exist, nor more than the chests draw. With 4
                // kinds and 6 draws, 4 cells are enough; with 10 kinds and 6 draws, 6 are.
                Assert.True(Math.Min(kinds, rewards.Sum(r => r.maxGroupsCount)) <= Cells("Windows/" + window, window, "containerRewards"), $"{Path.GetFileName(file)} {difficult}");
            }
        }
    }

    [Fact]
    public void A_bench_shows_all_that_it_can_do_and_each_level_announces_what_can_be_made()
    {
        foreach (var machine in m_configs.Resolve<IConfigStorage<CraftMachineConfig>>().GetConfigs())
        {
            var cells = Cells("Craft/LevelCard", "UpgradeLevelView", "recipes");
            // The card of a level lists only recipes that make something; those that take an item
            // apart need no cell there.
            Assert.All(machine.levels, level => Assert.True(level.availableRecipeConfigs.Count(r => r.takenApart == null) <= cells, machine.id));
            // The page of a bench shows the recipes of all its levels together, so they are added
            // up. A bench without any recipe fails as well.
            Assert.InRange(machine.levels.Sum(l => l.availableRecipeConfigs.Count), 1, Cells("Craft/CraftTab", "CraftRecipePage", "recipeButtons"));
        }
    }

    private static void Fits(string block, IEnumerable<IRewardGroup?> groups, string where)
    {
        // An item that occurs in several groups is counted once.
        var kinds = groups.SelectMany(g => g!.items).Select(i => i.itemId).Distinct().Count();
        Assert.True(kinds <= Cells("Map/LevelPanel", block, "locationRewards"), where);
    }

    private static int Cells(string template, string component, string field)
    {
        var text = GameFiles.Read($"Ui/{template}.xml")!;
        // Takes the first element with that name and counts the parts of its attribute between
        // semicolons: "a;b;c" gives 3. If the element or attribute isn't found, the result is 0,
        // so a renamed one fails the tests as soon as something needs a cell.
        return Regex.Match(text, $@"<{component}\b[^>]*\b{field}=""([^""]*)""").Groups[1].Value.Split(';', StringSplitOptions.RemoveEmptyEntries).Length;
    }
}
