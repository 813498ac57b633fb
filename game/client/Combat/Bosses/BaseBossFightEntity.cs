using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat;

/// <summary>A thing of a boss fight. A dummy on its object gives it its number and lets it be hit.</summary>
public class BaseBossFightEntity : KeelBehaviour, IBossFightEntity
{
    [Authored(Meaning = "Stands there before anybody raises it")] private bool m_isActiveOnStart = true;

    private DummyCombatCharacter? m_combatCharacter;

    public int serverId { get; private set; }

    public bool isActive => Object.ActiveInHierarchy;

    public Vector3 pos => m_combatCharacter!.pos;

    public Quaternion forward => Rotations.Yaw(m_combatCharacter!.rotY);

    [Dependency] private IBossFightEntitiesProvider entitiesProvider { get; set; } = null!;

    public void SetActive(bool isActive) => Object.SetActive(isActive);

    protected override void OnCreated()
    {
        m_combatCharacter = GetComponentInChildren<DummyCombatCharacter>(includeInactive: true);
        this.CheckNotNull(m_combatCharacter);
        if (m_combatCharacter != null) Begin().Forget(this);
    }

    protected override void OnDestroy() => entitiesProvider?.Unregister(this);

    private async Task Begin()
    {
        await Wait.Until(() => m_combatCharacter!.isInitialized, this);
        SetActive(m_isActiveOnStart);
        serverId = m_combatCharacter!.serverId;
        entitiesProvider.Register(this);
    }
}
