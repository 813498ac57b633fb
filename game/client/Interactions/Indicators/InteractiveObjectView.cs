/*
 * Collects what the outline needs to know of a usable object: the object itself, its renderers and
 * the highlight distance. OnCreated fills in whatever was not authored, and the view is in the
 * outline registry only while it is enabled.
 */
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client.Core.InteractiveObjects;

/// <summary>What of a usable object is outlined, and from how far.</summary>
public sealed class InteractiveObjectView : KeelBehaviour, IInteractiveObjectView
{
    [Authored(Meaning = "Left out: the one on this object")] private BaseInteractiveObject? m_interactiveObject;
    [Authored(Meaning = "Left out: everything below this object")] private List<Renderer> m_meshRenderers = [];
    [Authored(Meaning = "Left out: as the settings of its kind say")] private float? m_nearHighlightDistance;

    private readonly Dictionary<Renderer, int> m_renderers = [];

    public IInteractiveObject interactiveObject { get; private set; } = null!;

    public IReadOnlyDictionary<Renderer, int> renderers => m_renderers;

    public float highlightDistance { get; private set; }

    [Dependency] private IInteractiveOutlineRegistry interactiveOutlineRegistry { get; set; } = null!;
    [Dependency] private IInteractionSettingsProvider interactionSettingsProvider { get; set; } = null!;

    protected override void OnCreated()
    {
        // Doors are usable, too, but no ordinary usable objects.
        interactiveObject = m_interactiveObject ?? GetComponent<IInteractiveObject>()!;
        this.CheckNotNull(interactiveObject);
        // Inactive children are taken along, since this search isn't repeated when they are
        // switched on later. An authored list, even of one renderer, replaces the search.
        if (m_meshRenderers.Count == 0) Object.GetComponentsInChildren(m_meshRenderers, includeInactive: true);
        // Keyed by renderer, so one that is listed twice still counts once.
        foreach (var renderer in m_meshRenderers) m_renderers[renderer] = renderer.SharedMaterials.Count;
        // Only a missing value falls back to the settings; an authored 0 stays 0.
        highlightDistance = m_nearHighlightDistance
            ?? interactionSettingsProvider.GetInteractionSettings(interactiveObject.interactionType).highlightDistance;
    }

    protected override void OnEnable() => interactiveOutlineRegistry.RegisterInteractiveObjectView(this);

    protected override void OnDisable() => interactiveOutlineRegistry.UnregisterInteractiveObjectView(this);
}
