using System.Numerics;
using AV.Q4.Client.Core.Animation.BakedStateMachine;
using AV.Q4.Client.Core.Animation.Instances;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.Horde;

/// <summary>One of very many. Its health is known here alone: the game state only hears of the end of them all.</summary>
public sealed class HordeCharacter : KeelBehaviour, IHordeDamageTarget
{
    [Authored] private BakedAnimInstance m_animInstance = null!;
    [Authored] private BakedAnimStateMachine m_stateMachine = null!;

    public int health { get; private set; }

    public bool isDead => health < 1;

    public Vector3 pos => Transform.Position;

    public BakedAnimInstance animInstance => m_animInstance;

    [Dependency] private HordeModeManager hordeModeManager { get; set; } = null!;

    public void Init(int health)
    {
        this.health = health;
        m_animInstance.Setup();
    }

    public void SetDamage(int damage)
    {
        // Two shots can meet in the same frame, before the collider is gone.
        if (isDead) return;
        health -= damage;
        if (!isDead) return;
        m_animInstance.isDead = true;
        hordeModeManager.UnregisterDead(this);
        m_stateMachine.SetState(HordeStateType.DEAD);
        m_stateMachine.Enabled = false;
    }

    protected override void OnCreated() => hordeModeManager.RegisterAlive(this);

    protected override void OnDestroy() => hordeModeManager?.Unregister(this);
}
