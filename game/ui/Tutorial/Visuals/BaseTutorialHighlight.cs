using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.Tutorial;

/// <summary>A frame round what matters now. It comes with a swing, breathes, and fades.</summary>
[ClassOrder(1100)]
public abstract class BaseTutorialHighlight : KeelBehaviour
{
    private const float ENTER_SECONDS = 0.35f;
    private const float LOOP_SECONDS = 1.1f;
    private const float EXIT_SECONDS = 0.2f;

    [Authored] private UiGroup m_group = null!;
    [Authored(Meaning = "Breathes")] private Transform m_frame = null!;

    protected Vector3 m_offset { get; private set; }

    private Transform? m_parent;
    private double m_since;

    protected RectTransform rect => (RectTransform)Transform;

    /// <summary>Gets ready without being seen.</summary>
    public void Prepare(Transform parent, Vector3 offset) => (m_parent, m_offset) = (parent, offset);

    public void Show(Transform parent, Vector3 offset)
    {
        Prepare(parent, offset);
        m_since = Time.RealNow;
        Object.SetActive(true);
        Follow();
    }

    public void Hide()
    {
        if (m_parent == null) return;
        m_parent = null;
        m_since = Time.RealNow;
    }

    public Transform? target => m_parent;

    /// <summary>Round something now that the player can see.</summary>
    public bool isVisible { get; private set; }

    /// <summary>Where it would be, and nothing lies over it.</summary>
    protected abstract bool CanSee(Transform target);

    protected abstract void ApplyTransform(Transform target);

    protected override void OnLateUpdate() => Follow();

    private void Follow()
    {
        var elapsed = (float)(Time.RealNow - m_since);
        if (m_parent == null)
        {
            isVisible = false;
            m_group.Alpha = 1 - elapsed / EXIT_SECONDS;
            if (elapsed > EXIT_SECONDS) Object.SetActive(false);
            return;
        }
        if (!m_parent.IsAlive())
        {
            Hide();
            return;
        }
        isVisible = CanSee(m_parent);
        if (!isVisible)
        {
            m_group.Alpha = 0;
            // It comes with its swing again.
            m_since = Time.RealNow;
            return;
        }
        ApplyTransform(m_parent);
        m_group.Alpha = Math.Min(1, elapsed / ENTER_SECONDS);
        var swing = 0.35f * MathF.Max(0, 1 - elapsed / ENTER_SECONDS);
        m_frame.LocalScale = new Vector3(1 + swing + 0.03f * (1 + MathF.Sin(elapsed * 2 * MathF.PI / LOOP_SECONDS)));
    }
}
