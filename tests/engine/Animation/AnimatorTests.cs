using System.Numerics;
using Quarry.Engine.Animation;
using Quarry.Engine.Measuring;

namespace Quarry.Engine.Tests.Animating;

public class AnimatorTests
{
    private const float Frame = 1 / 60f;

    private readonly List<string> m_log = [];

    public AnimatorTests()
    {
        GameLoop.Reset();
        AnimatedComponent.Register();
        ClassRegistry.Add(typeof(AnimatorTests).Assembly);
        EngineLog.Sink = line => m_log.Add(line.Message);
    }

    private static AnimationClip Clip(string name, string keys, string path = "Arm", bool loops = false, float length = 0) => new SceneReader(name).ReadData(
        $"""
        <AnimationClip name="{name}" loops="{(loops ? "yes" : "no")}" length="{length}">
          <tracks><ClipTrack path="{path}" field="position" keys="{keys}" smooth="no"/></tracks>
        </AnimationClip>
        """, typeof(AnimationClip)) as AnimationClip ?? throw new InvalidOperationException();

    private static AnimatorController Controller(string xml, params AnimationClip[] clips)
    {
        var made = (AnimatorController)new SceneReader("Test").ReadData($"<AnimatorController {xml}</AnimatorController>", typeof(AnimatorController));
        made.Clips.AddRange(clips.Select(c => new ClipSlot { Clip = c }));
        return made;
    }

    private static Animator Figure(ControllerAsset controller, Action<Animator>? setUp = null)
    {
        var figure = new SceneObject("Figure");
        figure.SetActive(false);
        _ = new SceneObject("Hand", new SceneObject("Arm", figure.Transform).Transform);
        _ = new SceneObject("Leg", figure.Transform);
        var animator = figure.AddComponent<Animator>();
        animator.Controller = controller;
        setUp?.Invoke(animator);
        figure.SetActive(true);
        return animator;
    }

    private static float X(Animator animator, string bone) => animator.Object.FindDescendant(bone)!.Transform.LocalPosition.X;

    private static void Run(float seconds)
    {
        for (var i = 0; i < MathF.Round(seconds / Frame); i++) GameLoop.RunFrame(Frame);
    }

    private static AnimatorController Fighter() => Controller(
        """
        floats="Pace=1" ints="AttackIndex" bools="IsMove" triggers="Death; Reset">
          <layers>
            <AnimationLayer name="Base">
              <always>
                <StateTransition to="Death" when="Death"/>
              </always>
              <states>
                <MotionState name="Idle" clip="Still">
                  <ways><StateTransition to="Walk" when="IsMove" over="0.2"/></ways>
                </MotionState>
                <MotionState name="Walk" clip="Walk" speedBy="Pace"/>
                <MotionState name="Death" clip="Still" tag="death">
                  <ways><StateTransition to="Idle" when="Reset"/></ways>
                </MotionState>
                <StateMachine name="Attack">
                  <states>
                    <MotionState name="Entry" holds="yes">
                      <ways>
                        <StateTransition to="First" when="AttackIndex=0"/>
                        <StateTransition to="Second" when="AttackIndex=1"/>
                      </ways>
                    </MotionState>
                    <MotionState name="First" clip="Still"/>
                    <MotionState name="Second" clip="Walk"><ways><StateTransition to="Idle" after="0.9"/></ways></MotionState>
                  </states>
                </StateMachine>
              </states>
            </AnimationLayer>
          </layers>
        """, Clip("Still", "0 0 0 0; 1 0 0 0"), Clip("Walk", "0 0 0 0; 1 10 0 0", loops: true));

    [Fact]
    public void A_way_is_taken_with_a_blend_during_which_the_old_state_stays_current()
    {
        var animator = Figure(Fighter());
        Run(0.1f);
        animator.SetBool("IsMove", true);
        Assert.True(animator.GetBool("IsMove"));
        Assert.Equal(Animator.Hash("Base.Idle"), animator.CurrentState(0).PathHash);

        Run(0.1f);
        Assert.True(animator.IsBlending(0));
        Assert.Equal(Animator.Hash("Base.Idle"), animator.CurrentState(0).PathHash);
        Assert.Equal(Animator.Hash("Base.Walk"), animator.NextState(0).PathHash);
        Assert.InRange(X(animator, "Arm"), 0.1f, 0.9f);

        Run(0.5f);
        Assert.False(animator.IsBlending(0));
        Assert.Equal(Animator.Hash("Base.Walk"), animator.CurrentState(0).PathHash);
        Assert.Equal(animator.CurrentState(0).Time * 10, X(animator, "Arm"), 0.01f);
        Run(0.6f);
        Assert.InRange(animator.CurrentState(0).Time, 1, 1.5f);
    }

