/*
 * Moves a ring to the target that a derived class finds, and tells that class when a target is
 * found or lost. OnLateUpdate compares the target with the last one each frame; on a change Forget
 * drops the old one before OnTargetFound may call Show. Switching off, unloading the location and
 * destruction also go through Forget. The ring works only between LocationInitialized and
 * BeforeLocationUnload.
 */
using System.Numerics;
using AV.Q4.Client.Signals;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client.Core.UI;

/// <summary>
/// A ring on the ground that goes with its target. It never becomes the target's child, since targets vanish with all that
/// hangs on them.
/// </summary>
public abstract class TargetHighlighter<T> : KeelBehaviour, ITargetHighlighter where T : class
{
    [Authored(Meaning = "The ring; looks down")] private Projector? m_highlight;
    [Authored(Meaning = "From the target's place to the ring's")] private Vector3 m_posOffset = new(0, 0.1f, 0);

    private bool m_isLocationInitialized;
    private bool m_isHighlightingEnabled = true;
    /// <summary>
    /// The target that OnTargetFound was last called for, or null; OnTargetLost is still owed to
    /// it.
    /// </summary>
    private T? m_target;

    [Dependency] protected IHighlightColorProvider highlightColorProvider { get; private set; } = null!;
    [Dependency] private ITargetHighlighterMediator targetHighlighterMediator { get; set; } = null!;
    [Dependency] private IWindowManager windowManager { get; set; } = null!;
    [Dependency] private ISignalBus signalBus { get; set; } = null!;

    public void SwitchState(bool isEnabled)
    {
        m_isHighlightingEnabled = isEnabled;
        // Dropping the target hides the ring at once. After switching on again the next frame sees
        // it as new and calls OnTargetFound.
        if (!isEnabled) Forget();
    }

    /// <summary>Whom or what to mark now.</summary>
    protected abstract T? FindTarget();

    /// <summary>Colours the ring for a new target, and shows it if that one may be marked.</summary>
    protected abstract void OnTargetFound(T target);

    /// <summary>
    /// Called once for each target found. The object may be destroyed by then, so an override must
    /// be able to bear that.
    /// </summary>
    protected abstract void OnTargetLost(T target);

    protected abstract Vector3 GetPlace(T target, Vector3 offset);

    protected void Show(Color color)
    {
        m_highlight!.Color = color;
        m_highlight.Object.SetActive(true);
    }

    protected void Hide()
    {
        // On destruction the ring may be gone before this component.
        if (m_highlight.IsAlive()) m_highlight.Object.SetActive(false);
    }

    protected override void OnCreated()
    {
        this.CheckNotNull(m_highlight);
        Hide();
        targetHighlighterMediator.RegisterHighlighter(this);
        signalBus.Subscribe<BeforeLocationUnload>(OnBeforeLocationUnload);
        signalBus.Subscribe<LocationInitialized>(OnLocationInitialized);
    }

    /// <summary>After everybody has moved, or the ring would trail behind.</summary>
    protected override void OnLateUpdate()
    {
        // Under a fullscreen window everything is left as it is: the ring isn't hidden, and the
        // target isn't looked for until the window is gone.
        if (!m_isLocationInitialized || !m_isHighlightingEnabled || windowManager.GetTopmostOpenedFullscreenWindow() != null) return;
        var target = FindTarget();
        // A destroyed object isn't null by itself. Made null here, it counts as a loss below and
        // no place is asked of it.
        if (!target.IsAlive()) target = null;
        if (target != m_target)
        {
            // From A to B the order is hide, OnTargetLost(A), OnTargetFound(B). So the
            // subscriptions to A are gone before those to B are made, and B starts with a hidden
            // ring.
            Forget();
            m_target = target;
            if (target != null) OnTargetFound(target);
        }
        // The ring is moved even while hidden, so that a later Show finds it in the right place.
        if (target != null) m_highlight!.Transform.Position = GetPlace(target, m_posOffset);
    }

    protected override void OnDestroy()
    {
        Forget();
        targetHighlighterMediator.UnregisterHighlighter(this);
        signalBus.Unsubscribe<BeforeLocationUnload>(OnBeforeLocationUnload);
        signalBus.Unsubscribe<LocationInitialized>(OnLocationInitialized);
    }

    private void Forget()
    {
        Hide();
        if (m_target != null) OnTargetLost(m_target);
        m_target = null;
    }

    private void OnBeforeLocationUnload()
    {
        Forget();
        m_isLocationInitialized = false;
    }

    private void OnLocationInitialized(LocationInitialized signal) => m_isLocationInitialized = true;
}
