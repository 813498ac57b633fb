/*
 * Loads craft recipes and craft machines, replaces their string ids with links to the records
 * meant, and then checks the values. Items must be registered first, then recipes, then machines,
 * because each step resolves the storages of those before it. Binding goes over the whole storage
 * before validation starts, and the first unknown id ends the load with a
 * ConfigValidationException. The records are changed in place, so the storage returned is the one
 * that was loaded.
 */
namespace AV.Q4.Shared.Configs.Craft;

public static class CraftConfigInitializer
{
    private const string RECIPE_FILE = "CraftRecipes.json";
    private const string MACHINES_FILE = "CraftMachines.json";

    /// <summary>
    /// Needs the items to be registered, as BindAndValidate resolves their storage.
    /// </summary>
    public static IConfigStorage<CraftRecipeConfig> LoadAndValidateCraftRecipes(KeelContainer container) =>
        BindAndValidate(container, container.Resolve<ConfigLoader>().LoadArray<CraftRecipeConfig>(RECIPE_FILE));

    /// <summary>Needs the items to be registered.</summary>
    public static List<CraftRecipeConfig> LoadRecipesConfig(KeelContainer container, string json) =>
        [.. BindAndValidate(container, container.Resolve<ConfigLoader>().LoadArrayFromJsonLine<CraftRecipeConfig>(json)).GetConfigs()];

    /// <summary>Needs the recipes to be registered.</summary>
    public static IConfigStorage<CraftMachineConfig> LoadAndValidateCraftMachines(KeelContainer container)
    {
        var machines = container.Resolve<ConfigLoader>().LoadArray<CraftMachineConfig>(MACHINES_FILE);
        var items = container.Resolve<IConfigStorage<ItemConfig>>();
        var recipes = container.Resolve<IConfigStorage<CraftRecipeConfig>>();
        foreach (var machine in machines.GetConfigs())
        {
            // Missing levels are only skipped here. Validate decides later: it refuses a machine
            // without a list, and a null level anywhere but at index 0.
            foreach (var level in machine.levels?.Where(l => l != null) ?? [])
            {
                // Without "availableRecipes" the level gets an empty list and not null, so
                // Validate can count it. The order of the names is kept.
                level.availableRecipeConfigs = [.. (level.availableRecipes ?? []).Select(id => recipes.GetConfig(id)
                    ?? throw new ConfigValidationException($"Can't find recipe \"{id}\" for craft machine \"{machine.id}\""))];
                foreach (var ingredient in level.upgradeIngredients ?? [])
                {
                    ingredient.item = items.GetConfig(ingredient.id)
                        ?? throw new ConfigValidationException($"Can't find item \"{ingredient.id}\" to upgrade craft machine \"{machine.id}\"");
                }
            }
        }
        // Must come after the binding, since the checks count availableRecipeConfigs, which is
        // empty until then.
        foreach (var machine in machines.GetConfigs()) Validate(machine);
        return machines;
    }

    /// <summary>
    /// Shared by the recipes from the file and those from a JSON line, so both pass the same
    /// checks.
    /// </summary>
    private static IConfigStorage<CraftRecipeConfig> BindAndValidate(KeelContainer container, IConfigStorage<CraftRecipeConfig> recipes)
    {
        var items = container.Resolve<IConfigStorage<ItemConfig>>();
        foreach (var recipe in recipes.GetConfigs())
        {
            recipe.result = items.GetConfig(recipe.resultItemId)
                ?? throw new ConfigValidationException($"Can't find item \"{recipe.resultItemId}\" for recipe \"{recipe.id}\"");
            // A missing list is let through here and refused by Validate.
            foreach (var ingredient in recipe.ingredients ?? [])
            {
                ingredient.item = items.GetConfig(ingredient.id)
                    ?? throw new ConfigValidationException($"Can't find ingredient \"{ingredient.id}\" for recipe \"{recipe.id}\"");
            }
        }
        foreach (var recipe in recipes.GetConfigs()) Validate(recipe);
        return recipes;
    }

    private static void Validate(CraftRecipeConfig recipe)
    {
        var id = $"\"{recipe.id}\"";
        Rules.Refuse(recipe.serverId < 1, "Server ID must be positive. Recipe: " + id);
        Rules.Refuse(recipe.id.IsEmpty(), $"Recipe name must not be empty. Server ID {recipe.serverId}");
        Rules.Refuse(recipe.resultItemId.IsEmpty(), "Result item not set for recipe " + id);
        Rules.Refuse(recipe.resultAmount < 1, "Result amount must be positive for recipe " + id);
        Rules.Refuse(recipe.craftTimeSec < 1, "Craft time must be positive for recipe " + id);
        // The pattern fails for null as well as for an empty list, and the loop below relies on
        // that when it goes over the ingredients.
        Rules.Refuse(recipe.ingredients is not { Count: > 0 }, "Recipe must have at least one component for recipe " + id);
        foreach (var ingredient in recipe.ingredients!)
        {
            Rules.Refuse(ingredient.id.IsEmpty(), "Ingredient ID not set for craft recipe " + id);
            Rules.Refuse(ingredient.count < 1, "Wrong ingredient count for craft recipe " + id);
        }
    }

    /// <summary>
    /// The first level may be missing or free of recipes, if reaching the next one costs something; every later one offers
    /// recipes, and all but the last have a price.
    /// </summary>
    private static void Validate(CraftMachineConfig machine)
    {
        var name = $"Craft machine \"{machine.id}\"";
        Rules.Refuse(machine.id.IsEmpty(), "Workbench Id is empty");
        Rules.Refuse(machine.serverId < 1, $"ServerId must be positive for craft machine \"{machine.id}\"");
        Rules.Refuse(machine.levels is not { Count: > 0 }, name + " must have at least one level");
        // Levels count from 0, so this is the index of the last one; it is 0 for a machine with a
        // single level.
        var last = machine.levels!.Count - 1;
        for (var i = 1; i <= last; i++)
        {
            // Has to stand before the next check, which reads from the level.
            Rules.Refuse(machine.levels[i] == null, $"{name} level {i} is null");
            Rules.Refuse(machine.levels[i].availableRecipeConfigs.Count == 0, $"{name} have no recipes at level {i}");
        }
        var first = machine.levels[0];
        // A null first level doesn't match the pattern and passes. One that is there needs recipes
        // or an ingredient list.
        Rules.Refuse(
            first is { upgradeIngredients: null } && first.availableRecipeConfigs.Count == 0, name + " requires upgrade for level 0");
        // Covers the levels between the first and the last: with 4 levels those are 1 and 2, with
        // 1 or 2 levels none.
        for (var i = 1; i < last; i++)
        {
            var ingredients = machine.levels[i].upgradeIngredients;
            Rules.Refuse(ingredients is not { Count: > 0 }, $"{name} have no upgrade ingredients at level {i}");
            foreach (var ingredient in ingredients!)
            {
                Rules.Refuse(ingredient.id.IsEmpty(), $"Ingredient ID not set for craft machine \"{machine.id}\"");
                Rules.Refuse(ingredient.count < 1, $"Wrong ingredient count for craft machine \"{machine.id}\"");
            }
        }
        // Nothing follows the last level, so its list must be null; even an empty one is refused.
        // For a machine with a single level this means that level 0, if present, has no price and
        // so must offer recipes by the check above.
        Rules.Refuse(machine.levels[last]?.upgradeIngredients != null, $"{name} requires empty upgrade ingredients for level {last}");
    }
}
