using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.Abilities.Entities;

/// <summary>Leaves something else where it was.</summary>
public sealed class SwitcherExplosionAbilityView : BaseExplosionAbilityView
{
    [Authored(Meaning = "Appear with the explosion")] private List<SceneObject> m_visibleObjects = [];
    [Authored(Meaning = "Vanish with it")] private List<SceneObject> m_hiddenObjects = [];

    public override void ShowExplosion()
    {
        foreach (var shown in m_visibleObjects) shown.SetActive(true);
        foreach (var hidden in m_hiddenObjects) hidden.SetActive(false);
        base.ShowExplosion();
    }
}
