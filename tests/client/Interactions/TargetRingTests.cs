using System.Numerics;
using AV.Q4.Client;
using AV.Q4.Client.Core.Chests;
using AV.Q4.Client.Core.UI;
using AV.Q4.Client.Signals;
using AV.Q4.Server;
using AV.Q4.Server.Core.Containers;
using AV.Q4.Shared.Configs.Locations;
using AV.Q4.Shared.Core.Containers;
using KeelDI;
using Quarry.Client.Tests.Player;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace Quarry.Client.Tests.Interactions;

public class TargetRingTests
{
    private readonly Yard m_yard = new();
    private readonly Access m_access;
    private readonly Projector m_ring;

    public TargetRingTests()
    {
        new SceneObject("Sounds").AddComponent<SoundEventsProvider>();
        m_access = new SceneObject("Access").AddComponent<Access>();
        var rings = Assets.Load<SceneObject>("World/TargetRings")!.Clone();
        m_ring = rings.GetComponentsInChildren<Projector>(includeInactive: true).Single(p => p.Object.Name == "Thing");
        m_yard.Put(0, -7);
    }

    private bool IsShown => m_ring.Object.ActiveInHierarchy;

    [Fact]
    public void The_ring_goes_with_what_can_be_used_and_outlives_it()
    {
        var (near, far) = (Place(1, -7), Place(0, -5.2f));
        m_yard.Run(0.1f);
        Assert.False(IsShown, "no place is ready yet");

        m_access.Signals.Fire(new LocationInitialized(new LocationConfig()));
        m_yard.Run(0.1f);
        AssertRingAt(near);
        near.Transform.Position += new Vector3(0.2f, 0, 0);
        m_yard.Run(0.1f);
        AssertRingAt(near);

        near.Object.Destroy();
        m_yard.Run(0.1f);
        AssertRingAt(far);

        m_access.Mediator.SwitchState(false);
        Assert.False(IsShown);
        m_access.Mediator.SwitchState(true);
        m_yard.Run(0.1f);
        AssertRingAt(far);

        m_access.Signals.Fire(new BeforeLocationUnload());
        m_yard.Run(0.1f);
        Assert.False(IsShown);
    }

    [Fact]
    public void A_chest_that_is_emptied_turns_grey_at_once()
    {
        var container = new LocationContainer(7, 0, ContainerState.CLOSED);
        var state = new LocationState();
        state.SetLocationContainer(container);
        var chest = new SceneObject("Chest");
        chest.Transform.Position = new Vector3(1, 0, -7);
        chest.AddComponent<LocationChestView>().RestoreStateFrom(7, state);
        m_access.Signals.Fire(new LocationInitialized(new LocationConfig()));
        m_yard.Run(0.1f);
        Assert.True(IsShown);
        var full = m_ring.Color;

        container.containerState = ContainerState.OPENED;
        container.NotifyUpdated();
        Assert.NotEqual(full, m_ring.Color);
        Assert.Equal(m_ring.Color.R, m_ring.Color.B);
    }

    private static UsableThing Place(float x, float z)
    {
        var thing = new SceneObject("Thing");
        thing.Transform.Position = new Vector3(x, 0, z);
        return thing.AddComponent<UsableThing>();
    }

    private void AssertRingAt(Component thing)
    {
        Assert.True(IsShown);
        var away = m_ring.Transform.Position - thing.Transform.Position;
        Assert.True(new Vector2(away.X, away.Z).Length() < 0.01f, away.ToString());
    }

    internal sealed class Access : KeelBehaviour
    {
        [Dependency] public ISignalSender Signals { get; set; } = null!;
        [Dependency] public ITargetHighlighterMediator Mediator { get; set; } = null!;
    }
}
