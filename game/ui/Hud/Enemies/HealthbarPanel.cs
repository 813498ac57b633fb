using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>The bar over one enemy's head.</summary>
// Enemies and camera have moved by then.
[ClassOrder(1000)]
public sealed class HealthbarPanel : KeelBehaviour
{
    private const float FLOOR_HEIGHT = 2;

    [Authored] private SegmentedHealthbar? m_healthbar;
    [Authored] private bool m_followTheTarget = true;

    private IEnemyCombatCharacter? m_currentCharacter;
    private Camera? m_camera;

    [Dependency] private PlayerCombatCharacter player { get; set; } = null!;
    [Dependency] private ISpeechBubbleTracker speechBubbleTracker { get; set; } = null!;

    public void Show(IEnemyCombatCharacter character)
    {
        m_currentCharacter = character;
        Transform.LocalScale = Vector3.One;
        Object.SetActive(true);
        m_healthbar?.AttachToCharacter(character);
        character.health.Dead += OnDead;
    }

    public void Hide()
    {
        ForgetCharacter();
        m_healthbar?.Detach();
        Object.SetActive(false);
    }

    public void AttachCamera(Camera camera) => m_camera = camera;

    protected override void OnLateUpdate()
    {
        if (!m_followTheTarget || m_currentCharacter is not { } character || m_camera == null || !character.IsAlive()) return;
        var place = m_camera.WorldToScreen(character.pos);
        Transform.Position = new Vector3(place.X, place.Y + character.config.healthbarOffset, 0);
        m_healthbar?.Object.SetActive(place.Z > 0 && character.isActive && (IsOnFloor(character) || IsShooting(character))
            && !speechBubbleTracker.IsSpokenAt(((RectTransform)Transform).WorldRect));
    }

    protected override void OnDestroy() => ForgetCharacter();

    private bool IsOnFloor(ICombatCharacter character) => MathF.Abs(character.pos.Y - player.pos.Y) < FLOOR_HEIGHT;

    /// <summary>Whoever stands on another floor is nobody's business, unless he reaches the player from there.</summary>
    private bool IsShooting(ICombatCharacter character) => !character.attributes.isMelee && character.combatTarget == player;

    private void OnDead()
    {
        if (m_followTheTarget) Hide();
        else ForgetCharacter();
    }

    private void ForgetCharacter()
    {
        if (m_currentCharacter.IsAlive()) m_currentCharacter.health.Dead -= OnDead;
        m_currentCharacter = null;
    }
}

public sealed class HealthbarPanelPool : UniversalPool<HealthbarPanel>;
