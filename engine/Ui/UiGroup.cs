/*
 * Puts a group's settings on the rectangle of its object: attaching stores the group in the
 * rectangle's Group, detaching clears it, and both mark the rectangle for drawing. Alpha and
 * Interactable act only on a real change, Alpha by marking the drawing, Interactable by refreshing
 * the controls below.
 */
namespace Quarry.Engine.Ui;

/// <summary>Fades, blocks or lets through everything below it together.</summary>
public sealed class UiGroup : UiComponent
{
    private float m_alpha = 1;
    private bool m_interactable = true;

    [Authored]
    public float Alpha
    {
        get => m_alpha;
        set
        {
            // NaN and infinity become 1. NaN would pass through Clamp and, as it never equals
            // itself, count as a change each time.
            value = float.IsFinite(value) ? Math.Clamp(value, 0, 1) : 1;
            if (m_alpha == value) return;
            m_alpha = value;
            if (Object != null && Transform is RectTransform rect) rect.MarkDrawing();
        }
    }

    [Authored(Meaning = "Off: buttons and fields below are disabled")]
    public bool Interactable
    {
        get => m_interactable;
        set
        {
            if (m_interactable == value) return;
            m_interactable = value;
            // Without an object there are no controls to refresh, so only the value is kept.
            if (Object == null) return;
            foreach (var control in Object.GetComponentsInChildren<Control>()) control.RefreshState();
        }
    }

    [Authored(Meaning = "Off: pointers go through everything below")]
    public bool TakesHits { get; set; } = true;

    /// <summary>Off: keys already mean what lies below, while pointers still end here.</summary>
    public bool TakesKeys { get; set; } = true;

    [Authored(Meaning = "What groups above say doesn't count here")]
    public bool IgnoresParents { get; set; }

    protected internal override void OnAttached()
    {
        if (!HasRect(out var rect)) return;
        rect.Group = this;
        rect.MarkDrawing();
    }

    protected internal override void OnDetached()
    {
        if (Transform is not RectTransform rect) return;
        rect.Group = null;
        rect.MarkDrawing();
    }
}
