using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>Lets a line that is too long for its window run through it, again and again. One that fits stands still.</summary>
public sealed class RunningStringComponent : Component
{
    /// <summary>Between the end of the line and its next beginning.</summary>
    private const float GAP = 24;

    [Authored(Meaning = "The window")] private RectTransform m_maskTransform = null!;
    [Authored] private Label m_text = null!;
    [Authored(Meaning = "Units in a second")] private float m_speed = 75;
    [Authored(Meaning = "Seconds before it sets out")] private float m_startDelay = 0.75f;

    private SceneObject? m_copy;
    private Alignment m_resting;
    private string m_running = "";
    private float m_currentDelay;
    private float m_width;

    private bool IsTooLong => m_maskTransform.Width < m_text.PreferredWidth - m_text.Margin.Right;

    private RectTransform TextTransform => (RectTransform)m_text.Transform;

    protected override void OnDisable() => ResetTextObject();

    protected override void OnUpdate()
    {
        // Another text, or the same one in another language, begins anew; so does one whose window has become wide enough or too narrow.
        if (m_text.Text != m_running || m_maskTransform.Width != m_width && IsTooLong != (m_copy != null)) StartRunning();
        m_width = m_maskTransform.Width;
        if (m_copy == null) return;
        if (TextTransform.AnchoredPosition.X < -m_text.PreferredWidth - GAP) TextTransform.AnchoredPosition = Vector2.Zero;
        else if (m_currentDelay > 0) m_currentDelay -= Time.UnscaledDelta;
        else TextTransform.AnchoredPosition -= new Vector2(m_speed * Time.UnscaledDelta, 0);
    }

    private void StartRunning()
    {
        ResetTextObject();
        m_running = m_text.Text;
        if (!IsTooLong) return;
        m_currentDelay = m_startDelay;
        (m_resting, m_text.Align) = (m_text.Align, Alignment.Left);
        // The copy follows right behind, so that the line never ends.
        m_copy = m_text.Object.Clone(TextTransform);
        var copy = (RectTransform)m_copy.Transform;
        copy.Fill();
        copy.AnchoredPosition = new Vector2(m_text.PreferredWidth + GAP, 0);
    }

    private void ResetTextObject()
    {
        m_running = "";
        TextTransform.AnchoredPosition = Vector2.Zero;
        if (m_copy == null) return;
        m_copy.Destroy();
        m_copy = null;
        m_text.Align = m_resting;
    }
}