    [Fact]
    public void A_trigger_waits_for_its_transition_and_is_used_up_by_it()
    {
        var animator = Figure(Fighter());
        animator.SetTrigger("Reset");
        Run(0.1f);
        Assert.True(animator.GetBool("Reset"));
        animator.ResetTrigger("Reset");

        animator.SetTrigger("Death");
        Run(0.1f);
        Assert.Equal(Animator.Hash("death"), animator.CurrentState(0).TagHash);
        Assert.False(animator.GetBool("Death"));
        animator.SetTrigger("Reset");
        Run(0.1f);
        Assert.Equal(Animator.Hash("Base.Idle"), animator.CurrentState(0).PathHash);
    }

    [Theory]
    [InlineData("Attack.Entry")]
    [InlineData("Base.Attack.Entry")]
    public void A_state_that_only_decides_is_seen_for_one_step_and_keeps_the_pose(string path)
    {
        var animator = Figure(Fighter());
        animator.Play("Walk", at: 0.5f);
        animator.Advance(0);
        Assert.Equal(5, X(animator, "Arm"), 0.01f);

        animator.SetInt("AttackIndex", 1);
        animator.Play(path);
        animator.Advance(Frame);
        Assert.Equal(Animator.Hash("Base.Attack.Entry"), animator.CurrentState(0).PathHash);
        Assert.Equal(5, X(animator, "Arm"), 0.01f);
        animator.Advance(Frame);
        Assert.Equal(Animator.Hash("Base.Attack.Second"), animator.CurrentState(0).PathHash);
        Run(0.95f);
        Assert.Equal(Animator.Hash("Base.Idle"), animator.CurrentState(0).PathHash);
    }

    [Fact]
    public void A_fade_in_mid_fade_leaves_from_the_pose_that_was_seen()
    {
        var animator = Figure(Fighter());
        animator.Play("Walk", at: 0.9f);
        animator.Advance(0);
        animator.SetFloat("Pace", 0);
        animator.CrossFade("Idle", 1);
        Run(0.5f);
        var seen = X(animator, "Arm");
        animator.CrossFade("Attack.First", 1);
        Run(Frame);
        Assert.Equal(seen, X(animator, "Arm"), 0.1f);
        Run(1.1f);
        Assert.Equal(0, X(animator, "Arm"), 0.01f);
    }

    [Fact]
    public void A_layer_moves_only_what_its_mask_holds_and_empty_clips_let_the_rest_through()
    {
        var animator = Figure(Controller(
            """
            bools="IsCombat">
              <layers>
                <AnimationLayer name="Base"><states><MotionState name="All" clip="All"/></states></AnimationLayer>
                <AnimationLayer name="Upper" mask="Arm">
                  <states>
                    <MotionState name="Empty"><ways><StateTransition to="Aim" when="IsCombat"/></ways></MotionState>
                    <MotionState name="Aim" clip="Aim"/>
                  </states>
                </AnimationLayer>
              </layers>
            """,
            Two("All", 1), Two("Aim", 7)));
        Run(0.1f);
        Assert.Equal((1, 1), (X(animator, "Hand"), X(animator, "Leg")));
        animator.SetBool("IsCombat", true);
        Run(0.1f);
        Assert.Equal((7, 1), (X(animator, "Hand"), X(animator, "Leg")));
        animator.SetLayerWeight(1, 0.5f);
        Run(0.1f);
        Assert.Equal((4, 1), (X(animator, "Hand"), X(animator, "Leg")));

        static AnimationClip Two(string name, float x) => AnimationClip.Of(name, 1,
            [new BoneTrack("Hand", [new Vector3(x, 0, 0)], null, null), new BoneTrack("Leg", [new Vector3(x, 0, 0)], null, null)]);
    }

    [Fact]
    public void A_blend_gives_each_point_itself_and_mixes_between()
    {
        var animator = Figure(Controller(
            """
            floats="Yaw; Speed">
              <layers>
                <AnimationLayer name="Base">
                  <states>
                    <MotionState name="Move">
                      <blend x="Yaw" y="Speed">
                        <points>
                          <BlendPoint clip="Idle"/>
                          <BlendPoint clip="Walk" y="0.5"/>
                          <BlendPoint clip="Run" y="1"/>
                          <BlendPoint clip="Side" x="0.5"/>
                        </points>
                      </blend>
                    </MotionState>
                  </states>
                </AnimationLayer>
              </layers>
            """,
            Clip("Idle", "0 0 0 0; 1 0 0 0"), Clip("Walk", "0 4 0 0; 1 4 0 0"), Clip("Run", "0 8 0 0; 1 8 0 0"), Clip("Side", "0 0 0 0; 1 -4 0 0")));
        foreach (var (speed, x) in new (float, float)[] { (0, 0), (0.5f, 4), (1, 8), (0.75f, 6), (5, 8) })
        {
            animator.SetFloat("Speed", speed);
            animator.Advance(0);
            Assert.Equal(x, X(animator, "Arm"), 0.01f);
        }
    }

