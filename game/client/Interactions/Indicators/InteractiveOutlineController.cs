/*
 * Keeps the registered views and draws some of them a second time with an outline material. At
 * intervals Refresh sorts them into the one whose object is selected and those that are merely
 * near, and the draw pass uses this result in the frames between. The pass is hooked in only while
 * the component is enabled.
 */
using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client.Core.InteractiveObjects;

/// <summary>Outlines what can be used nearby, and differently what would be used now.</summary>
public sealed class InteractiveOutlineController : KeelBehaviour, IInteractiveOutlineRegistry, IInteractiveOutlineProvider
{
    [Authored] private float m_updateEvery = 0.5f;
    [Authored] private Material? m_nearMaterial;
    [Authored] private Material? m_activeMaterial;

    private readonly List<IInteractiveObjectView> m_allObjectViews = [];
    private readonly List<IInteractiveObjectView> m_nearestObjectViews = [];
    private IInteractiveObjectView? m_currentObject;
    private float m_updateTimer;

    [Dependency] private INearestInteractiveObjectProvider nearestInteractiveObjectProvider { get; set; } = null!;
    [Dependency] private IInteractionManager interactionManager { get; set; } = null!;
    [Dependency] private IPlayerView playerView { get; set; } = null!;

    /// <summary>
    /// The view may have been destroyed since the last Refresh, so it is checked again at each
    /// request.
    /// </summary>
    public IInteractiveObjectView? GetCurrentObject() => m_currentObject.IsAlive() ? m_currentObject : null;

    public IEnumerable<IInteractiveObjectView> GetNearestObjects() => m_nearestObjectViews;

    public void RegisterInteractiveObjectView(IInteractiveObjectView view) => m_allObjectViews.Add(view);

    public void UnregisterInteractiveObjectView(IInteractiveObjectView view)
    {
        m_allObjectViews.Remove(view);
        // Taken out at once, as Draw would otherwise go on using it until the next Refresh.
        m_nearestObjectViews.Remove(view);
    }

    protected override void OnEnable() => Graphics.AddPass(Draw);

    protected override void OnDisable() => Graphics.RemovePass(Draw);

    protected override void OnUpdate()
    {
        m_updateTimer -= Time.Delta;
        // The timer starts at 0, so the first update refreshes. After that, with 0.5 and frames of
        // 0.2 seconds, it falls to 0.3, 0.1 and -0.1, and the third frame refreshes.
        if (m_updateTimer > 0) return;
        m_updateTimer = m_updateEvery;
        Refresh();
    }

    private void Refresh()
    {
        m_currentObject = null;
        m_nearestObjectViews.Clear();
        foreach (var view in m_allObjectViews)
        {
            if (!view.IsAlive()) continue;
            var target = view.interactiveObject;
            // The selected view is kept out of the near ones and so gets only the active material,
            // whatever its distance.
            if (target == nearestInteractiveObjectProvider.interactiveObject) m_currentObject = view;
            else if (IsNear(view) && interactionManager.HasInteractiveObject(target)) m_nearestObjectViews.Add(view);
        }
    }

    /// <summary>
    /// Both sides are squared: a highlight distance of 3 admits squared distances up to 9.
    /// </summary>
    private bool IsNear(IInteractiveObjectView view) =>
        Vector3.DistanceSquared(view.interactiveObject.pos, playerView.pos) <= view.highlightDistance.Pow2();

    private void Draw(DrawList list)
    {
        foreach (var view in m_nearestObjectViews) Draw(list, view, m_nearMaterial);
        Draw(list, GetCurrentObject(), m_activeMaterial);
    }

    private static void Draw(DrawList list, IInteractiveObjectView? view, Material? material)
    {
        // Covers having no current object as well as a material that was not authored.
        if (!view.IsAlive() || material == null) return;
        foreach (var renderer in view.renderers.Keys)
        {
            // A renderer can be destroyed while its view lives on.
            if (renderer.IsAlive()) list.AddAgain(renderer, material);
        }
    }
}
