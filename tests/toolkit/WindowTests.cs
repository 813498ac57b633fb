/*
 * Tests windows by running frames by hand: which of them hears a key, how an interrupted animation
 * ends, what can be touched during a fade, and when callbacks come. Add builds a window on a
 * canvas of its own and registers it with the shared manager, and Press plays one full key stroke.
 * Time passes only in RunFrame, so frame counts and steps decide whether an animation is under way
 * or over. HearingWindow and Loading are small helpers that count calls or play a scene that is
 * being loaded.
 */
using Keel.UI;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Quarry.Toolkit.Tests;

public class WindowTests : ToolkitTest
{
    private readonly WindowManager m_manager;
    private readonly List<string> m_events = [];

    public WindowTests()
    {
        UiSystem.Register();
        m_manager = new SceneObject("Manager").AddComponent<WindowManager>();
        // The two events go into one list, so a test can check their order as well as their
        // number.
        m_manager.FullscreenWindowOpening += () => m_events.Add("covered");
        m_manager.FullscreenWindowClosing += () => m_events.Add("free");
    }

    [Fact]
    public void Escape_reaches_the_topmost_open_window_that_hears_it()
    {
        // Deaf lies on top but doesn't implement IBackButtonHandler, so the key passes it by. The
        // first press reaches High; once High is closed, the other two reach Low, which gives (2,
        // 1).
        var (low, high, deaf) = (Add<HearingWindow>("Low", 1), Add<HearingWindow>("High", 2), Add<TweenedWindow>("Deaf", 3));
        foreach (var window in (IWindow[])[low, high, deaf]) window.OpenNow();
        Press(Key.Escape);
        high.CloseNow();
        Press(Key.Escape);
        Press(Key.Escape);
        Assert.Equal((2, 1), (low.Heard, high.Heard));
    }

    [Fact]
    public void An_opening_that_is_turned_round_ends_closed_and_frees_the_screen()
    {
        // The fade lasts 0.5 seconds and is turned round after a frame of 0.2, so the opening
        // can't have finished. The loop allows 60 frames, one second in all, and then gives up, so
        // a closing that hangs fails the test instead of blocking it.
        var window = Add<TweenedWindow>("Panel", 1, o => o.AddComponent<FadeAnimation>().Duration = 0.5f);
        var opening = window.OpenAsync();
        GameLoop.RunFrame(0.2f);
        var closing = window.CloseAsync();
        for (var i = 0; i < 60 && !closing.IsCompleted; i++) GameLoop.RunFrame(1 / 60f);
        // The task of the interrupted opening ends as cancelled, so nobody who waits for it wakes at a later opening.
        Assert.Equal((true, true), (closing.IsCompletedSuccessfully, opening.IsCanceled));
        Assert.Equal(WindowState.Closed, window.state);
        // The screen was reported as covered once and must be freed once, although the opening
        // never finished.
        Assert.Equal(["covered", "free"], m_events);
    }

    [Fact]
    public void While_a_window_fades_away_keys_reach_what_lies_below_and_touches_do_not()
    {
        var scene = new SceneReader("Fading").ReadScene("""
            <scene name="Fading">
              <object name="Below" rect="fill">
                <Canvas/>
                <object name="Next" rect="center middle 100 100"><Image/><Button/><Shortcut key="I"/></object>
              </object>
              <object name="Above" rect="fill">
                <Canvas sortingOrder="1"/>
                <object name="Panel" rect="fill"><UiGroup/><FadeAnimation duration="0.5"/><Image/></object>
              </object>
            </scene>
            """);
        foreach (var root in scene.Roots) Scenes.Active.Add(root);
        var next = Scenes.Find<Button>()!;
        var pressed = 0;
        next.Clicked.Add(() => pressed++);
        // The window is added after the scene is read, to the object that already carries the
        // group and the fade.
        var window = Scenes.Find<FadeAnimation>()!.Object.AddComponent<TweenedWindow>();
        window.OpenNow();
        Press(Key.I);
        // While the window is open and covers everything, the shortcut of the button below must do
        // nothing.
        Assert.Equal(0, pressed);
        // Not awaited on purpose of the check: Press runs two frames of 1/60 second, about 0.03 of
        // the 0.5 seconds, so the window is still closing when the key arrives.
        window.CloseAsync();
        Press(Key.I);
        Assert.Equal((WindowState.Closing, 1), (window.state, pressed));
        // The point tested is the middle of the button, yet the fading window above it still
        // catches the touch.
        Assert.Equal(window.Object, HitTest.Top(next.Rect.WorldRect.Center)?.Object);
    }

