/*
 * Pairs the picture names of home buildings with models and yields a still for each pair. Every
 * still holds a single model, looked up by name in the dictionary it is given, so a model that is
 * missing there stops the enumeration with an exception. Several names may show the same model:
 * "Entities/Stove", "Entities/Stove_1" and "Skins/Stove_0" all show "Stove1".
 */
using Quarry.Builder.Modelling;

namespace Quarry.Builder.Icons;

/// <summary>What the player builds at home, one picture a level and one for each coat of paint.</summary>
internal static class HomeStills
{
    public static IEnumerable<(string Name, Still Still)> All(IReadOnlyDictionary<string, Model> models)
    {
        foreach (var (name, model) in ((string, string)[])
        [
            ("Entities/House", "HomeHouse3"), ("Entities/House_0", "HomeHouse0"), ("Entities/House_1", "HomeHouse1"), ("Entities/House_2", "HomeHouse2"),
            ("Entities/House_3", "HomeHouse3"), ("Skins/House_0", "HomeHouse2"), ("Skins/House_1", "HomeHouse2Red"),
            ("Entities/Workbench", "Workbench3"), ("Entities/Workbench_0", "Workbench0"), ("Entities/Workbench_1", "Workbench1"),
            ("Entities/Workbench_2", "Workbench2"), ("Entities/Workbench_3", "Workbench3"), ("Skins/Workbench_0", "Workbench1"),
            ("Entities/Stove", "Stove1"), ("Entities/Stove_0", "Stove0"), ("Entities/Stove_1", "Stove1"), ("Entities/Stove_2", "Stove2"), ("Skins/Stove_0", "Stove1"),
            ("Entities/Fence", "FenceBoards"), ("Entities/Fence_0", "FenceGaps"), ("Entities/Fence_1", "FenceBoards"), ("Entities/Fence_2", "SheetWall"),
            ("Skins/Fence_0", "FenceBoards"),
            ("Entities/GunRampart", "GunRampart1"), ("Entities/GunRampart_0", "GunRampart0"), ("Entities/GunRampart_1", "GunRampart1"), ("Skins/GunRampart_0", "GunRampart1"),
        ])
        {
            // The angle depends on the model's name, not the picture's: "GunRampart0" is seen from
            // 58 degrees, "Stove1" from 32.
            yield return (name, new Still { Yaw = model.StartsWith("Gun", StringComparison.Ordinal) ? 58 : 32, Pitch = 22, Fill = 0.94f, Size = 400 }.Add(models[model]));
        }
    }
}
