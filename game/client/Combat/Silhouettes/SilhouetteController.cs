/*
 * Recolours the silhouettes in the scene by the side of their characters when the location reports
 * that it is initialized. It does so once per signal, so a silhouette shown later keeps its own
 * settings.
 */
using AV.Q4.Client.Signals;
using Quarry.Engine;

namespace AV.Q4.Client.Core;

/// <summary>Friend and foe look different through walls.</summary>
public sealed class SilhouetteController : KeelBehaviour
{
    [Authored] private SilhouetteColor m_enemyColor = new();
    [Authored] private SilhouetteColor m_friendColor = new();
    [Authored] private SilhouetteColor m_neutralColor = new();

    [Dependency] private ISignalBus signalBus { get; set; } = null!;

    protected override void OnStart() => signalBus.Subscribe<LocationInitialized>(OnLocationInitialized);

    protected override void OnDestroy() => signalBus?.Unsubscribe<LocationInitialized>(OnLocationInitialized);

    private void OnLocationInitialized()
    {
        foreach (var character in Scenes.FindAll<BaseCombatCharacter>())
        {
            // Applying a look also shows the silhouette. Those not shown are therefore passed
            // over, or the dead and the traps still lying in wait would be given away.
            if (character.serverId == 0 || character.GetComponentInChildren<BaseSilhouette>() is not { isShown: true } silhouette) continue;
            // A side without a colour throws, and the characters after it keep their old look.
            var look = character.attributes.characterSide switch
            {
                CharacterSide.ENEMY => m_enemyColor,
                CharacterSide.FRIEND => m_friendColor,
                CharacterSide.NEUTRAL => m_neutralColor,
                _ => throw new InvalidOperationException("Color not implemented!"),
            };
            silhouette.ApplyMaterials(silhouette.Object, look.color, look.power, look.fill);
        }
    }
}
