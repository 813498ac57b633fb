using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>
/// Points to everybody who shoots or throws at the player from the edge of the picture or beyond, until a moment after his last shot. The
/// arrows stay within this object's rectangle.
/// </summary>
// Runs late in the frame, when the camera has moved already.
[ClassOrder(1000)]
public sealed class UnseenShooters : KeelBehaviour
{
    private const float SECONDS = 1.5f;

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
        var area = ((RectTransform)Transform).WorldRect;
        var place = camera.WorldToScreen(shooter + Vector3.UnitY);
        if (place.Z > 0 && area.Contains(new Vector2(place.X, place.Y))) return false;
        // The way there as it looks beside the player, since there is no place on the screen for what lies behind the camera.
        var from = camera.WorldToScreen(player.pos);
        var beside = camera.WorldToScreen(player.pos + player.pos.GetFlatDirectionTo(shooter).Normalized());
        var way = new Vector2(beside.X - from.X, beside.Y - from.Y);
        var length = MathF.Min(GetWayToEdge(from.X, way.X, area.Min.X, area.Max.X), GetWayToEdge(from.Y, way.Y, area.Min.Y, area.Max.Y));
        arrow.Position = new Vector3(from.X + way.X * length, from.Y + way.Y * length, 0);
        arrow.Rotation = Rotations.Euler(0, 0, MathF.Atan2(way.Y, way.X) / Scalars.ToRadians - 90);
        return true;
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
