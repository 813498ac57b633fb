/*
 * Picks the nearest registered indicators at intervals and highlights them. Indicators add and
 * remove themselves through the registry interface; Choose filters and sorts them into
 * m_nearestIndicators and readies one sphere for each. PlaceSpheres moves the spheres in every
 * frame, and Draw, a graphics pass, draws the items' renderers again. Sphere i belongs to nearest
 * indicator i, so both lists must be read by the same index.
 */
using System.Numerics;
using AV.Q4.Client.Core.InteractiveObjects;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client.Core.Quest;

public interface ILocationItemIndicatorRegistry
{
    void RegisterIndicator(ILocationItemIndicator indicator);

    void UnregisterIndicator(ILocationItemIndicator indicator);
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
    /// In order of distance at the last choice, not of the current frame.
    /// </summary>
    private readonly List<ILocationItemIndicator> m_nearestIndicators = [];
    private readonly List<SceneObject> m_spheres = [];
    /// <summary>
    /// Starts at zero, so the first update chooses at once.
    /// </summary>
    private float m_updateTimer;

    public IReadOnlyList<ILocationItemIndicator> nearestIndicators => m_nearestIndicators;

    [Dependency] private IPlayerView playerView { get; set; } = null!;
    [Dependency] private IInteractionManager interactionManager { get; set; } = null!;

    public void RegisterIndicator(ILocationItemIndicator indicator) => m_allIndicators.Add(indicator);

    public void UnregisterIndicator(ILocationItemIndicator indicator)
    {
        m_allIndicators.Remove(indicator);
        // Removed here as well, or it would still be placed and drawn until the next choice.
        m_nearestIndicators.Remove(indicator);
    }

    protected override void OnEnable() => Graphics.AddPass(Draw);

    protected override void OnDisable() => Graphics.RemovePass(Draw);

    protected override void OnUpdate()
    {
        m_updateTimer -= Time.Delta;
        if (m_updateTimer <= 0)
        {
            m_updateTimer = m_updateEvery;
            Choose();
        }
        PlaceSpheres();
    }

    private void Choose()
    {
        // An indicator qualifies only while it is alive and its target is still known to the
        // interaction manager, so things already taken drop out. Squared distances sort in the
        // same order as real ones and spare the root.
        m_nearestIndicators.Clear();
        m_nearestIndicators.AddRange(m_allIndicators
            .Where(i => i.IsAlive() && i.interactiveObject is { } target && interactionManager.HasInteractiveObject(target))
            .OrderBy(i => Vector3.DistanceSquared(i.pos, playerView.pos))
            .Take(m_maxIndicatorsCount));
        PrepareSpheres();
    }

    private void PrepareSpheres()
    {
        if (m_sphere == null) return;
        // The spheres belong to the scene of a place and are destroyed with it.
        m_spheres.RemoveAll(s => !s.IsAlive());
        while (m_spheres.Count < m_nearestIndicators.Count) m_spheres.Add(m_sphere.Clone());
        // Written anew after each choice, because a sphere may now stand for another indicator
        // with other settings. Surplus spheres are inactive, hence the search among inactive
        // children too.
        for (var i = 0; i < m_nearestIndicators.Count; i++)
        {
            if (m_spheres[i].GetComponentInChildren<Renderer>(includeInactive: true)?.Material is { } material)
            {
                m_nearestIndicators[i].materialSettings.ApplyTo(material);
            }
        }
    }

    private void PlaceSpheres()
    {
        for (var i = 0; i < m_spheres.Count; i++)
        {
            // Dead spheres are only cleared out in Choose, so one may turn up here between two
            // choices.
            if (!m_spheres[i].IsAlive()) continue;
            m_spheres[i].SetActive(i < m_nearestIndicators.Count);
            if (i >= m_nearestIndicators.Count) continue;
            m_spheres[i].Transform.Position = m_nearestIndicators[i].pos;
            // The template has radius 1, so the scale equals the radius: 2 gives a sphere of
            // radius 2.
            m_spheres[i].Transform.LocalScale = new Vector3(m_nearestIndicators[i].radius);
        }
    }

    private void Draw(DrawList list)
    {
        // Without an item material the spheres still show; only the second drawing is dropped.
        if (m_itemMaterial == null) return;
        foreach (var indicator in m_nearestIndicators)
        {
            for (var i = 0; i < indicator.renderers.Count; i++) list.AddAgain(indicator.renderers[i], m_itemMaterial);
        }
    }
}
