using Quarry.Engine;
using Quarry.Engine.Sound;

namespace AV.Q4.Client;

public enum ChestViewType
{
    CORPSE,
    BAG,
    CASE,
    MILITARY_BOX,
    HOOD,
}

/// <summary>Which sound belongs to a kind of chest and to a kind of work.</summary>
public interface ISoundEventsProvider
{
    SoundRef? GetChestSoundEvent(ChestViewType type);

    SoundRef? GetSlowInteractionSoundEvent(InteractionType type);
}

public sealed class ChestSoundEventTypePair : IAuthoredRecord
{
    [Authored] public ChestViewType chestViewType;
    [Authored] public SoundRef chestSoundEvent;
}

public sealed class InteractionSoundEventTypePair : IAuthoredRecord
{
    [Authored] public InteractionType interactionType;
    [Authored] public SoundRef interactionSoundEvent;
}

public sealed class SoundEventsProvider : Component, ISoundEventsProvider
{
    private static readonly ILog m_log = new Log<SoundEventsProvider>();

    [Authored] private List<ChestSoundEventTypePair> m_chestSoundEventTypePairs = [];
    [Authored] private List<InteractionSoundEventTypePair> m_interactionSoundEventTypePairs = [];

    private readonly Dictionary<ChestViewType, SoundRef> m_chestSoundEvents = [];
    private readonly Dictionary<InteractionType, SoundRef> m_interactionSoundEvents = [];

    public SoundRef? GetChestSoundEvent(ChestViewType type)
    {
        if (m_chestSoundEvents.TryGetValue(type, out var found)) return found;
        m_log.Error($"Can't find sound event for {type} chest type");
        return null;
    }

    public SoundRef? GetSlowInteractionSoundEvent(InteractionType type)
    {
        if (m_interactionSoundEvents.TryGetValue(type, out var found)) return found;
        m_log.Error($"Can't find sound event for {type} interaction");
        return null;
    }

    protected override void OnWake()
    {
        foreach (var pair in m_chestSoundEventTypePairs) Add(m_chestSoundEvents, pair.chestViewType, pair.chestSoundEvent);
        foreach (var pair in m_interactionSoundEventTypePairs) Add(m_interactionSoundEvents, pair.interactionType, pair.interactionSoundEvent);
    }

    private static void Add<T>(Dictionary<T, SoundRef> map, T type, SoundRef soundEvent) where T : struct, Enum
    {
        if (!map.TryAdd(type, soundEvent)) m_log.Debug($"{type} sound type is already exist in dictionary");
    }
}
