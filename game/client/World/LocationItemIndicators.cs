/*
 * Highlights the nearest things that can still be interacted with. Each LocationItemIndicator
 * describes one of them and enters the registry while it is enabled; the controller is that
 * registry. At intervals Choose picks the nearest into m_nearestIndicators, which two consumers
 * share: PlaceSpheres sets a sphere around each in every frame, and Draw adds their renderers to
 * the draw list once more.
 */
using System.Numerics;
using AV.Q4.Client.Core.InteractiveObjects;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client.Core.Quest;

/// <summary>A sphere of light around something that lies about.</summary>
public interface ILocationItemIndicator
{
    float radius { get; }

    Vector3 pos { get; }

    IInteractiveObject? interactiveObject { get; }

    IReadOnlyList<Renderer> renderers { get; }
}

public interface ILocationItemIndicatorRegistry
{
    /// <summary>
    /// Adds without looking for duplicates, so each call must be matched by one
    /// UnregisterIndicator.
    /// </summary>
    void RegisterIndicator(ILocationItemIndicator indicator);

    void UnregisterIndicator(ILocationItemIndicator indicator);
}

public sealed class LocationItemIndicator : KeelBehaviour, ILocationItemIndicator
{
    [Authored] private Vector3 m_offset;
    [Authored] private float m_radius = 2;
    [Authored(Meaning = "Drawn again, highlighted; left out: everything below")] private List<Renderer> m_meshRenderers = [];

    private BaseInteractiveObject? m_interactiveObject;

    public float radius => m_radius;

    /// <summary>
    /// Read anew on each call, so the sphere follows a moving object. If the object is gone, the
    /// offset alone is the position.
    /// </summary>
    public Vector3 pos => (m_interactiveObject.IsAlive() ? m_interactiveObject.pos : Vector3.Zero) + m_offset;

    public IInteractiveObject? interactiveObject => m_interactiveObject;

    public IReadOnlyList<Renderer> renderers => m_meshRenderers;

    [Dependency] private ILocationItemIndicatorRegistry registry { get; set; } = null!;

    protected override void OnCreated()
    {
        // Searches inactive children as well, since the interactive object may be switched off at
        // this moment.
        m_interactiveObject = GetComponentInChildren<BaseInteractiveObject>(includeInactive: true);
        this.CheckNotNull(m_interactiveObject);
        // An empty list means that nothing was chosen by hand, and everything below is
        // highlighted.
        if (m_meshRenderers.Count == 0) Object.GetComponentsInChildren(m_meshRenderers, includeInactive: true);
    }

    protected override void OnEnable() => registry.RegisterIndicator(this);

    protected override void OnDisable() => registry.UnregisterIndicator(this);
}

/// <summary>Shows the nearest few of what can still be picked up.</summary>
public sealed class LocationItemIndicatorController : KeelBehaviour, ILocationItemIndicatorRegistry
{
    [Authored] private int m_maxIndicatorsCount = 3;
    [Authored] private float m_updateEvery = 0.5f;
    [Authored(Meaning = "For the item itself")] private Material? m_itemMaterial;
    [Authored(Meaning = "A template with a sphere of radius 1, copied for every sign")] private SceneObject? m_sphere;

    private readonly List<ILocationItemIndicator> m_allIndicators = [];
    /// <summary>
    /// Never longer than m_maxIndicatorsCount, and nearest first as of the last choice. Its index
    /// also picks the sphere.
    /// </summary>
    private readonly List<ILocationItemIndicator> m_nearestIndicators = [];
    /// <summary>
    /// A pool that grows to the largest number needed so far; spheres left over are switched off
    /// and used again.
    /// </summary>
    private readonly List<SceneObject> m_spheres = [];
    private float m_updateTimer;

    public IReadOnlyList<ILocationItemIndicator> nearestIndicators => m_nearestIndicators;

    [Dependency] private IPlayerView playerView { get; set; } = null!;
    [Dependency] private IInteractionManager interactionManager { get; set; } = null!;

    public void RegisterIndicator(ILocationItemIndicator indicator) => m_allIndicators.Add(indicator);

    public void UnregisterIndicator(ILocationItemIndicator indicator)
    {
        m_allIndicators.Remove(indicator);
        // Takes effect at once for both spheres and drawing, rather than at the next choice.
        m_nearestIndicators.Remove(indicator);
    }

    /// <summary>
    /// The pass must be removed with the same method when the controller is disabled, or Draw would
    /// go on being called.
    /// </summary>
    protected override void OnEnable() => Graphics.AddPass(Draw);

    protected override void OnDisable() => Graphics.RemovePass(Draw);

    protected override void OnUpdate()
    {
        m_updateTimer -= Time.Delta;
        if (m_updateTimer <= 0)
        {
            // Set afresh rather than added to, so a long frame leads to one choice and not to
            // several in a row.
            m_updateTimer = m_updateEvery;
            Choose();
        }
        // Runs in every frame, though the choice doesn't, so that spheres keep up with moving
        // items.
        PlaceSpheres();
    }

    private void Choose()
    {
        // With a limit of 3 and candidates at distances 5, 1, 9 and 2, those at 1, 2 and 5 remain.
        // Candidates whose target has left the interaction manager are dropped before the limit
        // counts.
        m_nearestIndicators.Clear();
        m_nearestIndicators.AddRange(m_allIndicators
            .Where(i => i.IsAlive() && i.interactiveObject is { } target && interactionManager.HasInteractiveObject(target))
            .OrderBy(i => Vector3.DistanceSquared(i.pos, playerView.pos))
            .Take(m_maxIndicatorsCount));
    }

    private void PlaceSpheres()
    {
        // Without a template no spheres are made, while Draw still highlights the items.
        if (m_sphere == null) return;
        // They stand in the place, and go with it.
        m_spheres.RemoveAll(s => !s.IsAlive());
        while (m_spheres.Count < m_nearestIndicators.Count) m_spheres.Add(m_sphere.Clone());
        for (var i = 0; i < m_spheres.Count; i++)
        {
            // With 3 spheres and 2 indicators, the spheres 0 and 1 are shown and 2 is hidden.
            m_spheres[i].SetActive(i < m_nearestIndicators.Count);
            if (i >= m_nearestIndicators.Count) continue;
            m_spheres[i].Transform.Position = m_nearestIndicators[i].pos;
            // The template's radius is 1, so the indicator's radius serves directly as scale.
            m_spheres[i].Transform.LocalScale = new Vector3(m_nearestIndicators[i].radius);
        }
    }

    private void Draw(DrawList list)
    {
        if (m_itemMaterial == null) return;
        foreach (var indicator in m_nearestIndicators)
        {
            for (var i = 0; i < indicator.renderers.Count; i++) list.AddAgain(indicator.renderers[i], m_itemMaterial);
        }
    }
}
