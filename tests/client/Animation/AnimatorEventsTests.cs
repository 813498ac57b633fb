using AV.Q4.Client.Core.Animation.AnimEvents;
using AV.Q4.Client.Core.Combat.CombatEvents;
using Quarry.App;
using Quarry.Engine;
using Quarry.Engine.Animation;

namespace Quarry.Client.Tests.Animation;

public class AnimatorEventsTests
{
    private const string Attack = "Combat Full Body Layer.Attack.Attack1";

    private readonly Animator m_animator;
    private readonly AnimatorEvents m_events;
    private readonly List<string> m_heard = [];

    public AnimatorEventsTests()
    {
        EngineParts.Start();
        GameClasses.Register();
        Assets.AddFolder(Application.ContentPath);
        m_animator = Assets.Load<SceneObject>("Figures/Human")!.Clone().AddComponent<Animator>();
        m_animator.Controller = Assets.Load<ControllerAsset>("Animators/Player");
        m_events = m_animator.Object.AddComponent<AnimatorEvents>();
    }

    private Note Hears(string text) => new(() => m_heard.Add(text));

    private static void Run(float seconds)
    {
        for (var i = 0; i < MathF.Round(seconds * 60); i++) GameLoop.RunFrame(1 / 60f);
    }

    [Fact]
    public void Each_moment_of_a_state_is_told_once_in_order()
    {
        m_events.AddLeaveEvent(Attack, Hears("leave"));
        m_events.AddEvent(Attack, 0.9f, Hears("late"));
        m_events.AddEvent(Attack, 0, Hears("start"));
        m_events.AddEvent(Attack, 0.4f, Hears("hit"));
        m_events.AddEnterEvent(Attack, Hears("enter"));
        for (var round = 0; round < 2; round++)
        {
            m_heard.Clear();
            m_animator.Play("Attack.Entry");
            Run(2.5f);
            Assert.Equal(["enter", "start", "hit", "late", "leave"], m_heard);
        }
    }

    [Fact]
    public void A_blow_that_is_broken_off_while_it_begins_is_over()
    {
        m_events.AddEnterEvent(Attack, Hears("enter"));
        m_events.AddLeaveEvent(Attack, Hears("leave"));
        m_animator.Play("Attack.Entry");
        for (var frame = 0; frame < 10 && m_heard.Count == 0; frame++) Run(1 / 60f);
        Assert.Equal(["enter"], m_heard);
        m_animator.Play("Reload");
        Run(0.1f);
        Assert.Equal(["enter", "leave"], m_heard);
    }

    [Fact]
    public void A_loop_tells_its_moments_in_every_round()
    {
        const string Mount = "Locomotion Layer.Move";
        m_events.AddEvent(Mount, 0.02f, Hears("early"));
        m_events.AddEvent(Mount, 0.97f, Hears("late"));
        Run(0.1f);
        var length = m_animator.CurrentState(0).Length;
        Run(length * 3);
        Assert.Equal(["early", "late", "early", "late", "early", "late", "early"], m_heard);
    }

    [Fact]
    public void Listeners_may_leave_while_they_are_called()
    {
        var earlier = Hears("earlier");
        Note first = null!;
        first = new Note(() =>
        {
            m_heard.Add("once");
            m_events.RemoveEvent(Attack, first);
            m_events.RemoveEvent(Attack, earlier);
        });
        m_events.AddEvent(Attack, 0.3f, earlier);
        m_events.AddEvent(Attack, 0.3f, first);
        m_events.AddEvent(Attack, 0.3f, Hears("always"));
        for (var round = 0; round < 2; round++)
        {
            m_animator.Play("Attack.Entry");
            Run(2.5f);
        }
        Assert.Equal(["earlier", "once", "always", "always"], m_heard);
        Assert.False(m_events.HasEvent(Attack, first));
    }

    [Fact]
    public void Combat_moments_go_quiet_with_their_source()
    {
        var record = new CombatEvent(Attack, AnimatorEventType.ON_TIME, 0.4f, CombatEventType.PERFORMED_ATTACK);
        record.Handler += e => m_heard.Add(e.CombatEventType.ToString());
        m_events.Register(record);
        m_animator.Play("Attack.Entry");
        Run(2);
        m_events.Unregister(record);
        m_animator.Play("Attack.Entry");
        Run(2);
        Assert.Equal(["PERFORMED_ATTACK"], m_heard);
    }

    private sealed class Note(Action action) : IAnimatorEvent
    {
        public void Invoke() => action();
    }
}
