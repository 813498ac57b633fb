using System.Numerics;
using AV.Q4.Client;
using AV.Q4.Client.Core.Animation.Views;
using AV.Q4.Client.Core.InteractiveObjects;
using AV.Q4.Client.Signals;
using AV.Q4.Shared.Configs;
using Keel.UI;
using Quarry.Client.Tests.Player;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Quarry.Client.Tests.Interactions;

public class InteractionTests
{
    private readonly Yard m_yard = new();

    public InteractionTests()
    {
        new SceneObject("Sounds").AddComponent<SoundEventsProvider>();
        m_yard.Put(0, -7);
    }

    private NavAgent Agent => m_yard.Player.GetComponent<NavAgent>()!;

    [Fact]
    public void Only_the_nearest_ready_thing_is_offered_and_only_when_it_can_be_reached()
    {
        var (near, far) = (Place(1, -7), Place(0, -5.2f));
        Step();
        Assert.Same(near, near.Manager.interactiveObject);
        Assert.Equal(InteractionState.CAN_START_INTERACTION, near.Manager.state);

        near.IsReady = false;
        Step();
        Assert.Same(far, near.Manager.interactiveObject);
        Assert.Equal(InteractionState.INTERACTION_AVAILABLE, near.Manager.state);
        Assert.False(near.Manager.TryStartInteraction());

        // When a wall hides the nearest thing, nothing is offered, not the next nearest.
        near.IsReady = true;
        var wall = new SceneObject("Wall") { Layer = Layers.Wall };
        wall.Transform.Position = new Vector3(0.5f, 0, -7);
        wall.AddComponent<BoxCollider>().Size = new Vector3(0.1f, 2, 2);
        Step();
        Assert.Null(near.Manager.interactiveObject);
        Assert.Equal(InteractionState.NO_INTERACTIONS_AVAILABLE, near.Manager.state);
    }

    [Fact]
    public void An_interaction_ends_once_and_then_its_conditions_take_effect()
    {
        var thing = Place(1, -7);
        var refusal = new Refusal();
        thing.interactionConditions.Add(refusal);
        Step();
        Assert.True(thing.Manager.TryStartInteraction());
        Assert.Equal(InteractionState.FINISHED_INTERACTION, thing.Manager.state);

        refusal.IsOff = true;
        Assert.True(thing.Manager.TryStartInteraction());
        Assert.Equal(InteractionState.INTERACTION_IN_PROGRESS, thing.Manager.state);
        Step(30);
        Assert.InRange(thing.Manager.interaction!.progress, 0.1f, 0.9f);
        Assert.Equal((0, 0), (thing.FinishedCount, refusal.AppliedCount));
        Step(200);
        Assert.Equal((1, 1), (thing.FinishedCount, refusal.AppliedCount));
        Assert.Equal(InteractionState.FINISHED_INTERACTION, thing.Manager.state);
    }

    /// <summary>The frame in which the window opens has its time already, and not every window stops the time.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Nothing_ends_behind_a_window_not_even_in_the_frame_that_opens_it(bool stopsTime)
    {
        var bench = Place(1, -7);
        bench.Use = (factory, self) => factory.CreateFastInteraction(self, self.OnInteractionFinished);
        Step();
        Assert.True(bench.Manager.TryStartInteraction());
        Step(3);
        var window = new SceneObject("Window", transform: new RectTransform());
        if (stopsTime) window.AddComponent<TimeStop>();
        else
        {
            var panel = window.AddComponent<TweenedWindow>();
            Scenes.Find<WindowManager>()!.RegisterWindows([panel]);
            panel.OpenIfClosed();
        }
        for (var i = 0; i < 100; i++) bench.Manager.UpdateState();
        Assert.Equal(0, bench.FinishedCount);
        window.Destroy();
        Step(60);
        Assert.Equal(1, bench.FinishedCount);
    }

