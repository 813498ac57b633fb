using System.Numerics;
using AV.Q4.Client.Core.InteractiveObjects;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>
/// One line over somebody's head, or below his feet where it would hide who
/// fights him, or be hidden. It pops open, stays a while and fades. It finds its place after the camera has, and before the signs
/// that keep clear of it.
/// </summary>
[ClassOrder(15)]
public sealed class SpeechBubble : KeelBehaviour
{
    private const float LONGEST_LINE = 4;
    private const float NEARNESS = 0.3f;

    /// <summary>From his feet, where his ammunition is counted, to a line below them.</summary>
    private const float ROOM_BELOW = 0.75f;

    private const float FIGHTER_HEIGHT = 1.9f;

    /// <summary>As a share of his height on the screen.</summary>
    private const float FIGHTER_WIDTH = 0.5f;

    /// <summary>Large enough to be read, small enough to leave the fight in sight.</summary>
    private const float SIZE = 0.85f;

    /// <summary>Room around the text.</summary>
    private static readonly Vector2 m_baseSize = new(0.6f, 0.25f);

    private static readonly ILog m_log = new Log<SpeechBubble>();

    [Authored] private Image? m_bubble;
    [Authored] private Image? m_arrow;
    [Authored(Meaning = "Points up, from below his feet")] private Image? m_arrowUp;
    [Authored] private Label? m_text;

    private Vector3 m_offset;
    private Vector2 m_size;
    private bool m_isBelow;
    private Transform? m_target;
    private Sequence? m_sequence;

    public event Action<SpeechBubble>? Hidden;

    public Rect screenArea
    {
        get
        {
            // As large as it will be: it may be popping open just now.
            var (a, b) = (Find(new Vector3(-m_size.X / 2, 0, 0)), Find(new Vector3(m_size.X / 2, m_size.Y, 0)));
            return new Rect(Vector2.Min(a, b), Vector2.Abs(a - b));

            Vector2 Find(Vector3 corner) => cameraProvider.currentCamera.WorldToScreen(Transform.TransformPoint(corner)).AsVector2();
        }
    }

    [Dependency] private ICombat combat { get; set; } = null!;
    [Dependency] private ICameraProvider cameraProvider { get; set; } = null!;

    public void Show(Transform target, Vector3 offset, float seconds, string message)
    {
        (m_target, m_offset) = (target, offset);
        Object.SetActive(true);
        m_size = Write(message);
        m_isBelow = false;
        Place();
        m_log.Debug("Show: " + message);
        m_sequence?.Kill();
        SetAlpha(1);
        var balloon = (RectTransform)m_bubble!.Transform;
        // It begins as if it had been opening for a moment, so that nobody sees a white line or an empty balloon.
        balloon.SizeOffset = m_size with { Y = m_size.Y * 0.92f };
        m_sequence = new Sequence(this)
            .Then(balloon.SizeTo(m_size, 0.2f))
            .Pause(0.1f)
            .Then(m_text!.FadeTo(1, 1))
            .Pause(seconds + 0.1f)
            .Then(Tween.Run(this, 1f, 0f, 1, static (bubble, alpha) => bubble.SetAlpha(alpha)));
        m_sequence.InRealTime().OnDone(Hide);
        // Last, since the fade at the end begins with everything in sight.
        m_text!.Color = m_text.Color.WithAlpha(0.8f);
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

    // A line that is on screen can't change its language, so it is hidden.
    protected override void OnEnable() => Localization.LanguageChanged += Hide;

    protected override void OnDisable() => Localization.LanguageChanged -= Hide;

    private Vector2 Write(string message)
    {
        m_text!.Text = message;
        var text = (RectTransform)m_text.Transform;
        text.SizeOffset = new Vector2(MathF.Min(m_text.PreferredWidth + 0.01f, LONGEST_LINE), 0.1f);
        var height = m_text.PreferredHeight;
        text.SizeOffset = new Vector2(FindEvenWidth(text, height), height);
        return text.SizeOffset + m_baseSize;
    }

    /// <summary>The narrowest that needs no more lines, so that none of them is a single word.</summary>
    private float FindEvenWidth(RectTransform text, float height)
    {
        const float Step = 0.1f;
        var width = text.SizeOffset.X;
        while (width > Step)
        {
            text.SizeOffset = new Vector2(width - Step, height);
            if (m_text!.PreferredHeight > height + 0.01f) break;
            width -= Step;
        }
        return width;
    }

    private void Place()
    {
        if (!m_target.IsAlive()) return;
        Place(m_isBelow);
        if (IsFree()) return;
        // Surrounded, he speaks where he did.
        Place(!m_isBelow);
        if (!IsFree()) Place(m_isBelow);
        else m_isBelow = !m_isBelow;
    }

    private void Place(bool isBelow)
    {
        var camera = cameraProvider.currentCamera.Transform;
        // An upright window shows too little of the world's width for a whole line.
        var scale = SIZE * MathF.Min(1, (float)Screen.Width / Screen.Height);
        var place = isBelow ? m_target!.Position - camera.Up * (ROOM_BELOW + m_size.Y * scale) : m_target!.Position + m_offset;
        // Nearer and smaller it looks the same, but no wall and no lorry hides it.
        Transform.Position = Vector3.Lerp(camera.Position, place, NEARNESS);
        Transform.LocalScale = new Vector3(NEARNESS * scale);
        Transform.Rotation = Rotations.Look(Transform.Position - camera.Position, camera.Up);
        m_arrow?.Enabled = !isBelow;
        m_arrowUp?.Enabled = isBelow;
    }

    private bool IsFree()
    {
        var (camera, area) = (cameraProvider.currentCamera, screenArea);
        if (HudArea.Covers(area)) return false;
        // Asked in every frame, which a predicate would make allocate.
        for (var i = 0; i < combat.characters.Count; i++)
        {
            if (combat.characters[i] is not IEnemyCombatCharacter { health.isDead: false, combatTarget: not null } fighter) continue;
            var (feet, head) = (camera.WorldToScreen(fighter.pos), camera.WorldToScreen(fighter.pos + Vector3.UnitY * FIGHTER_HEIGHT));
            var height = head.Y - feet.Y;
            if (feet.Z > 0 && area.Overlaps(new Rect(feet.X - height * FIGHTER_WIDTH / 2, feet.Y, height * FIGHTER_WIDTH, height))) return false;
        }
        return true;
    }

    private void SetAlpha(float alpha)
    {
        foreach (var graphic in (Graphic?[])[m_bubble, m_arrow, m_arrowUp, m_text]) graphic?.Color = graphic.Color.WithAlpha(alpha);
    }
}

public sealed class SpeechBubblePool : UniversalPool<SpeechBubble>;
