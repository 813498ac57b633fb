/*
 * Turns each performed hit of the player's weapon into a noise as wide as his noiseRange at that
 * moment. It listens from its creation until it is destroyed.
 */
namespace AV.Q4.Client.Core.Combat;

/// <summary>Lets every hit of the player's weapon be heard.</summary>
public sealed class PlayerNoiseController : KeelBehaviour
{
    private PlayerCharacterAttributes m_playerAttributes = null!;

    [Dependency] private IPlayerNoiseGenerator playerNoiseGenerator { get; set; } = null!;
    [Dependency] private PlayerCombatCharacter playerCombatCharacter { get; set; } = null!;

    protected override void OnCreated()
    {
        m_playerAttributes = (PlayerCharacterAttributes)playerCombatCharacter.attributes;
        playerCombatCharacter.attack.ViewDamagePerformed += MakeNoise;
    }

    protected override void OnDestroy()
    {
        // The handler must be taken off again, or the attack would go on calling a destroyed
        // component.
        if (playerCombatCharacter != null) playerCombatCharacter.attack.ViewDamagePerformed -= MakeNoise;
    }

    private void MakeNoise() => playerNoiseGenerator.GenerateNoise(m_playerAttributes.noiseRange);
}
