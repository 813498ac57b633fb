using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client;

/// <summary>The answer to an attack that comes to nothing: how far the weapon reaches, and why it misses whoever is in sight.</summary>
public sealed class ReachSign : KeelBehaviour
{
    private const float SHOWN_SECONDS = 0.7f;

    /// <summary>By then a blow or shot has begun, if there is going to be one.</summary>
    private const float PATIENCE = 0.3f;

    /// <summary>Seconds for which a word stays.</summary>
    private const float WORD_SECONDS = 1.2f;

    [Authored(Meaning = "Lies around the player; looks down")] private Projector m_ring = null!;

    private Color m_color;
    private double m_since = double.MinValue;
    private double m_answersAt = double.MaxValue;
    private bool m_wasPressed;

    [Dependency] private PlayerCombatCharacter player { get; set; } = null!;
    [Dependency] private PlayerOrders orders { get; set; } = null!;
    [Dependency] private ICombat combat { get; set; } = null!;
    [Dependency] private ICameraProvider cameraProvider { get; set; } = null!;
    [Dependency] private IDamageCounterManager damageCounterManager { get; set; } = null!;
    [Dependency] private CombatJoystick combatJoystickController { get; set; } = null!;

    protected override void OnCreated()
    {
        m_color = m_ring.Color;
        m_ring.Object.SetActive(false);
    }

    protected override void OnLateUpdate()
    {
        var isPressed = combatJoystickController.isPressed;
        if (isPressed && !m_wasPressed) m_answersAt = Time.Now + PATIENCE;
        // Whoever goes on holding the button after his enemy has fallen wants to know why he doesn't strike the next one.
        else if (isPressed && m_answersAt == double.MaxValue) m_answersAt = Time.Now + WORD_SECONDS;
        m_wasPressed = isPressed;
        if (orders.deed != PlayerDeed.NOTHING) m_answersAt = double.MaxValue;
        if (Time.Now >= m_answersAt) Answer();
        if (!m_ring.Object.ActiveSelf) return;
        var left = 1 - (float)(Time.Now - m_since) / SHOWN_SECONDS;
        m_ring.Color = m_color.WithAlpha(m_color.A * Math.Max(0, left));
        m_ring.Transform.Position = player.pos + Vector3.UnitY;
        if (left <= 0) m_ring.Object.SetActive(false);
    }

    private void Answer()
    {
        m_answersAt = double.MaxValue;
        if (!player.isInitialized || player.health.isDead) return;
        var reach = player.attributes.attackDistance;
        (m_since, m_ring.Size) = (Time.Now, new Vector2(2 * reach));
        m_ring.Object.SetActive(true);
        var nearest = combat.characters
            .Where(c => c.IsAlive() && c.isVisible && c.IsFightingEnemy() && IsSeen(c.pos) && (!combatJoystickController.isMove || IsAimedAt(c)))
            .MinBy(c => Vector3.DistanceSquared(c.pos, player.pos));
        var why = nearest == null ? "nobody_near"
            : player.pos.GetFlatDirectionTo(nearest.pos).Length() > reach ? "too_far"
            : Sight.HasObstaclesBetween(player, nearest, Sight.AnyLayer) ? "in_the_way"
            : !Sight.IsValidTargetByPath(player, nearest) ? "not_from_here"
            : null;
        if (why == null) return;
        damageCounterManager.ShowWord(player.pos, LocalizationExtensions.CreateStringUI(why).ToString());
    }

    private bool IsAimedAt(ICombatCharacter enemy) =>
        player.IsRotatedToTarget(enemy, player.WidenAim(enemy, player.attributes.attackTargetingAngle / 2));

    private bool IsSeen(Vector3 place) =>
        cameraProvider.currentCamera.WorldToViewport(place) is { X: > 0 and < 1, Y: > 0 and < 1, Z: > 0 };
}