    [Fact]
    public void A_walk_breaks_off_work_but_not_a_jump()
    {
        var thing = Place(1, -7);
        Step();
        thing.Manager.TryStartInteraction();
        Step(5);
        m_yard.Hold(Key.S);
        Step(5);
        m_yard.Hold();
        Assert.Equal((1, 0), (thing.InterruptedCount, thing.FinishedCount));
        Assert.Null(thing.Manager.interaction);

        m_yard.Put(0, -7);
        var target = new Vector3(0, 0, -4);
        thing.Use = (factory, self) => factory.CreateSingleMovingInteraction(
            self, new MovingInteractionContext([new(0, 0, -6.5f), target], 0, 0, false), self.OnInteractionFinished);
        Step();
        thing.Manager.TryStartInteraction();
        Step(10);
        m_yard.Hold(Key.S);
        Step(10);
        m_yard.Hold();
        Step(120);
        Assert.Equal((1, 1), (thing.InterruptedCount, thing.FinishedCount));
        Assert.True(Vector3.Distance(target, m_yard.Position) < 0.1f, m_yard.Position.ToString());
        Assert.True(Agent.Enabled);
        Assert.True(m_yard.Player.canMove);
    }

    [Fact]
    public void Leaving_the_place_in_mid_jump_gives_the_player_back()
    {
        var thing = Place(1, -7);
        thing.Use = (factory, self) => factory.CreateSequenceMovingInteraction(
            self, new MovingInteractionContext([m_yard.Position, new(0, 1, -7), new(0, 4, -7), new(0, 5, -6)], 0, 1, false), self.OnInteractionFinished);
        Step();
        thing.Manager.TryStartInteraction();
        Step(20);
        Assert.False(Agent.Enabled);
        thing.Signals.Fire(new BeforeLocationUnload());
        Assert.True(Agent.Enabled);
        Assert.Null(thing.Manager.interaction);
        Assert.Equal(0, thing.FinishedCount);
    }

    /// <summary>
    /// Long actions replace clips of the player's animator. They must give them back even when a trip ends the action.
    /// </summary>
    [Theory]
    [InlineData(InteractionType.CHECK_CORPSE, 30)]
    [InlineData(InteractionType.OPEN_CONTAINER, 30)]
    [InlineData(InteractionType.CHOP_TREE, 60)]
    [InlineData(InteractionType.USE_LADDER, 20)]
    [InlineData(InteractionType.CHECK_CORPSE, 0)]
    public void After_an_action_broken_off_by_a_trip_the_next_one_begins(InteractionType kind, int frames)
    {
        var first = Place(1, -7);
        first.Kind = kind;
        if (kind == InteractionType.USE_LADDER) first.Use = (factory, self) => factory.CreateSequenceMovingInteraction(
            self, new MovingInteractionContext([m_yard.Position, new(0, 1, -7), new(0, 4, -7), new(0, 5, -6)], 0, 1, false), self.OnInteractionFinished);
        Step();
        Assert.True(first.Manager.TryStartInteraction());
        Step(frames);
        first.Signals.Fire(new BeforeLocationUnload());
        first.Object.Destroy();
        m_yard.Put(0, -7);

        var next = Place(1, -7);
        next.Kind = kind == InteractionType.CHECK_CORPSE ? InteractionType.OPEN_DOOR : InteractionType.CHECK_CORPSE;
        Step(60);
        Assert.True(next.Manager.TryStartInteraction());
        Step(240);
        Assert.Equal((0, 1), (first.FinishedCount, next.FinishedCount));
    }

    /// <summary>Whoever is hit at a chest and goes on holding the key begins anew, before he has even got up.</summary>
    [Theory]
    [InlineData(3)]
    [InlineData(8)]
    [InlineData(20)]
    [InlineData(60)]
    public void After_a_blow_at_work_the_next_thing_can_be_used(int framesBetweenBlows)
    {
        var chest = Place(1, -7);
        Step();
        for (var frame = 1; frame <= 3 * framesBetweenBlows; frame++)
        {
            chest.Manager.TryStartInteraction();
            Step();
            if (frame % framesBetweenBlows == 0) Assert.True(chest.Manager.TryToInterrupt());
        }
        chest.IsReady = false;
        var body = Place(1, -7);
        body.Kind = InteractionType.CHECK_CORPSE;
        Step(120);
        Assert.False(m_yard.Player.GetComponentInChildren<BaseAnimationView>()!.isInInteractionState);
        Assert.True(body.Manager.TryStartInteraction());
        Step(240);
        Assert.Equal(1, body.FinishedCount);
    }

    private static UsableThing Place(float x, float z)
    {
        var thing = new SceneObject("Thing");
        thing.Transform.Position = new Vector3(x, 0, z);
        return thing.AddComponent<UsableThing>();
    }

    private void Step(int frames = 1) => m_yard.Run(frames * Yard.Frame);
}
