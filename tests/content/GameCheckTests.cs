using Quarry.App;
using Quarry.App.Checking;
using Quarry.Builder.Packing;
using Quarry.Engine;

namespace Quarry.Content.Tests;

public sealed class GameCheckTests : IDisposable
{
    private readonly DirectoryInfo m_folder = Directory.CreateTempSubdirectory("quarry");

    public GameCheckTests()
    {
        EngineParts.Start();
        GameClasses.Register();
    }

    [Fact]
    public void The_games_content_is_right()
    {
        Use(Application.ContentPath);
        var source = Path.Combine(Application.ContentPath, "../../content");
        Assert.Equal([], GameCheck.Run(source).Concat(GameCheck.FindSlips(source)).Select(m => m.Message));
    }

    [Fact]
    public void What_leads_nowhere_is_named_with_file_and_line()
    {
        Write("Texts/UI.json", """{ "open": { "en": "Open", "ru": "Открыть" } }""");
        Write("Sounds/Yard.xml", """<SoundBank><events><SoundEvent path="event:/Yard/Bark" volume="-1"/></events></SoundBank>""");
        Write("Sounds/Night.xml", """<SoundBank><events><SoundEvent path="event:/Yard/Bark"/></events></SoundBank>""");
        Write("Configs/Shop.json", """
            [
              { "name": "Supplies", "icon": "Icons/Gone" },
              { "name": "Guns", "icon": "Yard/Dog" }
            ]
            """);
        Write("Configs/LevelLocations.json", """
            [
              { "id": 2, "sceneName": "Yard" },
              { "id": 3, "sceneName": "Moon" }
            ]
            """);
        Write("Configs/Locations/Yard.json", """
            {
              "enemies": { "101": {} },
              "chests": {
                "151": {}
              }
            }
            """);
        Write("Configs/Abilities.json", """[{ "name": "Net", "type": "throwNet" }]""");
        Write("Configs/Quests.json", """
            [
              { "name": "Bell", "steps": [{ "type": "finishInteraction", "locationId": 2, "serverId": 77 }] }
            ]
            """);
        Write("Hub/Configs/quests__daily.json", """
            [
              { "id": "trips", "gameId": "quarry", "mechanics": "completeLocations", "positon": 1 },
              { "id": "taps", "gameId": "self", "mechanics": "klicks" }
            ]
            """);
        Write("Hub/Economy/fastRewards.json", """{ "perDay": 3, "perNight": 1 }""");
        Write("Yard/Dog.xml", """<template><object name="Dog"><LocationDifficultSetup/></object></template>""");
        Write("Locations/Yard/Yard.xml", """
            <scene name="Yard" address="Yard">
              <use template="Yard/Dog"><SynchronizableObjectId serverId="101"/></use>
              <use template="Yard/Cat"/>
              <object name="Lost"><SynchronizableObjectId serverId="102"/></object>
              <object rect="fill"><Label key="open"/><Label key="shut"/></object>
            </scene>
            """);
        var mistakes = CheckPacked();
        Assert.All(
            [
                """content/Configs/Shop.json(2): There is nothing at "Icons/Gone".""",
                """content/Configs/Shop.json(3): "Yard/Dog" is no Sprite.""",
                """content/Configs/LevelLocations.json(3): There is no scene "Moon".""",
                """content/Configs/Locations/Yard.json(4): No object in the scene "Yard" has the number 151 (chests).""",
                """content/Configs/Abilities.json(1): No class carries out abilities of the type "throwNet": name it in AbilityServices.""",
                """content/Configs/Abilities.json(1): Nothing in "Abilities" says how "Net" looks.""",
                """content/Sounds/Yard.xml(1): The volume is -1, which is less than nothing.""",
                """content/Configs/Quests.json(2): No object in the scene "Yard" has the number 77, so the step can't be done.""",
                """content/Hub/Configs/quests__daily.json(3): Nothing counts "klicks", the goal of taps.""",
                """content/Hub/Configs/clickerLevels.json(1): The file is missing.""",
                """content/Locations/Yard/Yard.xml(3): There is no template "Yard/Cat".""",
                """content/Locations/Yard/Yard.xml(4): "Lost" has a SynchronizableObjectId but nothing that takes its state; nobody could enter.""",
                """content/Locations/Yard/Yard.xml(1): The scene needs a StartPlayerPos, or nobody knows where the player arrives.""",
                """content/Locations/Yard/Yard.xml(5): There is no text "shut" in the table "UI".""",
            ],
            expected => Assert.Contains(expected, mistakes));
        Assert.Contains(mistakes, m => m.EndsWith("There is another \"event:/Yard/Bark\"."));
        Assert.Contains(mistakes, m => m.Contains("quests__daily.json(2)") && m.Contains("positon"));
        Assert.Contains(mistakes, m => m.Contains("fastRewards.json(1)") && m.Contains("perNight"));
        Assert.DoesNotContain(mistakes, m => m.Contains("101") || m.Contains("\"open\"") || m.Contains("the goal of trips"));
    }