    /// <summary>Windows open and close with or without an animation. Their callbacks must come in both cases.</summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(false, true)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void Both_ways_of_opening_and_closing_do_the_same_work(bool opensSlowly, bool closesSlowly)
    {
        var window = Add<HearingWindow>("Panel", 1, o => o.AddComponent<FadeAnimation>().Duration = 0.1f);
        // Two rounds show that a window can be used again. In round 2 the counts go from (2, 1)
        // after opening to (2, 2) after closing.
        for (var i = 1; i < 3; i++)
        {
            if (opensSlowly) window.OpenAsync();
            else window.OpenNow();
            // Twenty frames make a third of a second, longer than the fade of 0.1, so a slow
            // opening has ended too.
            for (var frame = 0; frame < 20; frame++) GameLoop.RunFrame(1 / 60f);
            Assert.Equal((i, i - 1), (window.Openings, window.Closings));
            if (closesSlowly) window.CloseAsync();
            else window.CloseNow();
            for (var frame = 0; frame < 20; frame++) GameLoop.RunFrame(1 / 60f);
            Assert.Equal((i, i), (window.Openings, window.Closings));
        }
    }

    [Fact]
    public void A_fader_lets_the_scene_appear_when_its_bar_has_caught_up_and_then_closes()
    {
        var fader = Add<TweenedFaderWithProgressbar>("Fader", 1);
        new SceneObject("Bar", fader.Transform, new RectTransform()).AddComponent<RectTransformProgressBar>();
        var loading = new Loading { progress = 1 };
        fader.OpenNow();
        fader.ShowProgress(loading, closeOnFinish: true);
        // Loading reports full progress from the start, but after 0.4 seconds the bar is still on
        // its way, so the scene must wait. The ten frames below add two seconds, enough for the
        // bar to arrive and the fader to close.
        GameLoop.RunFrame(0.4f);
        Assert.False(loading.allowSceneActivation);
        for (var i = 0; i < 10; i++) GameLoop.RunFrame(0.2f);
        Assert.True(loading.allowSceneActivation);
        Assert.Equal(WindowState.Closed, fader.state);
    }

    /// <summary>
    /// The key is down for one frame and up for the next, so that a second Press of the same key
    /// counts as a new stroke.
    /// </summary>
    private static void Press(Key key)
    {
        InputFeed.SetKey(key, true);
        GameLoop.RunFrame(1 / 60f);
        InputFeed.SetKey(key, false);
        GameLoop.RunFrame(1 / 60f);
    }

    /// <summary>
    /// A higher order puts the window's canvas further up. The action setUp runs before the window
    /// component is added, so an animation it adds is already on the object by then.
    /// </summary>
    private T Add<T>(string name, int order, Action<SceneObject>? setUp = null) where T : TweenedWindow, new()
    {
        var canvas = new SceneObject(name + "Canvas", transform: new RectTransform()).AddComponent<Canvas>();
        canvas.SortingOrder = order;
        var target = new SceneObject(name, canvas.Transform, new RectTransform());
        setUp?.Invoke(target);
        var window = target.AddComponent<T>();
        m_manager.RegisterWindows([window]);
        return window;
    }

    private sealed class HearingWindow : TweenedWindow, IBackButtonHandler
    {
        public int Heard { get; private set; }

        public int Openings { get; private set; }

        public int Closings { get; private set; }

        public void BackButtonPressed() => Heard++;

        protected override void OnOpening() => Openings++;

        protected override void OnClosed() => Closings++;
    }

    private sealed class Loading : IAsyncSceneLoading
    {
        public float progress { get; init; }

        /// <summary>
        /// Loading counts as done as soon as the fader allows the scene to appear, which is the
        /// moment the test watches for.
        /// </summary>
        public bool isDone => allowSceneActivation;

        public bool readyToContinue => true;

        public bool allowSceneActivation { get; set; }
    }
}
