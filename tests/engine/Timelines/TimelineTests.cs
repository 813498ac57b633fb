using Quarry.Engine.Timelines;

namespace Quarry.Engine.Tests.Timelines;

public class TimelineTests
{
    private readonly TimelinePlayer m_player;
    private readonly SceneObject m_door;
    private readonly List<string> m_heard = [];

    public TimelineTests()
    {
        GameLoop.Reset();
        Animation.AnimatedComponent.Register();
        var stage = new SceneObject("Stage");
        m_door = new SceneObject("Door", stage.Transform);
        m_player = stage.AddComponent<TimelinePlayer>();
        m_player.PlayOnWake = false;
        m_player.Stopped += _ => m_heard.Add("stopped");
    }

    private static Timeline Read(string parts) =>
        (Timeline)new SceneReader("Test") { Report = e => throw e }.ReadData($"<Timeline>{parts}</Timeline>", typeof(Timeline));

    private static void Run(float seconds)
    {
        for (var left = seconds; left > 0.001f; left -= 0.05f) GameLoop.RunFrame(0.05f);
    }

    [Fact]
    public void What_a_timeline_has_moved_stays_there_when_it_ends()
    {
        m_player.Asset = Read("""<moves><ClipTrack path="Door" field="position" keys="0 0 0 0; 0.5 0 2 0" smooth="no"/></moves>""");
        m_player.Play();
        Run(0.25f);
        Assert.Equal(1, m_door.Transform.LocalPosition.Y, 2);
        Assert.Empty(m_heard);
        Run(0.3f);
        Assert.False(m_player.IsPlaying);
        Assert.Equal(["stopped"], m_heard);
        Run(0.3f);
        Assert.Equal(2, m_door.Transform.LocalPosition.Y, 3);
        Assert.Single(m_heard);
    }

    [Fact]
    public void One_moment_can_be_shown_without_playing()
    {
        m_player.Asset = Read("""<moves><ClipTrack path="Door" field="position" keys="0 0 0 0; 1 0 2 0" smooth="no"/></moves>""");
        m_player.Position = 0.5f;
        m_player.Evaluate();
        m_player.Position = 0;
        Assert.Equal(1, m_door.Transform.LocalPosition.Y, 2);
        Assert.False(m_player.IsPlaying);
    }

    [Fact]
    public void Stopping_tells_at_once_also_when_the_object_goes_away()
    {
        m_player.Asset = Read("""<moves><ClipTrack path="Door" field="position" keys="0 0 0 0; 1 0 2 0"/></moves>""");
        m_player.Play();
        m_player.Stop();
        Assert.Single(m_heard);
        m_player.Stop();
        Assert.Single(m_heard);
        m_player.Play();
        m_player.Object.SetActive(false);
        Assert.Equal(2, m_heard.Count);
    }

    [Fact]
    public void Without_an_asset_a_timeline_ends_in_the_next_frame()
    {
        m_player.Play();
        Assert.Empty(m_heard);
        GameLoop.RunFrame(0.05f);
        Assert.Equal(["stopped"], m_heard);
    }

    [Fact]
    public void Playing_on_wake_can_be_switched_off_by_whoever_wakes_beside_it()
    {
        m_player.PlayOnWake = true;
        m_player.Asset = Read("""<moves><ClipTrack path="Door" field="active" keys="0 1; 1 1"/></moves>""");
        m_player.Object.SetActive(false);
        m_player.Object.SetActive(true);
        m_player.PlayOnWake = false;
        Run(0.1f);
        Assert.False(m_player.IsPlaying);
        m_player.PlayOnWake = true;
        m_player.Object.SetActive(false);
        m_player.Object.SetActive(true);
        Run(0.1f);
        Assert.True(m_player.IsPlaying);
    }

    [Fact]
    public void Parts_come_in_time_with_their_weight_and_reach_their_end()
    {
        var log = new List<string>();
        var clip = new LoggedClip { At = 0.1f, Length = 0.2f, FadeOut = 0.1f, Log = log };
        m_player.Asset = new Timeline { Tracks = { new TimelineTrack { Path = "Door", Clips = { clip } } } };
        m_player.Play();
        Run(0.5f);
        Assert.Equal("create Door, begin, 1, 1, 1, 0.5, 0, end", string.Join(", ", log));
    }

    [Fact]
    public void Shown_things_are_there_only_during_their_clip()
    {
        m_player.Asset = Read("""<tracks><TimelineTrack path="Door"><clips><ShowClip at="0.1" length="0.1"/></clips></TimelineTrack></tracks><calls><TimelineCall at="0.4" do="TimelinePlayer.Stop"/></calls>""");
        m_player.Play();
        Assert.False(m_door.ActiveSelf);
        Run(0.15f);
        Assert.True(m_door.ActiveSelf);
        Run(0.1f);
        Assert.False(m_door.ActiveSelf);
        Run(0.3f);
        Assert.Equal(["stopped"], m_heard);
    }

    private sealed class LoggedClip : TimelineClip
    {
        public required List<string> Log { get; init; }

        protected internal override PlayableBehaviour CreatePlayable() => new Behaviour(Log);

        private sealed class Behaviour(List<string> log) : PlayableBehaviour
        {
            public override void OnPlayableCreate() => log.Add("create " + Target.Name);

            public override void OnBegin() => log.Add("begin");

            public override void ProcessFrame(float time, float weight) => log.Add($"{weight:0.##}");

            public override void OnEnd() => log.Add("end");
        }
    }
}
