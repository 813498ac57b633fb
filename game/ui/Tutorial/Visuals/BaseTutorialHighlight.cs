/*
 * Places a frame on a target each frame and drives its fade and scale from the time since
 * `m_since`. `Show` stores the target and restarts that clock, `Follow` then runs on each late
 * update, and `Hide` drops the target so that `Follow` fades the frame out and switches the object
 * off. Subclasses decide what to gather from a new target, whether it can be seen and where the
 * frame lies.
 */
using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.Tutorial;

/// <summary>A frame round what matters now. It comes with a swing, breathes, and fades.</summary>
[ClassOrder(1100)]
public abstract class BaseTutorialHighlight : KeelBehaviour
{
    [Authored] private UiGroup m_group = null!;
    [Authored(Meaning = "Breathes")] private Image m_frame = null!;
    [Authored(Meaning = "For lessons that want none of their own; left out: a line")] private Sprite? m_sprite;

    private Transform? m_parent;
    /// <summary>
    /// Real time at which the present phase began, be it entering or fading out; `Follow` measures
    /// both from it.
    /// </summary>
    private double m_since;

    public Transform? target => m_parent;

    /// <summary>Round something now that the player can see.</summary>
    public bool isVisible { get; private set; }

    protected TutorialHighlightSettings m_settings { get; private set; } = TutorialHighlightSettings.Default;

    protected Vector3 m_offset { get; private set; }

    protected RectTransform rect => (RectTransform)Transform;

    /// <summary>Gets ready without being seen.</summary>
    public void Prepare(TutorialHighlightSettings? settings, Transform parent, Vector3 offset)
    {
        // Must compare before the next line overwrites `m_parent`. `Hide` clears that field, so
        // showing the same target after it gathers its parts afresh.
        if (parent != m_parent) OnTargetChanged(parent);
        (m_settings, m_parent, m_offset) = (settings ?? TutorialHighlightSettings.Default, parent, offset);
        m_frame.Sprite = m_settings.sprite ?? m_sprite;
    }

    public void Show(TutorialHighlightSettings? settings, Transform parent, Vector3 offset)
    {
        Prepare(settings, parent, offset);
        m_since = Time.RealNow;
        Object.SetActive(true);
        // Places the frame at once, so it isn't seen at its former place until the next update.
        Follow();
    }

    public void Hide()
    {
        if (m_parent == null) return;
        m_parent = null;
        m_since = Time.RealNow;
    }

    protected abstract void OnTargetChanged(Transform target);

    /// <summary>Whether the target is on the screen and nothing covers it.</summary>
    protected abstract bool CanSee(Transform target);

    protected abstract void ApplyTransform(Transform target);

    protected override void OnLateUpdate() => Follow();

    private void Follow()
    {
        var elapsed = (float)(Time.RealNow - m_since);
        if (m_parent == null)
        {
            isVisible = false;
            m_group.Alpha = 1 - elapsed / m_settings.exitDuration;
            if (elapsed > m_settings.exitDuration) Object.SetActive(false);
            return;
        }
        // A target destroyed while framed is treated like a call to `Hide`, so the fade starts on
        // the next update.
        if (!m_parent.IsAlive())
        {
            Hide();
            return;
        }
        isVisible = CanSee(m_parent);
        if (!isVisible)
        {
            m_group.Alpha = 0;
            // When the frame is shown again, its opening animation plays anew.
            m_since = Time.RealNow;
            return;
        }
        ApplyTransform(m_parent);
        m_group.Alpha = Math.Min(1, elapsed / m_settings.enterDuration);
        // With the default 0.35 s entrance the scale starts at 1 + 0.35 + 0.03 = 1.38; once the
        // swing is over it moves between 1 and 1.06.
        var swing = 0.35f * MathF.Max(0, 1 - elapsed / m_settings.enterDuration);
        m_frame.Transform.LocalScale = new Vector3(1 + swing + 0.03f * (1 + MathF.Sin(elapsed * 2 * MathF.PI / m_settings.idleDuration)));
    }
}
