/*
 * Holds the authored reach, highlight and conditions of one usable object and fills the gaps from
 * the settings of its kind. Initialize takes the owner and those settings, and has to run before
 * the distances and positions are read. Conditions from the settings are made by name through the
 * resolver and then given their recorded state.
 */
using System.Numerics;
using AV.Q4.Client.Core.InteractiveObjects.Conditions;
using Quarry.Engine;

namespace AV.Q4.Client.Core.InteractiveObjects;

/// <summary>
/// Where and from how far something can be used, and under which conditions.
/// What isn't authored comes from the settings of its kind.
/// </summary>
public sealed class Interactivity : IAuthoredRecord
{
    private static readonly ILog m_log = new Log<Interactivity>();

    [Authored(Meaning = "Left out: as the settings of the kind say")] private float? m_interactionAvailableDistance;
    [Authored(Meaning = "Left out: as the settings of the kind say")] private float? m_interactionStartDistance;
    [Authored] private bool m_isEnabledHighlight = true;
    [Authored(Meaning = "Left out: the object itself")] private Transform? m_highlightParent;
    [Authored] private Vector3? m_highlightOffset;
    [Authored(Meaning = "Where the player turns to and stands near; left out: the object itself")] private Transform? m_interactionTransform;
    [Authored(Meaning = "From the highlighted thing to the sign above it")] private Vector3 m_indicatorOffset;

    private Component m_owner = null!;

    public float interactionAvailableDistance { get; private set; }

    public float interactionStartDistance { get; private set; }

    public bool isEnabledHighlight => m_isEnabledHighlight;

    public Vector3 pos => (m_interactionTransform ?? m_owner.Transform).Position;

    /// <summary>
    /// A parent that has been destroyed counts like one left out, and the owner's own transform is
    /// used.
    /// </summary>
    public Transform highlightParent => m_highlightParent.IsAlive() ? m_highlightParent : m_owner.Transform;

    public Vector3? highlightOffset => m_highlightOffset;

    public Vector3 indicatorOffset => m_indicatorOffset;

    public List<BaseInteractiveObjectCondition> interactionConditions { get; set; } = [];

    public void Initialize(Component owner, InteractionSettings settings, IResolver<BaseInteractiveObjectCondition> conditionResolver)
    {
        m_owner = owner;
        // Only a value left out falls back to the settings. An authored 0 stays 0, even if the
        // settings say 3.
        interactionAvailableDistance = m_interactionAvailableDistance ?? settings.interactionAvailableDistance;
        interactionStartDistance = m_interactionStartDistance ?? settings.interactionStartDistance;
        // A list in the settings replaces the present conditions, even if it is empty; null leaves
        // them as they are. OfType drops the nulls that Create returns for types it can't resolve.
        if (settings.conditions != null)
            interactionConditions = [.. settings.conditions.Select(c => Create(c, conditionResolver)).OfType<BaseInteractiveObjectCondition>()];
    }

    /// <summary>
    /// Returns null after logging when no condition is registered under the type's name, so that
    /// one bad record doesn't stop the others.
    /// </summary>
    private static BaseInteractiveObjectCondition? Create(BaseInteractionCondition record, IResolver<BaseInteractiveObjectCondition> resolver)
    {
        var name = record.type.ToString();
        if (!resolver.CanResolveByName(name))
        {
            m_log.Error($"Settings can't hold a condition of the type {name}");
            return null;
        }
        var condition = resolver.ResolveByName(name);
        // The resolver knows only the kind of condition; the values of this record come in here.
        condition.RestoreState(record);
        return condition;
    }
}
