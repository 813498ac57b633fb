using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace AV.Q4.Client;

/// <summary>
/// A number that pops out of whoever was hit, rises (or sinks, if it was the player) and
/// fades. Those near the edge are pulled towards the middle of the screen.
/// </summary>
// Runs late in the frame, when the camera has moved already.
[ClassOrder(1000)]
public sealed class DamageCounter : KeelBehaviour
{
    private const float NEARNESS = 0.35f;
    private const float WORD_HEIGHT = 0.9f;
    private const float MIDDLE_RADIUS_SQUARED = 0.04f;
    private const float PULL = 0.35f;

    /// <summary>Numbers that come one upon the other start beside each other, in turn.</summary>
    private static readonly float[] s_sides = [-0.35f, 0, 0.35f];

    private static int s_shown;

    [Authored] private Label m_textCounter = null!;
    [Authored(Meaning = "Holds that")] private Transform m_sheet = null!;
    [Authored] private Color m_healColor = Theme.Good;
    [Authored] private Color m_sufferedColor = Color.Parse("#FF7A66");
    [Authored(Meaning = "Size at which it pops in")] private float m_baseScale = 1.5f;
    [Authored(Meaning = "The same for criticals, heals and hordes")] private float m_critScale = 3;
    [Authored] private float m_scaleInDuration = 0.1f;
    [Authored] private float m_scaleOutDuration = 0.1f;
    [Authored(Meaning = "Height above the hit")] private float m_upOffset = 1.3f;
    [Authored] private float m_fadeInDuration = 0.15f;
    [Authored] private float m_fadeOutDuration = 0.4f;
    [Authored(Meaning = "How far it rises at first")] private float m_moveDistance = 0.6f;
    [Authored] private float m_moveDuration = 0.4f;
    [Authored(Meaning = "How far it has risen in the end")] private float m_fadeMoveDistance = 0.8f;
    [Authored] private float m_fadeMoveDuration = 0.4f;

    private IUniversalPool<DamageCounter>? m_pool;
    private Tween? m_motion;

    /// <summary>Null unless it is a word that can still be read.</summary>
    public string? word { get; private set; }

    [Dependency] private ICameraProvider cameraProvider { get; set; } = null!;

    public void SetPool(IUniversalPool<DamageCounter> pool) => m_pool = pool;

    public void SetText(string text) => m_textCounter.Text = text;

    /// <param name="damage">Negative for a heal.</param>
    /// <param name="isSuffered">By the player himself.</param>
    public void Show(Vector3 hitPosition, int damage, bool isCritical, bool isSuffered)
    {
        Place(hitPosition, s_sides[s_shown++ % s_sides.Length]);
        SetText(damage < 0 ? "+" + -damage : damage.ToString());
        var color = damage < 0 ? m_healColor : isSuffered ? m_sufferedColor : m_textCounter.Color;
        Animate(color, isCritical ? m_critScale : m_baseScale, isSuffered ? 0.8f : 1, isSuffered ? -Vector3.UnitY : Vector3.UnitY);
    }

    /// <param name="place">At somebody's feet; the word comes over his head.</param>
    public void ShowWord(Vector3 place, string word)
    {
        Place(place + WORD_HEIGHT * Vector3.UnitY, 0);
        SetText(this.word = word);
        Animate(m_textCounter.Color, m_baseScale, 0.75f, Vector3.UnitY);
    }

    public void Hide() => m_motion?.Complete();

    protected override void OnLateUpdate() => FaceCamera();

    private void Place(Vector3 hitPosition, float side)
    {
        Object.SetActive(true);
        Transform.Position = GetInitialPosition(hitPosition) + cameraProvider.currentCamera.Transform.Right * side;
        FaceCamera();
    }

    private void FaceCamera()
    {
        var camera = cameraProvider.currentCamera.Transform;
        Transform.Rotation = Rotations.Look(Transform.Position - camera.Position, camera.Up);
        // Nearer and smaller it looks the same, but no roof and no head hides it.
        m_sheet.Position = Vector3.Lerp(camera.Position, Transform.Position, NEARNESS);
        m_sheet.LocalScale = new Vector3(NEARNESS);
    }

    private Vector3 GetInitialPosition(Vector3 hitPosition)
    {
        var camera = cameraProvider.currentCamera;
        var place = hitPosition + Vector3.UnitY * m_upOffset;
        var seen = camera.WorldToViewport(place);
        if (seen.Z <= 0) return camera.ViewportToWorld(new Vector2(0.5f), 1);
        var fromMiddle = new Vector2(seen.X - 0.5f, seen.Y - 0.5f);
        return fromMiddle.LengthSquared() <= MIDDLE_RADIUS_SQUARED
            ? place
            : camera.ViewportToWorld(new Vector2(0.5f) + fromMiddle * (1 - PULL), seen.Z);
    }

    private void Animate(Color color, float scale, float restScale, Vector3 way)
    {
        var normalColor = m_textCounter.Color;
        m_textCounter.Color = color.WithAlpha(0.5f);
        var start = Transform.Position;
        m_motion = new Sequence(this)
            .Then(m_textCounter.FadeTo(1, m_fadeInDuration))
            .Together(Transform.MoveTo(start + way * m_moveDistance, m_moveDuration).With(Ease.Out))
            .Together(Transform.ScaleTo(scale * restScale, m_scaleInDuration))
            .Then(Transform.ScaleTo(restScale, m_scaleOutDuration))
            .Together(Transform.MoveTo(start + way * m_fadeMoveDistance, m_fadeMoveDuration))
            .Then(m_textCounter.FadeTo(0, m_fadeOutDuration))
            .OnDone(() =>
            {
                m_textCounter.Color = normalColor;
                word = null;
                m_pool?.Release(this);
            });
    }
}
