using System.Numerics;
using AV.Q4.Client.Core.InteractiveObjects;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>
/// Points to everybody who shoots or throws at the player while the picture or the display hides him, until a moment after his last shot.
/// The arrows stay within this object's rectangle, and beside the display.
/// </summary>
// Runs late in the frame, when the camera has moved already.
[ClassOrder(1000)]
public sealed class UnseenShooters : KeelBehaviour
{
    private const float SECONDS = 1.5f;

    /// <summary>Of the way to the edge, by which an arrow comes back from under the display.</summary>
    private const float STEP = 0.04f;

    private const float HIP = 0.6f;
    private const float SHOULDERS = 1.5f;

    [Authored(Meaning = "Points up; copied for each shooter")] private SceneObject m_arrow = null!;

    private readonly List<Sign> m_signs = [];

    [Dependency] private ICombat combat { get; set; } = null!;
    [Dependency] private ICameraProvider cameraProvider { get; set; } = null!;
    [Dependency] private PlayerCombatCharacter player { get; set; } = null!;

    protected override void OnCreated() => combat.ShotFired += OnShotFired;

    protected override void OnDestroy() => combat?.ShotFired -= OnShotFired;

    protected override void OnLateUpdate()
    {
        foreach (var sign in m_signs)
        {
            if (sign.Shooter == null) continue;
            sign.SecondsLeft -= Time.Delta;
            if (sign.SecondsLeft <= 0 || !sign.Shooter.IsAlive() || sign.Shooter.health.isDead) sign.Shooter = null;
            var isShown = sign.Shooter != null && TryPointTo(sign.Shooter.pos, sign.Arrow.Transform);
            if (sign.Arrow.ActiveSelf != isShown) sign.Arrow.SetActive(isShown);
        }
    }

    private void OnShotFired(ICombatCharacter shooter, IDamageTarget? target)
    {
        if (target != player) return;
        var sign = m_signs.Find(s => s.Shooter == shooter) ?? m_signs.Find(s => s.Shooter == null);
        if (sign == null) m_signs.Add(sign = new Sign { Arrow = m_arrow.Clone(Transform) });
        (sign.Shooter, sign.SecondsLeft) = (shooter, SECONDS);
    }

    /// <summary>False if he can be seen.</summary>
    private bool TryPointTo(Vector3 shooter, Transform arrow)
    {
        var camera = cameraProvider.currentCamera;
        if (IsSeen(camera, shooter)) return false;
        var area = ((RectTransform)Transform).WorldRect;
        // The way there as it looks beside the player, since there is no place on the screen for what lies behind the camera.
        var from = camera.WorldToScreen(player.pos);
        var beside = camera.WorldToScreen(player.pos + player.pos.GetFlatDirectionTo(shooter).Normalized());
        var way = new Vector2(beside.X - from.X, beside.Y - from.Y);
        var length = MathF.Min(GetWayToEdge(from.X, way.X, area.Min.X, area.Max.X), GetWayToEdge(from.Y, way.Y, area.Min.Y, area.Max.Y));
        var size = ((RectTransform)arrow).WorldRect.Size;
        var (at, back) = (new Vector2(from.X, from.Y) + way * length, way * length * STEP);
        for (var share = 1f; share > 0 && HudArea.Covers(new Rect(at - size / 2, size)); share -= STEP) at -= back;
        arrow.Position = new Vector3(at, 0);
        arrow.Rotation = Rotations.Euler(0, 0, MathF.Atan2(way.Y, way.X) / Scalars.ToRadians - 90);
        return true;
    }

    /// <summary>From his hip to his shoulders: a head above a panel is hard to make out.</summary>
    private static bool IsSeen(Camera camera, Vector3 feet)
    {
        var (low, high) = (camera.WorldToScreen(feet + Vector3.UnitY * HIP), camera.WorldToScreen(feet + Vector3.UnitY * SHOULDERS));
        if (low.Z <= 0 || low.X < 0 || low.X > Screen.Width || low.Y < 0 || high.Y > Screen.Height) return false;
        var size = new Vector2((high.Y - low.Y) / 2, high.Y - low.Y);
        return !HudArea.Covers(new Rect(new Vector2(low.X - size.X / 2, low.Y), size));
    }

    /// <summary>In steps of that size.</summary>
    private static float GetWayToEdge(float from, float step, float low, float high) =>
        step == 0 ? float.MaxValue : ((step > 0 ? high : low) - from) / step;

    private sealed class Sign
    {
        public required SceneObject Arrow { get; init; }

        public ICombatCharacter? Shooter { get; set; }

        public float SecondsLeft { get; set; }
    }
}