    [Fact]
    public void What_play_would_only_show_late_is_named_too()
    {
        Write("Configs/InventoryItems.json", """[{ "name": "Wood", "dropPrefab": "Yard/Crate" }]""");
        Write("Configs/LevelLocations.json", """[{ "id": 1, "sceneName": "Home" }]""");
        Write("Configs/Locations/Home.json", """{ "enemies": { "101": { "enemyStateMachineType": "roam", "pos": { "x": 3, "y": 0, "z": 1 } } } }""");
        Write("Yard/Crate.xml", """<template><object name="Crate"><DroppedItem/></object></template>""");
        Write("Yard/Stone.xml", """<template><object name="Stone"/></template>""");
        Write("Yard/Dog.xml", """
            <template>
              <object name="Dog">
                <CombatEvents><combatEvents><CombatEvent stateFullPath="Body.Bite" type="ON_LEAVE"/></combatEvents></CombatEvents>
                <AnimatorEvents/>
              </object>
            </template>
            """);
        Write("Animators/Dog.xml", """
            <AnimatorController bools="IsHungry">
              <layers><AnimationLayer name="Body"><states>
                <MotionState name="Sit"><ways><StateTransition to="Bark" when="IsHungry"/></ways></MotionState>
                <MotionState name="Eat"><ways><StateTransition to="Sit" when="!IsHungri"/></ways></MotionState>
              </states></AnimationLayer></layers>
            </AnimatorController>
            """);
        Write("Configs/Regions.json", """
            [
              { "id": 1, "isOrdered": 1 }, { "id": 2, "isOrdered": 1 }, { "id": 3, "isOrdered": 1 }, { "id": 4, "isOrdered": 1 },
              { "id": -5 }
            ]
            """);
        Write("Scenes/Core.xml", """
            <scene name="_Core">
              <object name="Bench" rect="fill"><TweenedWindow/><object name="Build" rect="fill"/></object>
            </scene>
            """);
        Write("Locations/Home/Home.xml", """
            <scene name="Home" address="Home">
              <object name="Enemy" at="3 0 2"><SynchronizableObjectId serverId="101"/></object>
              <object name="Hello"><SpeechBubbleTrigger id="1"/></object>
              <object name="Bye"><SpeechBubbleTrigger id="1"/></object>
              <object name="Lessons">
                <TutorialSettings>
                  <steps>
                    <PressButtonStep stepType="CRAFT_ITEM" window="Bench" button="Build"/>
                    <PressButtonStep stepType="CRAFT_RESOURCE" window="Bench" button="Bye"/>
                    <LocationMapHighlightStep stepType="FIRST_SELECT_LOCATION" locationId="101"/>
                  </steps>
                </TutorialSettings>
              </object>
            </scene>
            """);
        var mistakes = CheckPacked();
        Assert.All(
            [
                """content/Configs/Locations/Home.json(1): An enemy of the kind "roam" needs RoamStateMachineSettings.""",
                """content/Configs/Locations/Home.json(1): In the scene "Home", 101 stands at <3, 0, 2>.""",
                """content/Locations/Home/Home.xml(4): The id 1 is used by several SpeechBubbleTriggers, so one may silence the other.""",
                """content/Locations/Home/Home.xml(6): There is no lesson MOVEMENT, so the player never gets any further.""",
                """content/Locations/Home/Home.xml(9): The window Bench has no "Bye".""",
                """content/Locations/Home/Home.xml(10): There is no location "101".""",
                """content/Yard/Crate.xml(1): Crate: DroppedItem needs its "rotationParent".""",
                """content/Yard/Dog.xml(3): No animator has the state "Body.Bite".""",
                """content/Animators/Dog.xml(3): The controller "Animators/Dog" has no state "Bark" to go to from "Body.Sit".""",
                """content/Animators/Dog.xml(4): The controller "Animators/Dog" has no parameter called "IsHungri".""",
                """content/Configs/Regions.json(3): It has no "isOrdered", though all others of its kind do.""",
                """content/Configs/Regions.json(3): [4].id is -5, which is less than nothing.""",
            ],
            expected => Assert.Contains(expected, mistakes));
        Assert.DoesNotContain(mistakes, m => m.Contains("lesson CRAFT_ITEM,") || m.Contains("has no \"Build\""));
        // It may be different on purpose, so it keeps nobody from publishing.
        Assert.DoesNotContain(GameCheck.Run(Path.Combine(m_folder.FullName, "content")), m => m.Reason.Contains("isOrdered"));

        Write("Configs/InventoryItems.json", """[{ "name": "Wood", "dropPrefab": "Yard/Stone" }]""");
        Write("Configs/Quests.json", "[\n{ \"id\": 1 \"name\": \"Bell\" }]");
        Assert.StartsWith("content/Configs/Quests.json(2)", Assert.Single(CheckPacked()));
        Write("Configs/Quests.json", "[]");
        const string NoDrop = """content/Configs/InventoryItems.json(1): "Yard/Stone" has no DroppedItem, so nobody could take it.""";
        Assert.Contains(NoDrop, CheckPacked());
    }

