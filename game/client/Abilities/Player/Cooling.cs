using AV.Q4.Client.Core.Combat.Weapon;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.Abilities;

/// <summary>Takes the heat out of the mounted weapon. Can't be used at the very beginning.</summary>
public sealed class Cooling : Ability<CoolingAbilityMeta>
{
    private float m_cooldown;
    private float m_abilityTimer;
    private OverheatController? m_overheatController;

    protected override float cooldown => m_cooldown;

    [Dependency] private IStaticWeaponProvider staticWeaponProvider { get; set; } = null!;

    public override void Start()
    {
        Use();
        m_cooldown = config.cooldown;
        state = IAbility.State.STARTED;
        m_abilityTimer = meta.coolingDuration;
        m_overheatController = staticWeaponProvider.staticWeapon?.overheatController;
    }

    public override void Update()
    {
        if (state != IAbility.State.STARTED) return;
        m_overheatController?.ApplyAbilityModificator(meta.coolingValue);
        m_abilityTimer = MathF.Max(0, m_abilityTimer - Time.Delta);
        if (Scalars.Approximately(m_abilityTimer, 0)) state = IAbility.State.ANIMATED;
    }

    public override void Finish()
    {
        m_overheatController = null;
        base.Finish();
    }

    protected override void OnInit()
    {
        Use();
        m_cooldown = meta.startCooldown;
    }
}
