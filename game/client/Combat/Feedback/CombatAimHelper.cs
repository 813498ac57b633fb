using AV.Q4.Client.Core.Combat.Weapon.Equipped;
using AV.Q4.Client.Core.Dressing;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client;

/// <summary>Draws where the player's gun points while he aims with the stick.</summary>
public sealed class CombatAimHelper : KeelBehaviour
{
    private PlayerWeaponInstantiator m_weaponInstantiator = null!;
    private PlayerCharacterAI m_playerAI = null!;
    private LineRenderer m_aimLine = null!;
    private Transform? m_origin;

    [Dependency] private PlayerCombatCharacter playerCharacter { get; set; } = null!;
    [Dependency] private CombatJoystick combatJoystickController { get; set; } = null!;

    protected override void OnCreated()
    {
        m_weaponInstantiator = playerCharacter.GetComponentInChildren<PlayerWeaponInstantiator>(includeInactive: true)!;
        m_playerAI = playerCharacter.GetComponentInChildren<PlayerCharacterAI>(includeInactive: true)!;
        m_aimLine = GetComponent<LineRenderer>()!;
        m_aimLine.PointCount = 2;
        m_weaponInstantiator.WeaponLoaded += OnWeaponLoaded;
        TurnOff();
    }

    protected override void OnLateUpdate()
    {
        if (!m_origin.IsAlive())
        {
            TurnOff();
            return;
        }
        m_aimLine.Enabled = combatJoystickController.isMove && m_playerAI.stateMachine?.currentStateType == AIStateType.ATTACK;
        if (!m_aimLine.Enabled) return;
        m_aimLine.SetPoint(0, m_origin.Position);
        m_aimLine.SetPoint(1, m_origin.Position + m_origin.Forward * playerCharacter.attributes.attackDistance);
    }

    protected override void OnDestroy()
    {
        if (m_weaponInstantiator != null) m_weaponInstantiator.WeaponLoaded -= OnWeaponLoaded;
    }

    private void OnWeaponLoaded(SceneObject weapon)
    {
        m_origin = weapon.GetComponentInChildren<CharacterWeapon>(includeInactive: true)?.aimHelperOrigin;
        if (m_origin == null) TurnOff();
        else Enabled = true;
    }

    private void TurnOff() => m_aimLine.Enabled = Enabled = false;
}
