namespace Quarry.Engine.Animation;

/// <summary>What an animator can run: a controller of its own, or another one with some clips replaced.</summary>
public abstract class ControllerAsset : DataAsset
{
    internal abstract ControllerGraph Graph { get; }

    /// <summary>The clip now in effect under a slot's name, or null where there is no such slot.</summary>
    public AnimationClip? FindClip(string slot) => Graph.Slots.TryGetValue(slot, out var number) ? ClipAt(number) : null;

    internal abstract AnimationClip ClipAt(int slot);
}

/// <summary>A place for a clip, known by a name that code and other controllers use to fill it.</summary>
public sealed class ClipSlot : IAuthoredRecord
{
    [Authored] public string Name { get; set; } = "";

    [Authored(Meaning = "Left out: an empty clip of one second keeps the place")] public AnimationClip? Clip { get; set; }
}

/// <summary>
/// Another controller with some of its clips replaced. Replacing one takes effect at once, in mid-play, and restarts
/// nothing.
/// </summary>
public sealed class OverrideController : ControllerAsset
{
    [Authored] private ControllerAsset? m_base;
    [Authored] private List<ClipSlot> m_clips = [];

    private AnimationClip?[]? m_replaced;

    public OverrideController() { }

    /// <summary>If the original is an override itself, its replacements are copied.</summary>
    public OverrideController(ControllerAsset original)
    {
        m_base = original is OverrideController { m_base: { } below } ? below : original;
        if (original is OverrideController from) m_replaced = [.. from.Replaced];
    }

    /// <summary>The clip in effect; setting null brings back the one of the controller below.</summary>
    public AnimationClip? this[string slot]
    {
        get => FindClip(slot);
        set
        {
            if (Graph.Slots.TryGetValue(slot, out var number)) Replaced[number] = value;
            else EngineLog.Warning($"The controller \"{m_base?.Address}\" has no clip called \"{slot}\" to replace.");
        }
    }

    internal override ControllerGraph Graph => m_base?.Graph ?? ControllerGraph.Empty;

    private AnimationClip?[] Replaced
    {
        get
        {
            if (m_replaced != null) return m_replaced;
            m_replaced = new AnimationClip?[Graph.Slots.Count];
            foreach (var slot in m_clips) this[slot.Name] = slot.Clip;
            return m_replaced;
        }
    }

    internal override AnimationClip ClipAt(int slot) => Replaced[slot] ?? m_base!.ClipAt(slot);
}
