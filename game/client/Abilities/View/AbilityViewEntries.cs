using AV.Q4.Client.Core.Combat.CombatEvents;
using Quarry.Engine;
using Quarry.Engine.Animation;

namespace AV.Q4.Client.Core.Combat.Abilities.View;

/// <summary>A place in the animator for a clip, and the clip's address, which may be empty.</summary>
public readonly record struct AnimationState(string statePath, string address);

/// <summary>What an ability looks like on the one who uses it. Lies at "AbilityEntries/", the ability's name, ".asset".</summary>
public interface IAbilityViewEntry
{
    string name { get; }

    IReadOnlyCollection<AbilityCustomEvent> events { get; }

    /// <summary>In the order in which the clips are loaded.</summary>
    IReadOnlyList<AnimationState> animationAddresses { get; }
}

public interface IEntryAnimationAddress : IAuthoredRecord
{
    List<AnimationState> CreateStates();
}

/// <summary>Moments of one state of the animator.</summary>
public sealed class AbilityCustomEvent : IAuthoredRecord
{
    [Authored(Meaning = "Layer.Machine.State")] public string animationStatePath { get; private set; } = "";

    [Authored] public List<CustomViewEvent> events { get; private set; } = [];
}

public abstract class BaseAbilityViewEntry<T> : DataAsset, IAbilityViewEntry where T : class, IEntryAnimationAddress, new()
{
    [Authored] private T m_animationAddress = new();
    [Authored] private List<AbilityCustomEvent> m_events = [];

    public string name => Address[(Address.LastIndexOf('/') + 1)..];

    public IReadOnlyCollection<AbilityCustomEvent> events => m_events;

    public IReadOnlyList<AnimationState> animationAddresses => field ??= m_animationAddress.CreateStates();
}

/// <summary>Of abilities with a single animation.</summary>
public sealed class SingleAbilityViewEntry : BaseAbilityViewEntry<SingleAbilityViewEntry.AnimationAddress>
{
    public sealed class AnimationAddress : IEntryAnimationAddress
    {
        [Authored] private string m_ability = "";

        public List<AnimationState> CreateStates() => [new("Ability", m_ability)];
    }
}

/// <summary>Of abilities that are prepared first.</summary>
public sealed class SequenceAbilityViewEntry : BaseAbilityViewEntry<SequenceAbilityViewEntry.AnimationAddresses>
{
    public sealed class AnimationAddresses : IEntryAnimationAddress
    {
        [Authored] private string m_preparing = "";
        [Authored(Meaning = "While it waits to be used")] private string m_preparingIdle = "";
        [Authored] private string m_use = "";
        [Authored] private string m_cancel = "";

        public List<AnimationState> CreateStates() =>
            [new("PreparingAbility", m_preparing), new("PreparingIdle", m_preparingIdle), new("UsePreparing", m_use),
                new("CancelPreparing", m_cancel)];
    }
}

/// <summary>An entry with its clips: one for each of its addresses, none where that is empty or failed.</summary>
public sealed record AbilityData(IAbilityViewEntry viewEntry, IReadOnlyList<AnimationClip?> animationClips);
