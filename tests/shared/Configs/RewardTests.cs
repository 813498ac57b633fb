/*
 * Tests which rewards are drawn from chests, reward groups and locations. The data is the authored
 * one, but chance is replaced by Draws, which hands out a fixed list of numbers, so the outcome of
 * a case can be worked out beforehand. Count tells how many numbers were used, which shows that
 * the code draws just as often as expected. The expected items follow the order and weights in the
 * data files and change with them.
 */
using AV.Q4.Server;
using AV.Q4.Shared.Configs;
using AV.Q4.Shared.Configs.Locations;
using AV.Q4.Shared.Configs.Reward;
using AV.Q4.Shared.Core.Location;

namespace Quarry.Shared.Tests.Configs;

public class RewardTests
{
    /// <summary>
    /// The greatest float below 1, for a draw at the upper end of the range.
    /// </summary>
    private const float AlmostOne = 0.99999994f;

    /// <summary>Cupboard: groups Fabric 5, Larder 5, Medicine 3, Wardrobe 1, of which two are drawn.</summary>
    [Theory]
    [InlineData(new[] { 0f, 0f, 0f, 0f }, "Cloth CannedBeans")]
    [InlineData(new[] { AlmostOne, AlmostOne, AlmostOne, AlmostOne }, "Jacket_03 FirstAidKit")]
    [InlineData(new[] { 0.5f, 0f, 0.5f, 0f }, "CannedBeans Cloth")]
    public void A_chest_gives_different_groups_by_weight(float[] draws, string expected)
    {
        var random = new Draws(draws);
        var chest = GameFiles.Load().Resolve<IConfigStorage<IContainerReward>>().GetConfig("Cupboard")!;
        // The weights add up to 14. Draws of 0 take Fabric, the first group, and then Larder, the
        // first of those left. Draws of almost 1 take Wardrobe at the end of the 14, and then
        // Medicine at the end of the remaining 13. A group that was drawn drops out, so it can't
        // come twice.
        Assert.Equal(expected, string.Join(' ', chest.GetRewards(random).Select(r => r.itemId)));
        // Two rewards use up four numbers. Drawing more would already have failed, and this line
        // notices fewer.
        Assert.Equal(draws.Length, random.Count);
    }

    [Fact]
    public void Counts_beyond_the_groups_give_each_once_and_none_draws_nothing()
    {
        var groups = GameFiles.Load().Resolve<IConfigStorage<IContainerReward>>().GetConfig("HomeSupplies")!.rewardGroups;
        // Only four groups exist, so 99 is cut down to four rewards.
        Assert.Equal(["Wood", "ScrapMetal", "Cloth", "Bandage"], groups.GetRewards(new Draws(new float[8]), 99).Select(r => r.itemId));
        // This generator has no numbers at all, so even a single draw would throw.
        Assert.Empty(groups.GetRewards(new Draws(), 0));
        Assert.Empty(groups.GetRewards(new Draws(), -1));
    }

    /// <summary>Mill Street, normal: medicine always, a tool at 0.35, treats at 0.2.</summary>
    [Theory]
    [InlineData(0.05f, 3)]
    [InlineData(0.2f, 3)]
    [InlineData(0.35f, 2)]
    [InlineData(0.36f, 1)]
    public void One_draw_decides_all_chances_so_rare_finds_come_with_common_ones(float chance, int expected)
    {
        var street = GameFiles.Load().Resolve<IConfigStorage<LocationConfig>>().GetConfig(2)!;
        // The first number decides which rewards come, and one more is needed for each reward that
        // does.
        var random = new Draws([chance, .. new float[expected]]);
        // A reward comes when the number is not above its probability, the limit included: 0.2
        // still gives the treats and all three, 0.35 gives the tool and medicine, and 0.36 only
        // medicine.
        Assert.Equal(expected, street.randomRewards[LocationDifficultType.NORMAL].GetRewards(random).Length);
        Assert.Equal(1 + expected, random.Count);
    }

    [Fact]
    public void What_does_not_exist_is_passed_over()
    {
        // Breaks both links at once: an item that a group names, and a group that the chest names.
        // Without them Wood and ScrapMetal disappear, and the other two groups must still give
        // their rewards.
        var container = GameFiles.Load(n => n == "Configs/RewardGroups.json"
            ? GameFiles.ReadChanged(n, n, "[?(@.name == 'SupplyWood')].items[0].itemId", "'Gone'")
            : GameFiles.ReadChanged(n, "Configs/ContainerReward.json", "[?(@.name == 'HomeSupplies')].rewardGroups[1].rewardGroupId", "'Gone'"));
        var chest = container.Resolve<IConfigStorage<IContainerReward>>().GetConfig("HomeSupplies")!;
        Assert.Equal(["Cloth", "Bandage"], chest.GetRewards(new Draws(new float[8])).Select(r => r.itemId));
    }

    /// <summary>Random numbers known beforehand; drawing more than there are fails.</summary>
    private sealed class Draws(params float[] values) : IRandomGenerator
    {
        /// <summary>
        /// Also the position of the next number, so it must only move when one is handed out.
        /// </summary>
        public int Count { get; private set; }

        public float GetRandom01() => values[Count++];

        /// <summary>
        /// Rewards may draw through GetRandom01 only; a draw over a range would escape the fixed
        /// list, so it throws.
        /// </summary>
        public float GetRandom(float min, float max) => throw new NotSupportedException();

        public int GetRandom(int min, int max) => throw new NotSupportedException();
    }
}
