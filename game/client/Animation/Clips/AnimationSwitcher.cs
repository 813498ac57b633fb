using AV.Q4.Client.Content;
using AV.Q4.Client.Core.Animation.Views;
using AV.Q4.Client.Signals;
using Quarry.Engine;
using Quarry.Engine.Animation;

namespace AV.Q4.Client.Core.Animation;

public sealed class AnimationSwitcher : IAnimationSwitcher, IInitializable, IDisposable
{
    private static readonly ILog m_log = new Log<AnimationSwitcher>();

    private readonly Dictionary<(BaseAnimationView View, string Name), Place> m_places = [];

    [Dependency] private IResourceManager resourceManager { get; set; } = null!;
    [Dependency] private ISignalBus signalBus { get; set; } = null!;

    // Runs late, so that others can still restore their clips when the place begins to unload.
    public void Initialize() => signalBus.Subscribe<LateBeforeLocationUnload>(Forget);

    public void Dispose() => signalBus.Unsubscribe<LateBeforeLocationUnload>(Forget);

    public async Task SwitchAnimationClip(BaseAnimationView view, string animationName, string clipAddress)
    {
        var place = GetPlace(view, animationName);
        var request = ++place.Request;
        var clip = await resourceManager.Load<AnimationClip>(clipAddress);
        // Another switch was asked for, or the character is gone: this clip comes too late.
        if (request != place.Request || !view.IsAlive())
        {
            if (clip != null) resourceManager.Release(clip);
            return;
        }
        Release(place);
        place.Loaded = clip;
        view.animator.OverrideClip(animationName, clip);
    }

    public void ReleaseClip(BaseAnimationView view, string animationName)
    {
        if (!m_places.TryGetValue((view, animationName), out var place)) return;
        place.Request++;
        if (place.Loaded != null && place.IsInUse(view)) view.animator.OverrideClip(animationName, null);
        Release(place);
    }

    public void RestoreClip(BaseAnimationView view, string animationName)
    {
        ReleaseClip(view, animationName);
        if (!m_places.TryGetValue((view, animationName), out var place)) m_log.Error($"No clip to restore as {animationName}", view);
        else if (place.IsInUse(view)) view.animator.OverrideClip(animationName, place.Original);
    }

    private Place GetPlace(BaseAnimationView view, string animationName)
    {
        if (m_places.TryGetValue((view, animationName), out var place) && place.IsInUse(view)) return place;
        // Another weapon has brought another controller, so what was kept of the old one's clips is out of date.
        if (place != null) Release(place);
        var original = view.animator.GetClipOverride(animationName);
        return m_places[(view, animationName)] = new Place(view.animator.Controller, original);
    }

    private void Release(Place place)
    {
        if (place.Loaded != null) resourceManager.Release(place.Loaded);
        place.Loaded = null;
    }

    private void Forget()
    {
        foreach (var (view, name) in m_places.Keys) ReleaseClip(view, name);
        m_places.Clear();
    }

    /// <summary>One named place of one character, and what it held before the first switch.</summary>
    private sealed class Place(ControllerAsset? controller, AnimationClip? original)
    {
        public AnimationClip? Original { get; } = original;

        public AnimationClip? Loaded { get; set; }

        /// <summary>Counts what was asked for, since the latest wish wins over what loads longest.</summary>
        public int Request { get; set; }

        public bool IsInUse(BaseAnimationView view) => view.IsAlive() && view.animator.Controller == controller;
    }
}
