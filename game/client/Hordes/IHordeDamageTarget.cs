namespace AV.Q4.Client.Core.Combat.Horde;

/// <summary>Whatever can be hurt in the fight against a horde. Found on the collider that was hit.</summary>
public interface IHordeDamageTarget
{
    void SetDamage(int damage);
}
