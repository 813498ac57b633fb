/*
 * Proves that the check of the game's data accepts the authored files and names what is wrong in
 * broken ones. ConfigCheck.Run asks a function for the text of a file by its name, so a test can
 * hand it the real content with one value changed, a file missing or a file cut short, while the
 * disk stays as it is. GameFiles supplies those texts. What comes back is a list of mistakes with
 * a file, a line and a message, and the tests compare these with what they expect.
 */
using AV.Q4.Shared.Configs.Checking;
using Quarry.Engine;

namespace Quarry.Shared.Tests.Configs;

public class ConfigCheckTests
{
    /// <summary>
    /// xUnit creates the class anew for each case, so the table is set again before each one. It is
    /// read from the unchanged file, even in the case that damages Texts/UI.json.
    /// </summary>
    public ConfigCheckTests() => Localization.SetTable("UI", GameFiles.Read("Texts/UI.json")!);

    /// <summary>
    /// The whole content folder goes through the check here, so a change to the data that breaks
    /// one of its rules fails this test. Assert.Empty then shows the mistakes that were found.
    /// </summary>
    [Fact]
    public void The_games_data_has_no_mistakes() => Assert.Empty(ConfigCheck.RunOnFolder(GameFiles.Folder));

    /// <summary>
    /// A row holds the file, the JSON path of the value, the new value as JSON and a part of the
    /// expected message. In the first row the name of the first ingredient of the first recipe
    /// becomes 'Wod', and the message must lead back to PlanksRecipe.ingredients[0].name. Two
    /// quotes, as for Wood.ru, set an empty text, while an empty value removes the property. A path
    /// that leads to nothing, such as enemies.101.healt, adds a member the game doesn't know. The
    /// mistake may surface elsewhere than the change: shortening a region's locations is reported
    /// for TruckDepot.
    /// </summary>
    [Theory]
    [InlineData("Configs/CraftRecipes.json", "[0].ingredients[0].name", "'Wod'", "PlanksRecipe.ingredients[0].name: there is no item \"Wod\"")]
    [InlineData("Configs/Enemies.json", "[2].stages[0].abilities[0].name", "'Ramm'", "there is no ability \"Ramm\"")]
    [InlineData("Configs/Shop.json", "[0].bundles[1]", "'Gone'", "there is no bundle \"Gone\"")]
    [InlineData("Configs/ShopBundles.json", "[?(@.name == 'Exchange')].items[0].id", "'Wood'", "there is no currency \"Wood\"")]
    [InlineData("Configs/Quests.json", "[?(@.name == 'GlassWindows')].steps[4].serverId", "999", "there is no upgradable object or machine at home \"999\"")]
    [InlineData("Configs/Locations/MillStreet.json", "enemies.101.configId", "77", "enemies.101.configId: there is no enemy \"77\"")]
    [InlineData("Configs/Locations/MillStreet.json", "chests", "{}", "a chest with the same number must hold its loot")]
    [InlineData("Configs/Locations/QuarryPit.json", "hives.51", "{'isLooped':true,'maxActiveGroupsCount':1,'groups':[{}]}", "it starts again only with more groups")]
    [InlineData("Configs/Locations/TruckDepot.json", "hives.381.conditions[0].interactiveObjectId", "999", "there is no object 999 here")]
    [InlineData("Configs/UpgradableEnvironments.json", "[0].levels[1].upgradeIngredients", "[]", "House.levels[1]: without")]
    [InlineData("Configs/Quests.json", "[?(@.name == 'StreetRun')].conditions[0].tutorialStepId", "56", "there is no lesson 56")]
    [InlineData("Configs/InventoryItems.json", "[1].id", "1", "\"Wood\" and \"Planks\" have the same key, 1")]
    [InlineData("Configs/Enemies.json", "[1].maxHealth", "0", "Sprinter: the game wouldn't start: 2:Max Health")]
    [InlineData("Configs/Locations/QuarryPit.json", "enemies.41.enemyStateMachineType", "'observe'", "no location has these columns and nests")]
    [InlineData("Configs/Locations/Home.json", "hordeGroups", "{'191':{}}", "the number 191 is taken by several objects")]
    [InlineData("Configs/GameSettings.json", "inventoryMaxCells", "25", "with this bag the inventory has more than 25 cells")]
    [InlineData("Configs/GameSettings.json", "maxEnergy", "17", "nobody ever has 18 energy")]
    [InlineData("Configs/GameSettings.json", "abilities", "['Roll','PushBack']", "the player never has the ability \"Grenade\"")]
    [InlineData("Configs/Quests.json", "[?(@.name == 'DailyRope')].steps[0].itemId", "'Leather'", "no bench makes \"Leather\"")]
    [InlineData("Configs/Quests.json", "[?(@.name == 'DailyBeans')].steps[0].itemId", "'Rope'", "\"Rope\" is neither eaten nor a bag")]
    [InlineData("Configs/Quests.json", "[?(@.name == 'WarmHearth')].steps[0].requiredLevel", "3", "level 2 is the last one")]
    [InlineData("Configs/CraftMachines.json", "[0].levels", "[{'title':'Rubble','availableRecipes':[]}]", "Workbench.levels: the first level is the bench before it is built")]
    [InlineData("Configs/Locations/Home.json", "chests.191.rotY", "90", "Could not find member 'rotY'")]
    [InlineData("Configs/Abilities.json", "[0].prepared", "true", "Roll: \"prepared\" must be false")]
    [InlineData("Configs/Fatalities.json", "[?(@.name == 'ClubOverhead')].maxExecutionDistance", "0", "Bat: its finishing moves have no distance in common")]
    [InlineData("Configs/Currencies.json", "[0].id", "5", "a record with the id \"1\" is needed")]
    [InlineData("Configs/Regions.json", "[0].conditions", "[{'type':'completeTutorial'}]", "home and the tutorial must be open")]
    [InlineData("Configs/InventoryItems.json", "[?(@.name == 'Bat')].meta.critChanse", "1", "Could not find member 'critChanse'")]
    [InlineData("Configs/GameSettings.json", "interactionSettings[0].interactionType", "'DANCE'", "Error converting value \"DANCE\"")]
    [InlineData("Configs/Locations/MillStreet.json", "enemies.101.healt", "1", "Could not find member 'healt'")]
    [InlineData("Configs/InventoryItems.json", "[0].tier", "0", "the game wouldn't start: Tier must be positive")]
    [InlineData("Configs/Abilities.json", "[?(@.type == 'summon')].meta.hives", "", "ForemanCall.meta: it needs")]
    [InlineData("Configs/Quests.json", "[0].steps[0].availableLocations", "['Gone']", "there is no location \"Gone\"")]
    [InlineData("Configs/Enemies.json", "[0].moveSpeed", "", "Sleeper: it fights, but can't move")]
    [InlineData("Configs/Regions.json", "[2].conditions[0].regionId", "3", "Quarry: it waits for a region that never opens")]
    [InlineData("Configs/Regions.json", "[1].locations", "[2,18]", "TruckDepot: no region has it")]
    [InlineData("Configs/GameSettings.json", "movementSpeed", "", "\"movementSpeed\" is missing")]
    [InlineData("Configs/GameSettings.json", "interactionSettings[0]", "", "there are no settings for PICKUP_ITEM")]
    [InlineData("Configs/Abilities.json", "[?(@.name == 'Grenade')].meta.explosionRadius", "", "its \"meta\" has no \"explosionRadius\"")]
    [InlineData("Configs/ShopBundles.json", "[0].price", "", "BuildersPack: without a \"price\"")]
    [InlineData("Texts/UI.json", "notice_victory.en", "'{0'", "the braces in \"en\" don't match")]
    [InlineData("Texts/Items.json", "Wood.ru", "''", "there is no text in \"ru\"")]
    public void A_mistake_is_named_with_its_file_line_and_record(string file, string path, string value, string expected)
    {
        // The check asks for names with their folder, such as Configs/Shop.json, and these must be
        // spelled like the file in the row, or the change would never be applied.
        var mistakes = ConfigCheck.Run(name => GameFiles.ReadChanged(name, file, path, value));
        // One change may break several rules, so it is enough that one of the mistakes fits. The
        // changed text is written out anew by Json.NET and its lines may differ from those of the
        // authored file, so the line only has to be above 0.
        Assert.Contains(mistakes, m => m.ToString().Contains(expected, StringComparison.Ordinal) && m.Line > 0);
    }

    [Fact]
    public void Files_that_are_missing_or_damaged_are_mistakes_too()
    {
        // Null stands for a file that doesn't exist. The text for the quests breaks off in its
        // second line, after a name without a value. The other files are the real ones.
        var mistakes = ConfigCheck.Run(name => name switch
        {
            "Configs/Shop.json" => null,
            "Configs/Quests.json" => "[\n{ \"name\": ",
            _ => GameFiles.Read(name),
        });
        Assert.Equal([("Configs/Quests.json", 2), ("Configs/Shop.json", 1)], mistakes.Select(m => (m.File, m.Line)));
    }
}
