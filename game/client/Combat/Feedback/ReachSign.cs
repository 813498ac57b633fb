using System.Numerics;
using AV.Q4.Client.Core;
using AV.Q4.Client.Core.Combat;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client;

/// <summary>The answer to a blow or shot that reaches nobody: how far the weapon reaches, and whom it misses.</summary>
public sealed class ReachSign : KeelBehaviour
{
    private const float SHOWN_SECONDS = 0.7f;

    [Authored(Meaning = "Lies around the player; looks down")] private Projector m_ring = null!;

    private Color m_color;
    private double m_since = double.MinValue;
    private bool m_wasPressed;

    [Dependency] private PlayerCombatCharacter player { get; set; } = null!;
    [Dependency] private ICombat combat { get; set; } = null!;
    [Dependency] private ICameraProvider cameraProvider { get; set; } = null!;
    [Dependency] private IDamageCounterManager damageCounterManager { get; set; } = null!;
    [Dependency("JoystickCombat")] private IJoystickController combatJoystickController { get; set; } = null!;

    protected override void OnCreated()
    {
        m_color = m_ring.Color;
        m_ring.Object.SetActive(false);
    }

    protected override void OnLateUpdate()
    {
        var isPressed = ((CombatJoystick)combatJoystickController).isPressed;
        if (isPressed && !m_wasPressed) Answer();
        m_wasPressed = isPressed;
        if (!m_ring.Object.ActiveSelf) return;
        var left = 1 - (float)(Time.Now - m_since) / SHOWN_SECONDS;
        m_ring.Color = m_color.WithAlpha(m_color.A * Math.Max(0, left));
        m_ring.Transform.Position = player.pos + Vector3.UnitY;
        if (left <= 0) m_ring.Object.SetActive(false);
    }

    private void Answer()
    {
        if (!player.isInitialized || player.health.isDead) return;
        var reach = player.attributes.attackDistance;
        var nearest = combat.characters
            .Where(static c => c is { isVisible: true, health.isDead: false, attributes: { characterSide: CharacterSide.ENEMY, isActiveTrap: false } } && c.IsAlive())
            .MinBy(c => Vector3.DistanceSquared(c.pos, player.pos));
        if (nearest != null && (nearest.pos - player.pos).Flat().Length() <= reach) return;
        m_since = Time.Now;
        m_ring.Size = new Vector2(2 * reach);
        m_ring.Object.SetActive(true);
        if (nearest != null && IsSeen(nearest.pos)) damageCounterManager.ShowWord(nearest.pos, LocalizationExtensions.CreateStringUI("too_far").ToString());
    }

    private bool IsSeen(Vector3 place) =>
        cameraProvider.currentCamera.WorldToViewport(place) is { X: > 0 and < 1, Y: > 0 and < 1, Z: > 0 };
}
