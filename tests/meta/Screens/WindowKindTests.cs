using System.Numerics;
using Ambervale.Lodestar.Helpers.Extensions;
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;
using Quarry.Engine.Animation;
using Quarry.Engine.Timelines;

namespace Quarry.Meta.Tests.Screens;

public class WindowKindTests
{
    private readonly List<string> m_heard = [];

    public WindowKindTests()
    {
        EngineParts.Start();
        ClassRegistry.Add(typeof(SimpleUIService).Assembly);
    }

    [Fact]
    public void A_simple_window_is_gone_when_its_callback_runs()
    {
        var window = Make<SimpleUIWindow>("<SimpleUIWindow/>");
        Assert.False(window.Object.ActiveSelf);
        window.Open();
        window.Close(() => m_heard.Add(window.Object.ActiveSelf ? "shown" : "gone"));
        Assert.Equal(["open", "opened", "close", "closed", "gone"], m_heard);
    }

    [Fact]
    public void An_animated_window_waits_for_its_clips()
    {
        var window = Make<AnimatedUIWindow>("<AnimatedUIWindow/>");
        window.Open();
        window.OnOpenFinished();
        window.Close(() => window.Open());
        Assert.True(window.Object.ActiveSelf);
        window.OnCloseFinished();
        Assert.Equal(["open", "opened", "close", "closed", "open"], m_heard);
        Assert.True(window.Object.ActiveSelf);
    }

    [Fact]
    public void An_animated_window_that_closes_and_opens_in_one_frame_is_seen()
    {
        var window = Make<AnimatedUIWindow>("""<Animator/><AnimatedUIWindow animator="#window"/>""");
        var animator = window.GetComponent<Animator>()!;
        animator.Controller = (ControllerAsset)new SceneReader("Test").ReadData("""
            <AnimatorController triggers="Open; Close">
              <layers>
                <AnimationLayer name="Base">
                  <always><StateTransition to="Shown" when="Open"/><StateTransition to="Gone" when="Close"/></always>
                  <states><MotionState name="Gone"/><MotionState name="Shown"/></states>
                </AnimationLayer>
              </layers>
            </AnimatorController>
            """, typeof(AnimatorController));
        window.Open();
        Run(0.3f);
        window.Close();
        window.Open();
        Run(0.3f);
        Assert.Equal("Base.Shown", animator.CurrentStateName(0));
    }

    [Fact]
    public void A_timeline_window_waits_for_the_end_of_its_timeline()
    {
        var window = MakeWithTimeline();
        window.Open();
        Assert.Equal(["open", "opened"], m_heard);
        window.SetTimeline(false, OneSecond());
        window.Close(() => m_heard.Add("gone"));
        Run(0.5f);
        Assert.Equal(["open", "opened", "close"], m_heard);
        Run(0.7f);
        Assert.Equal(["open", "opened", "close", "closed", "gone"], m_heard);
        Assert.False(window.Object.ActiveSelf);
    }

    [Fact]
    public void A_timeline_window_that_was_switched_off_while_it_came_is_whole_when_it_returns()
    {
        var window = MakeWithTimeline();
        window.SetTimeline(true, new() { Moves = [new() { Field = "scale", Keys = "0 0 0 0; 1 1 1 1" }] });
        window.Open();
        Run(0.5f);
        var around = window.Transform.Parent!.Object;
        around.SetActive(false);
        around.SetActive(true);
        Assert.Equal(Vector3.One, window.Transform.LocalScale);
        Run(0.5f);
        Assert.Equal(Vector3.One, window.Transform.LocalScale);
        Assert.Equal(["open", "opened"], m_heard);
    }

    [Fact]
    public void What_keeps_a_timeline_window_from_closing_slowly_closes_it_at_once()
    {
        var window = MakeWithTimeline();
        window.SetTimeline(false, OneSecond());
        window.Open();
        window.Close(() => m_heard.Add("gone"));
        window.Open();
        Assert.Equal(["open", "opened", "close", "closed", "gone", "open", "opened"], m_heard);

        m_heard.Clear();
        window.Close(() => m_heard.Add("gone"));
        window.Transform.Parent!.Object.SetActive(false);
        Assert.Equal(["close", "closed", "gone"], m_heard);

        m_heard.Clear();
        window.Open();
        window.Close(() => m_heard.Add("gone"));
        Assert.Equal(["close", "closed", "gone"], m_heard[^3..]);
    }

    [Theory]
    [InlineData(2, 4, true)]
    [InlineData(0, 4, false)]
    [InlineData(2, 0, false)]
    [InlineData(14, 4, false)]
    [InlineData(13, 91, true)]
    [InlineData(13, 92, false)]
    [InlineData(2.9f, 4.2f, true)]
    [InlineData(0.9f, 4, false)]
    public void Configs_name_a_window_by_two_numbers(float controller, float window, bool isValid)
    {
        Assert.Equal(isValid, ControllerExtensions.IsValidControllerWindow(controller, window));
        Assert.Equal(isValid, ControllerExtensions.IsValidControllerWindow([controller, window]));
        Assert.Equal(isValid, ControllerExtensions.IsValidControllerWindow(new Vector2(controller, window)));
        Assert.False(ControllerExtensions.IsValidControllerWindow([controller, window, 1]));
    }

    private static Timeline OneSecond() => new() { Moves = [new() { Field = "scale", Keys = "0 1 1 1; 1 1 1 1" }] };

    private static void Run(float seconds)
    {
        for (; seconds > 0; seconds -= 0.1f) GameLoop.RunFrame(0.1f);
    }

    private TimelineUIWindow MakeWithTimeline() =>
        Make<TimelineUIWindow>("""<TimelinePlayer playOnWake="no"/><TimelineUIWindow director="#window"/>""");

    private T Make<T>(string components) where T : BaseWindow
    {
        var scene = new SceneReader("Window") { Report = e => throw e }.ReadScene($"""
            <scene><object name="Around"><object name="Window" id="window">{components}</object></object></scene>
            """);
        Scenes.Replace("Window", scene.Roots);
        var window = scene.Roots[0].GetComponentInChildren<T>(includeInactive: true)!;
        window.openStarted.Add(() => m_heard.Add("open"));
        window.openFinished.Add(() => m_heard.Add("opened"));
        window.closeStarted.Add(() => m_heard.Add("close"));
        window.closeFinished.Add(() => m_heard.Add("closed"));
        return window;
    }
}
