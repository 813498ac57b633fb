/*
 * Ties authored moments of a clip to the animator and reports them when they come. RegisterEvents
 * wraps a CustomViewEvent in a CombatEvent bound to the state that plays the clip; when the
 * animator raises that record, CustomEvent passes on the matching CustomViewEvent with its
 * effects. The pairs stay in one list until UnregisterEvents or destruction removes them.
 */
using AV.Q4.Client.Core.Animation.AnimEvents;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.CombatEvents;

/// <summary>A moment in the animation of a finishing move, an ability or an interaction.</summary>
public sealed class CustomViewEvent : IAuthoredRecord
{
    /// <summary>
    /// Positions counted from 0: with [2, 0], SetFxPackage picks the third package and then the
    /// first. An index beyond the list throws there.
    /// </summary>
    [Authored(Meaning = "What appears then: places in the list of effects of the same file")] private List<int> m_fxPackageIndexes = [];

    [Authored] public CombatEventType combatEventType { get; private set; }

    [Authored] public AnimatorEventType type { get; private set; }

    [Authored(Meaning = "For ON_TIME: 0 at the start of the clip, 1 at its end")] public float normalizedTime { get; private set; }

    public IReadOnlyList<FxPackage> fxPackages { get; private set; } = [];

    /// <summary>Finds its effects in the list of its file.</summary>
    public void SetFxPackage(IReadOnlyList<FxPackage> packages) => fxPackages = [.. m_fxPackageIndexes.Select(i => packages[i])];
}

/// <summary>Watches a character's animation for the moments of whatever it is loaded with just now.</summary>
public sealed class CustomAnimatorEvents : Component
{
    /// <summary>
    /// Pairs the record known to the animator with the authored event it came from, so either can
    /// be found from the other.
    /// </summary>
    private readonly List<(CombatEvent Record, CustomViewEvent Custom)> m_cachedEvents = [];
    private AnimatorEvents? m_events;

    public event Action<CustomViewEvent>? CustomEvent;

    /// <param name="stateFullPath">The state that plays the clip: Layer.Machine.State.</param>
    public void RegisterEvents(string stateFullPath, IEnumerable<CustomViewEvent> events)
    {
        foreach (var custom in events)
        {
            var record = new CombatEvent(stateFullPath, custom.type, custom.normalizedTime, custom.combatEventType);
            m_cachedEvents.Add((record, custom));
            m_events?.Register(record);
            record.Handler += OnCombatEvent;
        }
    }

    public void UnregisterEvents(IReadOnlyCollection<CustomViewEvent>? events)
    {
        if (events is not { Count: > 0 }) return;
        // Loops over a copy, because UnregisterEvent removes from the list, and changing a list
        // while it is enumerated throws.
        foreach (var (record, custom) in m_cachedEvents.ToArray())
        {
            if (events.Contains(custom)) UnregisterEvent(record);
        }
    }

    protected override void OnWake()
    {
        // The animator's events may sit on a child, even an inactive one.
        m_events = GetComponentInChildren<AnimatorEvents>(includeInactive: true);
        this.CheckNotNull(m_events);
    }

    protected override void OnDestroy()
    {
        foreach (var (record, _) in m_cachedEvents.ToArray()) UnregisterEvent(record);
    }

    private void UnregisterEvent(CombatEvent record)
    {
        m_events?.Unregister(record);
        m_cachedEvents.RemoveAll(e => e.Record == record);
        record.Handler -= OnCombatEvent;
    }

    /// <summary>
    /// The record carries just a type, so the authored event is looked up to give listeners its
    /// effects too.
    /// </summary>
    private void OnCombatEvent(CombatEvent record) => CustomEvent?.Invoke(m_cachedEvents.Find(e => e.Record == record).Custom);
}
