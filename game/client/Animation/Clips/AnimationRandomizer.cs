using AV.Q4.Client.Signals;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Animation.Views;

/// <summary>Keeps several clips for one place of the animator and puts in one of them by chance.</summary>
[ClassOrder(1)]
public sealed class AnimationRandomizer : KeelBehaviour
{
    private static readonly ILog m_log = new Log<AnimationRandomizer>();

    [Authored] private List<AnimationPackage> m_animations = [];

    private readonly Dictionary<string, AnimationPackage> m_loadedAnimations = [];
    private BaseAnimationView? m_animationView;

    [Dependency] private IAnimationSwitcher animationSwitcher { get; set; } = null!;
    [Dependency] private ISignalBus signalBus { get; set; } = null!;

    /// <summary>False where nothing is known for that place.</summary>
    public async Task<bool> TryLoadRandomAnimation(string key)
    {
        if (m_animations.Find(p => p.AnimationName == key) is not { } package)
        {
            m_log.Error($"Not found animation package with key '{key}'", this);
            return false;
        }
        await Change(package);
        return true;
    }

    /// <summary>Does nothing while the place is being left, which has taken back all clips already.</summary>
    public void UnloadAnimation(string key)
    {
        if (m_loadedAnimations.Remove(key)) animationSwitcher.RestoreClip(m_animationView!, key);
    }

    protected override void OnCreated()
    {
        m_animationView = GetComponent<BaseAnimationView>();
        this.CheckNotNull(m_animationView);
        signalBus.Subscribe<BeforeLocationUnload>(OnBeforeLocationUnload);
        foreach (var package in m_animations)
        {
            if (package.SetOnAwake) Change(package).Forget(this);
        }
    }

    protected override void OnDestroy() => signalBus?.Unsubscribe<BeforeLocationUnload>(OnBeforeLocationUnload);

    private async Task Change(AnimationPackage package)
    {
        if (package.ClipAddresses.Count == 0 || m_animationView == null) return;
        // Noted before it is loaded, so that a clip still loading is released, too, when the player leaves the place.
        m_loadedAnimations[package.AnimationName] = package;
        var address = package.ClipAddresses[Luck.Fate.Next(package.ClipAddresses.Count)];
        await animationSwitcher.SwitchAnimationClip(m_animationView, package.AnimationName, address);
    }

    private void OnBeforeLocationUnload()
    {
        foreach (var name in m_loadedAnimations.Keys) animationSwitcher.RestoreClip(m_animationView!, name);
        m_loadedAnimations.Clear();
    }

    public sealed class AnimationPackage : IAuthoredRecord
    {
        [Authored(Meaning = "Put one in as soon as the character is there")] public bool SetOnAwake { get; set; } = true;

        [Authored(Meaning = "The place in the animator, and the key")] public string AnimationName { get; set; } = "";

        [Authored] public List<string> ClipAddresses { get; set; } = [];
    }
}