    [Fact]
    public void Replacing_a_clip_in_mid_play_restarts_nothing_and_stays_with_one_character()
    {
        var controller = Fighter();
        var (one, other) = (Figure(new OverrideController(controller)), Figure(new OverrideController(controller)));
        one.Play("Walk");
        other.Play("Walk");
        Run(0.5f);
        var time = one.CurrentState(0).Time;
        var mine = (OverrideController)one.Controller!;
        mine["Walk"] = Clip("Limp", "0 100 0 0; 1 100 0 0");
        Run(Frame);
        Assert.Equal(time + Frame, one.CurrentState(0).Time, 0.001f);
        Assert.Equal(100, X(one, "Arm"), 0.01f);
        Assert.InRange(X(other, "Arm"), 0, 10);

        Assert.Equal("Limp", new OverrideController(mine)["Walk"]!.Name);
        mine["Walk"] = null;
        Assert.Equal("Walk", mine["Walk"]!.Name);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_animator_switched_off_with_its_object_starts_over_unless_told_to_keep_its_state(bool keeps)
    {
        var animator = Figure(Fighter(), a => a.KeepState = keeps);
        animator.Play("Walk");
        Run(0.3f);
        animator.Object.SetActive(false);
        animator.SetTrigger("Death");
        animator.SetFloat("Pace", 3);
        animator.Object.SetActive(true);
        Run(Frame * 2);
        Assert.Equal(Animator.Hash(keeps ? "Base.Walk" : "Base.Idle"), animator.CurrentState(0).PathHash);
        Assert.Equal(3, animator.GetFloat("Pace"));
        Assert.False(animator.GetBool("Death"));
    }

    [Fact]
    public void A_dead_figure_that_is_used_again_starts_over_too()
    {
        var animator = Figure(Fighter());
        animator.SetTrigger("Death");
        Run(0.1f);
        animator.Enabled = false;
        animator.Object.SetActive(false);
        animator.Object.SetActive(true);
        animator.Enabled = true;
        Run(Frame);
        Assert.Equal(Animator.Hash("Base.Idle"), animator.CurrentState(0).PathHash);
        animator.Play("Walk");
        Run(Frame);
        animator.Enabled = false;
        animator.Enabled = true;
        Run(Frame);
        Assert.Equal(Animator.Hash("Base.Walk"), animator.CurrentState(0).PathHash);
    }

    [Fact]
    public void Curves_write_parameters_and_fields_and_calls_reach_the_object()
    {
        var clip = (AnimationClip)new SceneReader("Steps").ReadData(
            """
            <AnimationClip name="Steps" loops="yes" length="1">
              <tracks>
                <ClipTrack parameter="Curve_Footstep" keys="0 0; 0.5 1; 1 0" smooth="no"/>
                <ClipTrack field="Listener.level" keys="0 2; 1 4" smooth="no"/>
                <ClipTrack field="Listener.tint.y" keys="0 1; 1 1"/>
              </tracks>
              <calls><ClipCall at="0.25" do="Hear" value="step"/><ClipCall at="0.3" do="Missing"/></calls>
            </AnimationClip>
            """, typeof(AnimationClip));
        var animator = Figure(Controller(
            """
            floats="Curve_Footstep">
              <layers>
                <AnimationLayer name="Base"><states><MotionState name="Steps" clip="Steps"/><MotionState name="None"/></states></AnimationLayer>
              </layers>
            """, clip), a => a.Object.AddComponent<Listener>());
        var listener = animator.GetComponent<Listener>()!;
        animator.Play("Steps", at: 0.5f);
        animator.Advance(0);
        Assert.Equal(1, animator.GetFloat("Curve_Footstep"), 0.01f);
        Assert.Equal(3, listener.Level, 0.01f);
        Assert.Equal(1, listener.Tint.Y, 0.01f);
        Run(2);
        Assert.Equal(["step", "step"], listener.Heard);

        animator.Play("None");
        Run(Frame);
        Assert.Equal(0, animator.GetFloat("Curve_Footstep"));
    }

    [Fact]
    public void Behaviours_hear_entry_updates_and_exit_of_their_own_animator()
    {
        var controller = Fighter();
        ((MotionState)controller.Layers[0].States[1]).Behaviours.Add(new Recorder());
        var (animator, other) = (Figure(controller), Figure(controller));
        var recorder = (Recorder)Assert.Single(animator.GetBehaviours(Animator.Hash("Base.Walk"), 0));
        Assert.NotSame(recorder, other.GetBehaviours(Animator.Hash("Walk"), 0)[0]);
        Run(Frame);
        animator.CrossFade("Walk", 0.02f);
        Run(Frame * 3);
        animator.Play("Walk");
        Run(Frame);
        animator.Play("Idle");
        Run(Frame);
        Assert.Equal("enter update update exit enter exit", string.Join(' ', recorder.Heard));
    }

    [Theory]
    [InlineData(float.NaN)]
    [InlineData(float.PositiveInfinity)]
    [InlineData(-5)]
    public void Odd_speeds_and_missing_bones_never_break_a_figure(float pace)
    {
        var controller = Fighter();
        controller.Clips.Add(new ClipSlot { Clip = Clip("Odd", "0 1 0 0; oops; 0.5 2 0 0", path: "Tail") });
        var animator = Figure(controller);
        animator.SetFloat("Pace", pace);
        animator.SetFloat("Unknown", 3);
        animator.Play("Walk");
        Run(0.3f);
        animator.Advance(float.NaN);
        Assert.True(float.IsFinite(X(animator, "Arm")));
        Assert.True(float.IsFinite(animator.CurrentState(0).Time));
        Assert.Equal(0, animator.GetFloat("Unknown"));
        animator.Play("Idle");
        Run(Frame);
        Assert.Equal(Animator.Hash("Base.Idle"), animator.CurrentState(0).PathHash);
        Assert.Equal(["A key of \"Tail position\" is left out: \"oops\" should be numbers.", "The clip \"Odd\" moves \"Tail\", which isn't there."],
            m_log.Distinct());
    }

    [Fact]
    public void The_figures_own_way_is_reported_round_after_round_and_carried_out_only_when_asked()
    {
        var clip = Clip("Charge", "0 0 0 0; 1 0 0 4", loops: true);
        clip.MovesFigure = true;
        var animator = Figure(Controller(
            """><layers><AnimationLayer name="Base"><states><MotionState name="Charge" clip="Charge"/></states></AnimationLayer></layers>""", clip));
        var reported = Vector3.Zero;
        animator.Moved += a => reported += a.MotionPosition;
        Run(2.5f);
        Assert.Equal(10, reported.Z, 0.1f);
        Assert.Equal(Vector3.Zero, animator.Transform.Position);
        animator.AppliesMotion = true;
        animator.Transform.LocalRotation = Rotations.Yaw(90);
        Run(1);
        Assert.Equal(4, animator.Transform.Position.X, 0.1f);
    }

    [Fact]
    public void Steady_play_allocates_nothing()
    {
        var animator = Figure(Fighter());
        animator.Play("Walk");
        Assert.Equal(0, Measure.AllocatedBytes(() => animator.Advance(Frame)));
    }

    [Fact]
    public void The_clip_player_blends_once_however_often_it_is_asked_and_leaves_the_last_pose()
    {
        var box = new SceneObject("Box");
        _ = new SceneObject("Arm", box.Transform);
        var player = box.AddComponent<ClipPlayer>();
        player.Clips = [Clip("Open", "0 0 0 0; 1 10 0 0"), Clip("Sway", "0 20 0 0; 1 20 0 0", loops: true)];
        player.Play("Open");
        Run(0.5f);
        for (var i = 0; i < 30; i++)
        {
            player.CrossFade("Sway", 0.25f);
            GameLoop.RunFrame(Frame);
        }
        Assert.Equal(20, box.Children[0].LocalPosition.X, 0.01f);
        player.Play("Open");
        Run(1.1f);
        Assert.False(player.IsPlaying);
        Assert.Equal(10, box.Children[0].LocalPosition.X, 0.01f);
    }
}

public sealed class Listener : Component
{
    [Authored] public float Level { get; set; }

    [Authored] public Vector3 Tint { get; set; }

    public List<string> Heard { get; } = [];

    [AuthoredAction] private void Hear(string what) => Heard.Add(what);
}

public sealed class Recorder : StateBehaviour
{
    public List<string> Heard { get; } = [];

    public override void OnStateEnter(Animator animator, StateInfo info, int layer) => Heard.Add("enter");

    public override void OnStateUpdate(Animator animator, StateInfo info, int layer) => Heard.Add("update");

    public override void OnStateExit(Animator animator, StateInfo info, int layer) => Heard.Add("exit");
}
