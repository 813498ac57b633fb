namespace AV.Q4.Client.Core.Combat.Abilities.View;

/// <summary>Brings an enemy the abilities of a stage, with all that they look and sound like.</summary>
public interface IAbilityResourceChanger
{
    Task SetStage(int stage);
}
