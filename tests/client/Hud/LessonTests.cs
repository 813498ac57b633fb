using System.Numerics;
using AV.Q4.Client.Core.Tutorial;
using AV.Q4.Client.Signals;
using AV.Q4.Shared;
using AV.Q4.Shared.Configs.Locations;
using AV.Q4.Shared.Tutorial;
using Keel.UI;
using KeelDI;
using Quarry.Client.Tests.Player;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Quarry.Client.Tests.Hud;

public class LessonTests
{
    private readonly Yard m_yard = new();
    private readonly Access m_game;
    private readonly TutorialVisuals m_visuals;

    public LessonTests()
    {
        var scene = new SceneReader("Lessons").ReadScene("""
            <scene name="Lessons">
              <use template="Ui/Tutorial/Direction" id="direction"/>
              <use template="Ui/Tutorial/Visuals"><TutorialVisuals direction="#direction"/></use>
              <object name="Lessons">
                <TutorialSettings>
                  <steps>
                    <MovementStep><localizedText table="UI" key="lesson_move"/></MovementStep>
                    <PressButtonStep stepType="COMBAT" window="Nowhere"><localizedText table="UI" key="lesson_strike"/></PressButtonStep>
                    <HighlightLimitedTimeUIStep stepType="INTERACTABLE_OBSTACLE" duration="600"><localizedText table="UI" key="lesson_bench"/></HighlightLimitedTimeUIStep>
                    <PressButtonStep stepType="COLLECT_RESOURCE" window="Bench" button="Make" openStep="INTERACTABLE_OBSTACLE"><localizedText table="UI" key="lesson_make"/></PressButtonStep>
                  </steps>
                </TutorialSettings>
              </object>
              <object name="Desk" rect="fill">
                <Canvas/>
                <WindowCanvas/>
                <object name="Bench" rect="fill">
                  <TweenedWindow/>
                  <object name="Make" rect="center middle 200 60 0 -200"><Image/><Button/></object>
                  <object name="Other" rect="center middle 200 60 0 200"><Image/><Button/></object>
                  <object name="CloseButton" rect="right top 60 60"><Image/><Button/></object>
                </object>
              </object>
              <object name="Sheet" rect="fill">
                <Canvas/>
                <object name="Window" rect="fill">
                  <TutorialPanel/>
                  <object name="Title" rect="center middle 300 40 0 90"><Label text="Workbench" wraps="no"/></object>
                  <object name="Mark" rect="center middle 60 60">
                    <Image sprite="Icons/Flag"/>
                    <object name="Name" rect="center bottom 220 40 0 -44"><Label text="Mill Street" wraps="no"/></object>
                  </object>
                </object>
              </object>
            </scene>
            """);
        foreach (var root in scene.Roots) Scenes.Active.Add(root);
        m_game = new SceneObject("Access").AddComponent<Access>();
        m_visuals = Scenes.Find<TutorialVisuals>()!;
        m_game.Lessons.SetTutorialStep(TutorialStepType.MOVEMENT);
        m_yard.Run(0.5f);
    }

    private string? Hint => m_visuals.hint.Object.ActiveInHierarchy ? m_visuals.hint.Object.GetComponentInChildren<Label>()!.Text : null;

    [Fact]
    public void A_lesson_waits_for_the_place_and_hands_on_when_it_is_learnt()
    {
        Assert.Null(Hint);
        m_game.Signals.Fire(new LocationInitialized(new LocationConfig()));
        m_yard.Run(1);
        Assert.Equal(TutorialStepType.MOVEMENT, m_game.State.currentTutorialStep);
        var first = Hint;
        Assert.NotNull(first);
        Assert.True(m_visuals.highlight.Object.ActiveInHierarchy);

        m_yard.Hold(Key.W);
        m_yard.Run(0.2f);
        m_yard.Hold();
        m_yard.Run(1);
        Assert.Equal(TutorialStepType.COMBAT, m_game.State.currentTutorialStep);
        Assert.NotNull(Hint);
        Assert.NotEqual(first, Hint);
    }

    [Fact]
    public void Nothing_of_a_lesson_is_left_when_its_place_is_left()
    {
        m_game.Signals.Fire(new LocationInitialized(new LocationConfig()));
        m_yard.Run(1);
        m_game.Signals.Fire(new BeforeLocationUnload());
        Assert.Null(Hint);
        Assert.False(m_visuals.highlight.Object.ActiveInHierarchy);

        m_yard.Hold(Key.W);
        m_yard.Run(0.2f);
        Assert.Equal(TutorialStepType.MOVEMENT, m_game.State.currentTutorialStep);
    }

    /// <summary>Its button is the only one that can be pressed, but for the way out; and whoever takes that is led back.</summary>
    [Fact]
    public void Nobody_is_locked_into_a_lesson()
    {
        var bench = Scenes.Active.Roots.First(r => r.Name == "Desk").FindDescendant("Bench")!;
        var window = bench.GetComponent<TweenedWindow>()!;
        window.OpenNow();
        m_visuals.hint.Object.GetComponentInParent<TweenedWindow>()!.OpenIfClosed();
        m_game.Signals.Fire(new LocationInitialized(new LocationConfig()));
        m_game.Lessons.SetTutorialStep(TutorialStepType.COLLECT_RESOURCE);
        m_yard.Run(1);
        Assert.Equal(Words("lesson_make"), Hint);
        Assert.Equal((true, false, true), (CanPress("Make"), CanPress("Other"), CanPress("CloseButton")));

        window.CloseNow();
        m_yard.Run(1);
        Assert.Equal(Words("lesson_bench"), Hint);

        window.OpenNow();
        m_yard.Run(1);
        Assert.Equal(Words("lesson_make"), Hint);
        Assert.Equal(TutorialStepType.COLLECT_RESOURCE, m_game.State.currentTutorialStep);

        bool CanPress(string name)
        {
            var button = bench.FindDescendant(name)!;
            return HitTest.Top(((RectTransform)button.Transform).WorldRect.Center)?.Transform.IsWithin(button.Transform) == true;
        }

        static string Words(string key) => new LocalizedString("UI", key).ToString();
    }

    /// <summary>The lesson's frame encloses the whole name of what it points at, and its words hide no title.</summary>
    [Fact]
    public void A_lesson_hides_nothing_that_is_to_be_read()
    {
        var sheet = Scenes.Active.Roots.First(r => r.Name == "Sheet");
        m_visuals.highlight.Show(null, Rect("Mark"), Vector3.Zero);
        m_visuals.hint.Show(null, new LocalizedString("UI", "lesson_move"));
        m_yard.Run(2);
        var frame = ((RectTransform)m_visuals.highlight.Transform).WorldRect;
        var hint = ((RectTransform)m_visuals.hint.Transform).WorldRect;
        Assert.Equal(frame, frame.With(Rect("Name").WorldRect));
        Assert.False(hint.Overlaps(frame), $"{hint} lies over the thing");
        Assert.False(hint.Overlaps(Rect("Title").WorldRect), $"{hint} lies over the title");

        RectTransform Rect(string name) => (RectTransform)sheet.FindDescendant(name)!.Transform;
    }

    private sealed class Access : KeelBehaviour
    {
        [Dependency] public ISignalSender Signals { get; private set; } = null!;
        [Dependency] public ITutorialController Lessons { get; private set; } = null!;
        [Dependency] public ITutorialStateProvider State { get; private set; } = null!;
    }
}
