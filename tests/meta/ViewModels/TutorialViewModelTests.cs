using Ambervale.Lodestar.DataModel;
using Ambervale.Lodestar.DataModel.Commands;
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using R3;

namespace Quarry.Meta.Tests.ViewModels;

/// <summary>A new player in the tutorials that the gateway runs.</summary>
public sealed class TutorialViewModelTests : IDisposable
{
    private const string CLICKER = "clicker_tutor_1_2_10";

    private readonly HubSession m_hub = new("newPlayer");
    private readonly ConfigService m_configs;
    private readonly TutorialViewModel m_tutorials;

    public TutorialViewModelTests()
    {
        m_configs = new ConfigService("", "", m_hub.Model);
        m_tutorials = new TutorialViewModel(m_hub.Model, m_hub.Queue, m_hub.Factory, m_configs, m_hub, m_hub, m_hub);
        Assert.Empty(m_tutorials.actualTutorials);
        m_configs.FinishUpdating(new ManifestSettingsResponse { manifest = [Read("gameSettings"), Read("tutorials")] });
    }

    public void Dispose() => m_hub.Dispose();

    [Fact]
    public void A_tutorial_goes_from_step_to_step_and_lets_go_of_the_player_at_its_end()
    {
        m_tutorials.switchCurrentTutorial.Execute("unheard of");
        Assert.Null(m_tutorials.currentTutor.CurrentValue);
        m_tutorials.switchCurrentTutorial.Execute(CLICKER);
        m_hub.onMetaOpenedFirstTimeInSession.Execute();
        m_hub.onMetaOpenedFirstTimeInSession.Execute();

        Report("defaultClient");
        Report("defaultClient");
        Assert.Equal(("click_on_avatar_2", CLICKER), (m_hub.Model.tutorialsSteps[CLICKER].Value, m_tutorials.currentTutor.CurrentValue));
        Assert.Equal(["start", "click_on_avatar_1", "click_on_avatar_2"], m_hub.Reports.Where(r => r.StartsWith(CLICKER)).Select(r => r[(CLICKER.Length + 2)..]));

        Report("skipTutor");
        Assert.True(m_tutorials.IsFinished(CLICKER));
        Assert.Null(m_tutorials.currentTutor.CurrentValue);
        Assert.False(m_tutorials.IsFinished("hub_tutor"));

        // After the last step, actions are no longer sent.
        m_tutorials.executeTutorialAction.Execute((CLICKER, "defaultClient"));
        Assert.True(m_hub.Queue.IsAvailable());
    }

    [Fact]
    public void A_step_that_is_reported_twice_ends_once()
    {
        m_tutorials.executeTutorialAction.Execute((CLICKER, "defaultClient"));
        m_hub.WaitFor(m_tutorials.ExecuteTutorialAction(CLICKER, "defaultClient"));
        Assert.Equal("click_on_avatar_1", m_hub.Model.tutorialsSteps[CLICKER].Value);
    }

    [Fact]
    public void A_tutorial_that_cannot_go_on_is_skipped_whole()
    {
        Report("no such action");
        Assert.True(m_tutorials.IsFinished(CLICKER));
        Assert.Empty(m_hub.ErrorPopups);
    }

    [Theory]
    [InlineData(10, 1, RegistrationStatus.NOT_REGISTERED, "click_on_avatar_1")]
    [InlineData(11, 1, RegistrationStatus.NOT_REGISTERED, "finish")]
    [InlineData(0, 2, RegistrationStatus.NOT_REGISTERED, "finish")]
    [InlineData(0, 1, RegistrationStatus.REWARD_AVAILABLE, "finish")]
    public void Whoever_knows_the_hub_already_takes_the_short_way(int cards, int bestLevel, RegistrationStatus registration, string next)
    {
        m_hub.Model.items.Clear();
        for (var i = 0; i < cards; i++) m_hub.Model.items["i" + i] = new ItemModel { type = "card" };
        m_hub.Model.collections["cats"] = new CollectionModel { existingItems = new() { ["tom"] = new CollectionItemModel { level = bestLevel } } };
        m_hub.Model.registrationStatus.Value = registration;
        Report("defaultClient");
        Assert.Equal(next, m_hub.Model.tutorialsSteps[CLICKER].Value);
    }

    private static Manifest Read(string name) => new() { name = name, json = File.ReadAllText(Path.Combine(HubFiles.Folder, "Configs", name + ".json")) };

    private void Report(string action)
    {
        var (signal, _) = m_hub.Await(
            () => m_tutorials.executeTutorialAction.Execute((CLICKER, action)),
            m_tutorials.onActionExecutedSuccess.Select(id => (object?)id), m_tutorials.onActionExecutedError.Select(id => (object?)id));
        Assert.Equal(0, signal);
    }
}
