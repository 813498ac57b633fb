using System.Numerics;
using Quarry.Engine.Ui;

namespace Quarry.Engine.Tests.Tweening;

public class TweenTests
{
    private readonly Transform m_target;

    public TweenTests()
    {
        GameLoop.Reset();
        UiSystem.Register();
        m_target = new SceneObject("Target").Transform;
    }

    private static void Run(double seconds)
    {
        for (var i = 0; i < Math.Round(seconds / 0.05); i++) GameLoop.RunFrame(0.05f);
    }

    [Fact]
    public void What_appears_after_a_delay_is_unseen_until_then()
    {
        var group = m_target.Object.AddComponent<UiGroup>();
        var fade = m_target.Object.AddComponent<FadeAnimation>();
        (fade.Delay, fade.Duration) = (0.5f, 0.1f);
        fade.Rewind();
        fade.PlayForwards();
        Run(0.4);
        Assert.Equal(0, group.Alpha);
        Run(0.3);
        Assert.Equal(1, group.Alpha);
    }

    [Fact]
    public void Turning_round_in_mid_run_goes_on_from_the_present_place()
    {
        var ends = 0;
        var tween = m_target.MoveTo(new Vector3(10, 0, 0), 1).With(Ease.Linear).After(0.5f).OnDone(() => ends++);
        Run(1);
        Assert.Equal(5, m_target.Position.X, 3);
        tween.PlayBackwards();
        Run(0.25);
        Assert.Equal(2.5f, m_target.Position.X, 3);
        Run(0.75);
        Assert.Equal((0f, 1), (m_target.Position.X, ends));
        // The tween is already at its start, and still reports its end.
        tween.PlayBackwards();
        Run(0.05);
        Assert.Equal(2, ends);
    }

    [Fact]
    public void Real_time_goes_on_while_the_game_stands_still()
    {
        Time.Scale = 0;
        m_target.MoveTo(new Vector3(10, 0, 0), 0.5f);
        var other = new SceneObject("Other").Transform;
        other.MoveTo(new Vector3(10, 0, 0), 0.5f).InRealTime();
        Run(0.5);
        Assert.Equal((0f, 10f), (m_target.Position.X, other.Position.X));
    }

    [Fact]
    public void A_dead_target_ends_its_tweens_in_silence()
    {
        var ended = false;
        var tween = m_target.ScaleTo(2, 0.2f).OnDone(() => ended = true);
        var waiting = tween.AsTask();
        m_target.Object.Destroy();
        Run(0.5);
        Assert.False(ended);
        Assert.True(waiting.IsCanceled);
    }

    [Fact]
    public void A_sequence_plays_its_parts_in_order_and_back()
    {
        var order = new List<string>();
        var sequence = new Sequence()
            .Then(m_target.MoveTo(new Vector3(4, 0, 0), 0.2f).With(Ease.Linear))
            .Together(m_target.ScaleTo(3, 0.1f))
            .Call(() => order.Add("there"))
            .Pause(0.2f)
            .Then(m_target.MoveTo(new Vector3(4, 6, 0), 0.2f).With(Ease.Linear));
        sequence.OnDone(() => order.Add("done"));
        Run(0.3);
        Assert.Equal((new Vector3(4, 0, 0), new Vector3(3)), (m_target.Position, m_target.LocalScale));
        Run(0.3);
        Assert.Equal(new Vector3(4, 6, 0), m_target.Position);
        Assert.Equal(["there", "done"], order);
        sequence.PlayBackwards();
        Run(0.6);
        Assert.Equal((Vector3.Zero, Vector3.One), (m_target.Position, m_target.LocalScale));
    }

    [Fact]
    public void Shakes_lie_over_other_movement_and_leave_nothing_behind()
    {
        m_target.Shake(0.5f, 1);
        m_target.Shake(0.3f, 2);
        var moved = 0f;
        for (var i = 0; i < 20; i++)
        {
            GameLoop.RunFrame(0.05f);
            moved = MathF.Max(moved, m_target.Position.Length());
            if (i == 4) m_target.Position = new Vector3(100, 0, 0);
        }
        Assert.True(moved > 0.1f);
        Assert.Equal(0, Vector3.Distance(new Vector3(100, 0, 0), m_target.Position), 3);
    }

    [Fact]
    public void An_authored_animation_tells_each_end()
    {
        var fade = m_target.Object.AddComponent<ScaleAnimation>();
        (fade.Delay, fade.Duration) = (0.1f, 0.1f);
        var ends = 0;
        fade.Completed.Add(() => ends++);
        fade.PlayForwards();
        Run(0.2);
        Assert.Equal((1, 1f), (ends, m_target.LocalScale.X));
        fade.PlayForwards();
        Run(0.05);
        Assert.Equal(2, ends);
        fade.PlayBackwards();
        Run(0.2);
        Assert.Equal((3, 0f), (ends, m_target.LocalScale.X));
    }
}