    /// <summary>All that a new event of the hub needs in other files.</summary>
    [Theory]
    [InlineData("Configs/localesRu.json", "\"event_convoy_text\"", "gameEventsUI.json", "There is no text \"event_convoy_text\" in localesRu.json.")]
    [InlineData("Configs/quest__rewards.json", "\"quest_convoy_search\"", "quests__single.json", "There is no reward \"quest_convoy_search\".")]
    [InlineData("Configs/gachies.json", "\"chest_convoy\"", "gameEvents2.json", "There is no crate \"chest_convoy\".")]
    [InlineData("Configs/gachiesUi.json", "\"chest_convoy\"", "gachies.json", "There is no entry in gachiesUi.json for \"chest_convoy\".")]
    [InlineData("Configs/gameSettings.json", "\"chest_convoy\"", "gameSettings.json", "There is no crate \"chest_convoy?\".")]
    [InlineData("Configs/gameEventsUI.json", "\"convoy_days\"", "gameEvents2.json", "There is no entry in gameEventsUI.json for the event \"convoy_days\".")]
    [InlineData("Configs/gameEventsUI.json", "event_convoy_icon.png", "gameEventsUI.json", "The servers have no picture \"Hub/Pictures/event_convoy_icon.png?\".")]
    [InlineData("Configs/gameEventsUI.json", "Hub/Events/ConvoyBanner", "gameEventsUI.json", "There is nothing at \"Hub/Events/ConvoyBanner?\".")]
    [InlineData("Configs/gameSettings.json", "\"event_convoy_days\"", "gameEvents2.json", "gameSettings.json names no crate for \"event_convoy_days\".")]
    [InlineData("Configs/previewUI.json", "\"convoyTokens\"", "newPlayer.json", "There is no entry in previewUI.json for the currency \"convoyTokens\".")]
    [InlineData("Configs/quests__single.json", "\"convoy_days\"", "quests__single.json", "There is no event \"convoy_days?\".")]
    [InlineData("Economy/newPlayer.json", "\"convoyTokens\"", "gachies.json", "There is no currency \"convoyTokens\".")]
    [InlineData("Economy/chests.json", "\"chest_convoy\"", "gachies.json", "There is no content in chests.json for the crate \"chest_convoy\".")]
    [InlineData("Economy/promoCodes.json", "\"convoy\"", "gameEvents2.json", "There is no pool in promoCodes.json named \"convoy\".")]
    [InlineData("Scene/Chest/Chest.xml", "\"convoy_days\"", "gameEvents2.json", "There is no look in Hub/Scene/Chest/Chest.xml for the crate of the event \"convoy_days\".")]
    public void A_broken_link_of_the_hub_is_named(string file, string name, string named, string reason) =>
        CheckHub(file, name, name.EndsWith('"') ? name[..^1] + "?\"" : name + "?", named, reason);

