/*
 * Takes a quest from unfinished to rewarded through the button of an EventQuestView, with a
 * HubSession behind the view models. The constructor prepares the configs, loads the player and
 * fills the service locator; the test then reads a cell from XML, reports progress and waits for
 * the session to answer. The class passes itself to the cell as its animation timer.
 */
using Ambervale.Lodestar.Constants;
using Ambervale.Lodestar.DataModel;
using Ambervale.Lodestar.DataModel.Configs;
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.EventViews;
using Ambervale.Lodestar.MVVM.Views.Quests;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.CombineSubscriptionServices;
using Ambervale.Lodestar.Services.Content;
using Ambervale.Lodestar.Services.FileService;
using Ambervale.Lodestar.Services.Network;
using Newtonsoft.Json.Linq;
using Quarry.Engine;
using Quarry.Engine.Ui;
using Quarry.Meta.Tests.ViewModels;

namespace Quarry.Meta.Tests.Screens;

/// <summary>The quests of an event as they stand in its list, claimed by their button.</summary>
public sealed class EventQuestTests : IDisposable, IAnimationTimer
{
    private readonly string m_folder = Directory.CreateTempSubdirectory("hub").FullName;
    private readonly HubSession m_hub;
    private readonly QuestsViewModel m_quests;

    public EventQuestTests()
    {
        // Before the session, whose servers it would forget.
        EngineParts.Start();
        m_hub = new HubSession();
        m_hub.LoadConfigs();
        // Events may set daily quests, too, though none does at present.
        var condition = new AvailabilityConditions { type = "isActiveGameEvent", @params = new() { ["id"] = JToken.FromObject("convoy_days") } };
        // Changes the loaded config in place, before the view model is built from it. With this
        // condition the daily quest belongs to an event, which is why the test can find it in
        // eventQuests.
        m_hub.Configs.GetConfig<List<QuestConfig>>(ConfigsNames.DAILY_QUESTS)!.Find(q => q.id == "daily_kills")!.availabilityConditions = [condition];
        m_quests = new QuestsViewModel(m_hub.Model, m_hub.Configs, m_hub.Queue, m_hub.Factory, m_hub, m_hub, new CombineSubscriptionService());
        // Waits until the player command has been answered, so that the screens start with a
        // loaded player.
        m_hub.WaitFor(done => m_hub.Queue.HandleCommand(m_hub.Factory.CreateGetPlayerCommand(), _ => done()));

        ClassRegistry.Add(typeof(EventQuestView).Assembly);
        // The locator is static and may still hold the services of an earlier test.
        ServiceLocator.Reset();
        ServiceLocator.InstantiateServiceLocator(() => ServiceLocator.instance!
            .Register(m_quests).Register<IConfigService>(m_hub.Configs).Register<IFetchService>(new FetchService()).Register(new ApplicationViewModel(
                m_hub.Model, new FilesService(m_folder), m_hub.Configs, new SpriteLoaderService(1), m_hub.Queue, m_hub.Factory, m_hub.Model,
                new ModelSetupDataHelper(m_hub.Model, m_hub.Model))));
        GameLoop.RunFrame(0.02f);
        m_hub.Model.isMetaOpened.Value = true;
    }

    /// <summary>
    /// Time stands still, so the cell's appearance does not depend on how long the test takes.
    /// </summary>
    public float currentAnimTime => 0;

    /// <summary>
    /// The locator is emptied first, so that nobody can reach a service whose session or folder is
    /// already gone.
    /// </summary>
    public void Dispose()
    {
        ServiceLocator.Reset();
        m_hub.Dispose();
        Directory.Delete(m_folder, true);
    }

    /// <summary>
    /// Each number is reported in one step and is enough to finish its quest.
    /// </summary>
    [Theory]
    [InlineData("convoy_guard", 100)]
    [InlineData("daily_kills", 25)]
    public void A_finished_quest_of_either_kind_pays_at_its_button(string id, int goal)
    {
        // Report throws, so a mistake in this XML fails the test at once. The cell must be in
        // place and initialised before progress is reported, since the test first checks that an
        // unfinished quest offers no collect button.
        var scene = new SceneReader("Event") { Report = e => throw e }.ReadScene("""
            <scene name="Event">
              <object name="Screen" rect="fill">
                <Canvas/>
                <object name="Cell" id="cell" rect="center middle 600 144">
                  <Image/>
                  <EventQuestView reuseId="Cell" descriptionText="#text" progressText="#count" collectButton="#collect" redirectButton="#go" backgroundImage="#cell"/>
                  <object name="Text" id="text" rect="left top 100 30"><Label/><AVLocalisedRichText/></object>
                  <object name="Count" id="count" rect="left bottom 100 30"><Label/></object>
                  <object name="Collect" id="collect" rect="right top 100 60"><Button/></object>
                  <object name="Go" id="go" rect="right bottom 100 60"><Button/></object>
                </object>
              </object>
            </scene>
            """);
        Scenes.Replace(scene.Name, scene.Roots);
        var cell = Scenes.Find<EventQuestView>()!;
        var collect = cell.Object.FindChild("Collect")!;
        cell.Init(id, this);
        Assert.False(collect.ActiveSelf);

        // The two kinds report progress through different commands, yet both end up in eventQuests
        // and in the same cell.
        if (id == "daily_kills") m_quests.updateDailyQuestProgress.Execute((id, goal));
        else m_quests.updateEventQuestProgress.Execute((id, goal));
        // Progress goes through the session and its answer comes later, so the test runs on until
        // the button appears. Pressing earlier would hit a hidden object.
        m_hub.Run(() => collect.ActiveSelf);
        Pointers.Press(collect);
        Pointers.Release(collect);
        // REWARDED is reached only after the claim, so this wait fails if the press did not get
        // through.
        m_hub.Run(() => m_quests.eventQuests[id].status == QuestSlotStatus.REWARDED);
    }
}
