using AV.Q4.Client.Core.Combat.Horde;
using AV.Q4.Client.Core.UpgradableEnvironment;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Animation.GameplayActions;

/// <summary>Tears down what it sits on, and everything of a horde that stands around it.</summary>
public sealed class SetDamageToHordeInRadiusAction : GameplayAction
{
    [Authored] private float m_radius;
    [Authored] private int m_damage;

    private MutableObjectView? m_mutableView;

    [Dependency] private IServerApi serverApi { get; set; } = null!;

    public override Task Invoke()
    {
        foreach (var hit in Physics.OverlapSphere(Transform.Position, m_radius))
        {
            // Killing the one before may have destroyed this one, too.
            if (hit.IsAlive()) hit.GetComponent<IHordeDamageTarget>()?.SetDamage(m_damage);
        }
        if (m_mutableView?.model is { } model) serverApi.SetStateOnMutableObject(model, true);
        return Task.CompletedTask;
    }

    protected override void OnCreated()
    {
        m_mutableView = GetComponent<MutableObjectView>();
        this.CheckNotNull(m_mutableView);
    }
}
