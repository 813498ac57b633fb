using AV.Q4.Client.Core;
using AV.Q4.Client.Core.Animation;
using AV.Q4.Client.Core.Animation.Views;
using AV.Q4.Client.Signals;
using KeelDI;
using Quarry.Client.Tests.Player;
using Quarry.Engine;
using Quarry.Engine.Animation;

namespace Quarry.Client.Tests.Animation;

public class AnimationSwitcherTests
{
    private const string Pose = "ALS_N_WalkPose_F";

    private readonly Yard m_yard = new();
    private readonly BaseAnimationView m_view = Scenes.Find<PlayerView>()!.animationView;
    private readonly Services m_services = new SceneObject("Services").AddComponent<Services>();

    private string ClipAt(string name) => m_view.animator.GetClipOverride(name)!.Name;

    private void Switch(string name, string clip)
    {
        var done = m_services.switcher.SwitchAnimationClip(m_view, name, clip);
        m_yard.Run(0.1f);
        Assert.True(done.IsCompletedSuccessfully);
    }

    [Fact]
    public void A_slot_gets_its_own_clip_back()
    {
        Switch(Pose, "Clips/Human/CrouchIdle");
        Switch(Pose, "Clips/Human/FistReady");
        Assert.Equal("FistReady", ClipAt(Pose));
        m_services.switcher.RestoreClip(m_view, Pose);
        Assert.Equal("Idle", ClipAt(Pose));
        Assert.Empty(m_yard.Complaints);
    }

    [Fact]
    public void Another_weapons_clips_are_left_alone()
    {
        m_view.animator.Controller = new OverrideController(Assets.Load<ControllerAsset>("Animators/PlayerClub")!);
        Switch(Pose, "Clips/Human/CrouchIdle");
        var rifle = new OverrideController(Assets.Load<ControllerAsset>("Animators/PlayerRifle")!);
        var own = rifle[Pose]!.Name;
        m_view.animator.Controller = rifle;
        m_services.switcher.RestoreClip(m_view, Pose);
        Assert.Equal(own, ClipAt(Pose));
    }

    [Fact]
    public void The_latest_wish_wins()
    {
        var first = m_services.switcher.SwitchAnimationClip(m_view, "Ability", "Clips/Human/Punch1");
        var second = m_services.switcher.SwitchAnimationClip(m_view, "Ability", "Clips/Human/Punch2");
        m_yard.Run(0.1f);
        Assert.True(first.IsCompletedSuccessfully && second.IsCompletedSuccessfully);
        Assert.Equal("Punch2", ClipAt("Ability"));
        m_services.signals.Fire(new LateBeforeLocationUnload());
        Assert.False(m_view.animator.GetClipOverride("Ability")!.HasData);
    }

    private sealed class Services : KeelBehaviour
    {
        [Dependency] public IAnimationSwitcher switcher { get; private set; } = null!;

        [Dependency] public ISignalSender signals { get; private set; } = null!;
    }
}
