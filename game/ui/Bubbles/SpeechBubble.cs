using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>One line over somebody's head. It pops open, stays a while and fades.</summary>
[ClassOrder(1000)]
public sealed class SpeechBubble : KeelBehaviour
{
    private const float LONGEST_LINE = 4;
    private const float NEARNESS = 0.3f;

    /// <summary>Room around the text.</summary>
    private static readonly Vector2 m_baseSize = new(0.6f, 0.25f);

    private static readonly ILog m_log = new Log<SpeechBubble>();

    [Authored] private Image? m_bubble;
    [Authored] private Image? m_arrow;
    [Authored] private Label? m_text;

    private Vector3 m_offset;
    private Transform? m_target;
    private Sequence? m_sequence;

    public event Action<SpeechBubble>? Hidden;

    public Rect screenArea
    {
        get
        {
            var balloon = (RectTransform)m_bubble!.Transform;
            var (a, b) = (Find(balloon.Rect.Min), Find(balloon.Rect.Max));
            return new Rect(Vector2.Min(a, b), Vector2.Abs(a - b));

            Vector2 Find(Vector2 corner) => cameraProvider.currentCamera.WorldToScreen(balloon.TransformPoint(new Vector3(corner, 0))).AsVector2();
        }
    }

    [Dependency] private ICameraProvider cameraProvider { get; set; } = null!;

    public void Show(Transform target, Vector3 offset, float seconds, string message)
    {
        (m_target, m_offset) = (target, offset);
        Object.SetActive(true);
        Place();
        var size = Write(message);
        m_log.Debug("Show: " + message);
        m_sequence?.Kill();
        SetAlpha(1);
        var balloon = (RectTransform)m_bubble!.Transform;
        balloon.SizeOffset = new Vector2(size.X, 0);
        m_sequence = new Sequence(this)
            .Then(balloon.SizeTo(size, 0.2f))
            .Pause(0.1f)
            .Then(m_text!.FadeTo(1, 1))
            .Pause(seconds + 0.1f)
            .Then(Tween.Run(this, 1f, 0f, 1, static (bubble, alpha) => bubble.SetAlpha(alpha)));
        m_sequence.InRealTime().OnDone(Hide);
        // Last, since the fade at the end begins with everything in sight.
        m_text!.Color = m_text.Color.WithAlpha(0);
    }

    /// <summary>Ends it at once, too.</summary>
    public void Hide()
    {
        if (m_target == null) return;
        m_sequence?.Kill();
        m_target = null;
        m_log.Debug("Hide");
        Hidden?.Invoke(this);
    }

    protected override void OnLateUpdate() => Place();

    // What has been said can't be said again in another language.
    protected override void OnEnable() => Localization.LanguageChanged += Hide;

    protected override void OnDisable() => Localization.LanguageChanged -= Hide;

    private Vector2 Write(string message)
    {
        m_text!.Text = message;
        var text = (RectTransform)m_text.Transform;
        text.SizeOffset = new Vector2(MathF.Min(m_text.PreferredWidth + 0.01f, LONGEST_LINE), 0.1f);
        text.SizeOffset = new Vector2(text.SizeOffset.X, m_text.PreferredHeight);
        return text.SizeOffset + m_baseSize;
    }

    private void Place()
    {
        if (!m_target.IsAlive()) return;
        var camera = cameraProvider.currentCamera.Transform;
        // Nearer and smaller it looks the same, but no wall and no lorry hides it.
        Transform.Position = Vector3.Lerp(camera.Position, m_target.Position + m_offset, NEARNESS);
        // An upright window shows too little of the world's width for a whole line.
        Transform.LocalScale = new Vector3(NEARNESS * MathF.Min(1, (float)Screen.Width / Screen.Height));
        Transform.Rotation = Rotations.Look(Transform.Position - camera.Position, camera.Up);
    }

    private void SetAlpha(float alpha)
    {
        foreach (var graphic in (Graphic?[])[m_bubble, m_arrow, m_text]) graphic?.Color = graphic.Color.WithAlpha(alpha);
    }
}

public sealed class SpeechBubblePool : UniversalPool<SpeechBubble>;
