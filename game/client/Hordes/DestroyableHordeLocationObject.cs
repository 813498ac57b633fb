using AV.Q4.Client.Core.UpgradableEnvironment;

namespace AV.Q4.Client.Core;

/// <summary>After a victory over the horde, a barricade is put back only if the horde has broken it down.</summary>
public sealed class DestroyableHordeLocationObject : HordeLocationObject
{
    private DestroyableObject m_destroyableObject = null!;

    protected override void OnCreated()
    {
        m_destroyableObject = GetComponent<DestroyableObject>()!;
        this.CheckNotNull(m_destroyableObject);
        base.OnCreated();
    }

    protected override void OnHordeDead()
    {
        if (m_destroyableObject.durability < 1) base.OnHordeDead();
    }

    protected override void OnPlayerDead()
    {
        if (m_destroyableObject.durability < 1) base.OnPlayerDead();
    }
}
