/*
 * Moves and scales the world map by swipe and zoom. OnUpdate applies the input, OnLateUpdate then
 * keeps the land over the window, and the markers are told the scale in each update. The level
 * panel locks the map when it opens; when it closes, the map glides back to the player's own scale
 * and only then takes input again. Position and scale live in the transform, and m_currentScale
 * remembers the scale to return to.
 */
using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI.GlobalMap;

/// <summary>Moves and zooms the map, and holds it still while a place is looked at.</summary>
public sealed class GlobalMap : KeelBehaviour, IMovesIntoView
{
    [Authored(Meaning = "The drawn land")] private RectTransform? m_mapRect;
    [Authored] private GlobalMapController? m_mapController;
    [Authored] private GlobalMapMarkersContainer m_markersContainer = null!;
    [Authored] private MapLevelPanel m_mapLevelPanel = null!;
    [Authored] private float m_zoomRate = 1;
    [Authored] private float m_baseScale = 1.2f;
    [Authored] private float m_minScale = 1;
    [Authored] private float m_maxScale = 2;
    [Authored(Meaning = "Seconds")] private float m_selectionScaleDuration = 0.2f;

    /// <summary>
    /// While set, swipes, zoom and Reveal have no effect.
    /// </summary>
    private bool m_isLocked;
    /// <summary>
    /// The scale the player chose. The transform may differ from it while the map is locked, and
    /// Unlock leads it back here.
    /// </summary>
    private float m_currentScale;

    public MapMarker? selectedMarker => globalMapSelection.marker;

    [Dependency] private IGlobalMapSelection globalMapSelection { get; set; } = null!;

    RectTransform IMovesIntoView.View => (RectTransform)Transform.Parent!;

    private RectTransform m_transform => (RectTransform)Transform;

    /// <summary>The land always fills the window, however wide or high that is.</summary>
    private float smallestScale
    {
        // The larger share wins, so that neither side shows a gap: a window of 1000 by 600 over
        // land of 800 by 600 gives 1.25 and 1, hence at least 1.25.
        get
        {
            if (m_mapRect == null) return m_minScale;
            var share = m_transform.Size / m_mapRect.Size;
            return Math.Max(m_minScale, Math.Max(share.X, share.Y));
        }
    }

    void IMovesIntoView.Reveal(RectTransform inside)
    {
        // Moves only if the centre of the wanted thing is out of view. The distance is measured in
        // world units and must be turned into the map's own: 50 units to the right, with a size of
        // 1000 against a view of 500, shift the map by -100.
        var (view, wanted) = (((IMovesIntoView)this).View.WorldRect, inside.WorldRect);
        if (!m_isLocked && !view.Contains(wanted.Center))
            m_transform.AnchoredPosition += (view.Center - wanted.Center) * m_transform.Size / view.Size;
    }

    protected override void OnCreated()
    {
        this.CheckNotNull(m_mapController);
        // Bound to the object's life and not to OnEnable, so that the panel's closing is heard
        // even while the map is switched off.
        m_mapLevelPanel.WindowOpening += Lock;
        m_mapLevelPanel.WindowClosed += Unlock;
    }

    protected override void OnEnable()
    {
        m_isLocked = false;
        m_currentScale = Math.Max(m_baseScale, smallestScale);
        m_transform.LocalScale = new Vector3(m_currentScale);
        // A point of the map appears at its position times the scale, so the negative of that
        // centres it: home at (100, 50) with scale 1.2 needs (-120, -60).
        if (m_markersContainer.homeMarker is { } home)
            m_transform.AnchoredPosition = -((RectTransform)home.Transform).AnchoredPosition * m_currentScale;
        RefreshMarkers();
    }

    protected override void OnUpdate()
    {
        if (!m_isLocked && m_mapController != null)
        {
            var last = m_transform.LocalScale.X;
            // The upper limit is raised to smallestScale where needed, because Math.Clamp throws
            // if the minimum exceeds the maximum.
            m_currentScale = Math.Clamp(m_currentScale + m_mapController.zoomDelta * Time.UnscaledDelta * m_zoomRate,
                smallestScale, Math.Max(smallestScale, m_maxScale));
            // Growing the offset with the scale keeps the same spot in the middle: an offset of
            // 100 becomes 120 when the scale goes from 1 to 1.2.
            m_transform.AnchoredPosition = (m_transform.AnchoredPosition + m_mapController.swipeDelta) * m_currentScale / last;
            m_transform.LocalScale = new Vector3(m_currentScale);
        }
        // Outside the lock check, because the scale also changes during the glide in Unlock.
        RefreshMarkers();
    }

    protected override void OnLateUpdate()
    {
        if (m_mapRect == null) return;
        // The map can't be dragged beyond the edge of the land.
        var room = Vector2.Max((m_mapRect.Size * m_transform.LocalScale.X - m_transform.Size) / 2, Vector2.Zero);
        // Land 2000 wide at scale 1.2 covers 2400; in a window of 1000 that leaves 700 to either
        // side. Land smaller than the window leaves no room and stays centred.
        m_transform.AnchoredPosition = Vector2.Clamp(m_transform.AnchoredPosition, -room, room);
    }

    protected override void OnDestroy()
    {
        m_mapLevelPanel.WindowOpening -= Lock;
        m_mapLevelPanel.WindowClosed -= Unlock;
    }

    private void Lock() => m_isLocked = true;

    private void Unlock()
    {
        // A map that is switched off doesn't glide; OnEnable will set its place and scale anew.
        if (!IsActiveAndEnabled)
        {
            m_isLocked = false;
            return;
        }
        // The offset is converted to the scale being returned to, so the same spot stays in the
        // middle at the end.
        m_transform.SlideTo(m_transform.AnchoredPosition * m_currentScale / m_transform.LocalScale.X, m_selectionScaleDuration).InRealTime();
        // Unlocked only at the end, or OnUpdate would write the scale against the running glide.
        m_transform.ScaleTo(m_currentScale, m_selectionScaleDuration).InRealTime().OnDone(() => m_isLocked = false);
        selectedMarker?.FollowMapScale();
    }

    private void RefreshMarkers()
    {
        foreach (var marker in m_markersContainer.markers) marker.SetMapScale(m_transform.LocalScale.X);
    }
}
