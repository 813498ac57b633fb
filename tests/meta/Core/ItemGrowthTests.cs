using Ambervale.Lodestar.DataModel;
using Ambervale.Lodestar.DataModel.Configs;
using Ambervale.Lodestar.MVVM.Views.Avatar;

namespace Quarry.Meta.Tests.Core;

/// <summary>The level that the client shows before an upgrade is the one that the server then gives.</summary>
public class ItemGrowthTests
{
    private static readonly AvatarAppearanceItemsSettingsConfig s_settings = new()
    {
        maxLevel = 4,
        merge = new() { ["rare"] = new() { [1] = new(), [2] = new() { requiredExp = 20 }, [3] = new() { requiredExp = 40 }, [4] = new() { requiredExp = 60 } } },
    };

    [Theory]
    [InlineData(1, 0, 0, 1, 0, 20)]
    [InlineData(1, 5, 14, 1, 19, 20)]
    // Just enough experience for the next level.
    [InlineData(1, 5, 15, 2, 0, 40)]
    [InlineData(1, 0, 65, 3, 5, 60)]
    [InlineData(3, 0, 500, 4, 440, 60)]
    public void Experience_goes_level_by_level_up_to_the_highest(int level, int exp, int granted, int newLevel, int left, int required)
    {
        var growth = ItemGrowth.Of(new ItemModel { rarity = "rare", level = level, exp = exp }, granted, s_settings);
        Assert.Equal(new ItemGrowth(newLevel, left, required, newLevel == 4), growth);
    }
}
