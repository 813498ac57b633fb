using Ambervale.Lodestar;
using Quarry.Engine;

namespace Quarry.Meta.Tests.Startup;

public class LodestarApiTests
{
    private readonly List<string> m_heard = [];

    public LodestarApiTests()
    {
        GameLoop.Reset();
        LodestarAPI.Reset();
        LodestarAPI.events.MetaOpenedEvent += () => m_heard.Add("opened");
        LodestarAPI.events.MetaClosedEvent += () => m_heard.Add("closed");
        LodestarAPI.events.QuestUpdateErrorEvent += (id, error) => m_heard.Add($"{id}: {error}");
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Without_a_hub_the_host_keeps_its_screen_and_hears_about_its_quests(bool hasFailed)
    {
        if (hasFailed) LodestarAPI.FinishInit(new AVMetaErrorData(AVMetaErrorType.MAINTENANCE, "works"));
        LodestarAPI.ShowMetaMainScreen();
        LodestarAPI.CloseMeta();
        LodestarAPI.ChangeAudioState(false);
        LodestarAPI.SetLanguage(SystemLanguage.Russian);
        LodestarAPI.UpdateQuestProgress("q1", 3);
        Assert.Equal(["q1: Error UPDATE_QUEST_ERROR: Meta not initialized success yet!"], m_heard);
    }
}