    [Theory]
    [InlineData("previewUI.json", "[13, 11]", "[13, 999]", "There is no window \"999\".")]
    [InlineData("avatarItemsFilterConfiguration.json", "\"key\": 6", "\"key\": 66", "There is no part of the body \"66\".")]
    [InlineData("promoCodeItemsUI.json", "\"assetFrameLevel\": 3", "\"assetFrameLevel\": 33", "There is no frame \"33\".")]
    [InlineData("tutorialsUI.json", "\"startAnimNumber\": 1", "\"startAnimNumber\": 9", "There is no entrance of the guide \"9\".")]
    [InlineData("tutorialsUI.json", "\"controller\": 3", "\"controller\": 333", "There is no Controllers 333.")]
    public void A_wrong_number_of_the_hub_is_named(string file, string number, string wrong, string reason) =>
        CheckHub("Configs/" + file, number, wrong, file, reason);

    private void CheckHub(string file, string old, string changed, string named, string reason)
    {
        Use(Application.ContentPath);
        var hub = Path.Combine(Application.ContentPath, "../../content/Hub");
        string[] paths =
        [
            .. Directory.GetFiles(Path.Combine(hub, "Configs")), .. Directory.GetFiles(Path.Combine(hub, "Economy")),
            Path.Combine(hub, "Scene/Chest/Chest.xml"), Path.Combine(hub, "Ui/Tutorial/Tutorials.xml"),
        ];
        foreach (var path in paths)
        {
            Write("Hub/" + Path.GetRelativePath(hub, path).Replace('\\', '/'), File.ReadAllText(path));
        }
        var whole = File.ReadAllText(Path.Combine(hub, file));
        Write("Hub/" + file, whole.Replace(old, changed));
        var mistakes = GameCheck.Run(Path.Combine(m_folder.FullName, "content"));
        Assert.Contains(mistakes, m => m.File.EndsWith(named) && m.Line > 1 && m.Reason == reason);
    }

    [Fact]
    public void Classes_that_nothing_names_are_listed()
    {
        Write("Yard/Dog.xml", """<template><object name="Dog"><BoxCollider/></object></template>""");
        Write("../game/Colliders.cs", "class SphereCollider { } // SphereCollider\nclass User { MeshCollider m; }");
        var unused = PlacementCheck.Run(Path.Combine(m_folder.FullName, "content"));
        Assert.Equal(["SphereCollider"], unused.Where(n => n is "BoxCollider" or "MeshCollider" or "SphereCollider"));
    }

    public void Dispose()
    {
        GameLoop.Reset();
        m_folder.Delete(recursive: true);
    }

    private List<string> CheckPacked()
    {
        var (source, packed) = (Path.Combine(m_folder.FullName, "content"), Path.Combine(m_folder.FullName, "packed"));
        Packer.Pack(source, packed, []);
        Use(packed);
        return [.. GameCheck.Run(source).Concat(GameCheck.FindSlips(source)).Select(m => m.Message)];
    }

    private static void Use(string packed)
    {
        Assets.AddFolder(packed);
        Assets.AddFolder(Path.Combine(packed, "Remote"));
        Assets.AddFolder(Path.Combine(packed, "Remote", "Hub"));
    }

    private void Write(string name, string text)
    {
        var path = Path.Combine(m_folder.FullName, "content", name);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }
}
