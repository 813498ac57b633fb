using AV.Q4.Client.Content;
using AV.Q4.Client.Core.Animation;
using AV.Q4.Client.Core.Combat.CombatEvents;
using Quarry.Engine;

namespace AV.Q4.Client.Core.InteractiveObjects;

/// <summary>How the player moves when he uses one kind of object. What is left out stays as it is.</summary>
public sealed class InteractionResources : DataAsset
{
    [Authored] public string idleAnimationPath { get; private set; } = "";
    [Authored] public string startAnimationPath { get; private set; } = "";
    [Authored] public string loopAnimationPath { get; private set; } = "";
    [Authored] public string endAnimationPath { get; private set; } = "";
    [Authored(Meaning = "Moments of the repeated clip")] public List<CustomViewEvent> events { get; private set; } = [];
}

public interface IInteractionResourceLoader
{
    Task<InteractionResources?> LoadResources(string? address);
}

public sealed class InteractionResourceLoader : IInteractionResourceLoader
{
    [Dependency] private IResourceManager resourceManager { get; set; } = null!;

    public Task<InteractionResources?> LoadResources(string? address) =>
        string.IsNullOrEmpty(address) ? Task.FromResult<InteractionResources?>(null) : resourceManager.Load<InteractionResources>(address);
}

public interface IInteractionResourceChanger
{
    /// <summary>Done when every clip is in its place.</summary>
    Task LoadResources(InteractionResources resources);

    /// <summary>Gives the player his own clips back, as soon as he has stopped moving in the others.</summary>
    void ReleaseResources();
}

public sealed class InteractionResourceChanger : IInteractionResourceChanger, IDisposable
{
    private const string IDLE = "ALS_N_WalkPose_F";
    private const string LOOP_STATE = "Actions Layer.Interaction.InteractionLoop";

    /// <summary>More seconds than any movement takes to end. The next thing he uses waits for these clips, so it must not wait for ever.</summary>
    private const float LONGEST_EXIT = 3;

    private static readonly string[] s_places = ["InteractionEnter", "InteractionLoop", "InteractionExit"];

    private Use? m_current;

    [Dependency] private IPlayerView playerView { get; set; } = null!;
    [Dependency] private IAnimationSwitcher animationSwitcher { get; set; } = null!;

    public async Task LoadResources(InteractionResources resources)
    {
        await Wait.Until(() => m_current == null);
        m_current = new Use(resources);
        var switches = new List<Task> { Switch(IDLE, resources.idleAnimationPath) };
        switches.AddRange(s_places.Zip([resources.startAnimationPath, resources.loopAnimationPath, resources.endAnimationPath], Switch));
        if (resources.events.Count > 0) playerView.customAnimatorEvents.RegisterEvents(LOOP_STATE, resources.events);
        await Task.WhenAll(switches);
    }

    public void ReleaseResources()
    {
        if (m_current != null) Release(m_current).Forget(this);
    }

    public void Dispose()
    {
        if (m_current != null) RestoreIdle(m_current.Resources);
    }

    private async Task Release(Use use)
    {
        var latest = Time.Now + LONGEST_EXIT;
        await Wait.Until(() => !playerView.animationView.isInInteractionState || Time.Now >= latest);
        // While this waited, another interaction may have taken the place of this one and released its clips.
        if (m_current != use) return;
        RestoreIdle(use.Resources);
        foreach (var place in s_places) animationSwitcher.ReleaseClip(playerView.animationView, place);
        if (use.Resources.events.Count > 0) playerView.customAnimatorEvents.UnregisterEvents(use.Resources.events);
        m_current = null;
    }

    private void RestoreIdle(InteractionResources resources)
    {
        if (resources.idleAnimationPath != "") animationSwitcher.RestoreClip(playerView.animationView, IDLE);
    }

    private Task Switch(string place, string address) =>
        address == "" ? Task.CompletedTask : animationSwitcher.SwitchAnimationClip(playerView.animationView, place, address);

    /// <summary>The same resources can be in use again while an earlier release still waits.</summary>
    private sealed record Use(InteractionResources Resources)
    {
        public bool Equals(Use? other) => ReferenceEquals(this, other);

        public override int GetHashCode() => 0;
    }
}
