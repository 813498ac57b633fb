using AV.Q4.Client.Core.Combat;
using Quarry.Engine;

namespace AV.Q4.Client.Core;

/// <summary>Shows somebody through walls for as long as he lives.</summary>
public sealed class EnemySilhouette : BaseSilhouette
{
    [Authored] private BaseCombatCharacter m_combatCharacter = null!;
    [Authored(Meaning = "Until the place says how his side looks")] private SilhouetteColor m_silhouette = new();

    protected override void OnStart()
    {
        var health = m_combatCharacter.health;
        health.Dead += Remove;
        // Nobody has any health before his place is ready; then the place says how he looks.
        if (!health.isDead) ApplyMaterials(Object, m_silhouette.color, m_silhouette.power, m_silhouette.fill);
    }

    protected override void OnDestroy() => m_combatCharacter?.health.Dead -= Remove;
}
