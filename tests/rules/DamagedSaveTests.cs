using AV.Q4.Shared.Configs.Items;
using AV.Q4.Shared.Core.Containers;
using Newtonsoft.Json.Linq;

namespace Quarry.Rules.Tests;

public class DamagedSaveTests
{
    /// <summary>The bag once grew to the highest number in the save, whatever that was.</summary>
    [Fact]
    public void Things_in_impossible_cells_come_into_free_ones()
    {
        using var game = new RulesGame(1);
        game.Api.TryReceiveItem(RulesGame.Item("Rope"), 7, ItemGatheringType.DEFAULT_ITEM);
        var saved = JObject.Parse(game.Serializer.Serialize(game.State));
        var cells = (JObject)saved["items"]!;
        var last = cells.Properties().Last();
        last.Remove();
        cells["2000000000"] = last.Value;

        var damaged = game.Serializer.DeserializeGameState(saved.ToString());

        Assert.InRange(damaged.inventory.items.Count, 1, 1000);
        Assert.Equal(game.State.inventory.GetItemCount("Rope"), damaged.inventory.GetItemCount("Rope"));
    }
}
