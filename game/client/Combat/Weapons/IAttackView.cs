using Quarry.Engine;
using Quarry.Engine.Sound;

namespace AV.Q4.Client.Core.Combat.Weapon.Equipped;

/// <summary>The weapon in somebody's hands as it is seen and heard.</summary>
public interface IAttackView
{
    /// <summary>Where shots and blows start.</summary>
    Transform attackOrigin { get; }

    Transform pivot { get; }

    /// <summary>The sound of a hit on a body; none for the usual thud of a fist.</summary>
    SoundRef hitSound => default;

    void PlayAttack();

    void PlayReload();

    void StartShowTrail(TrailType type);

    void StopShowTrail();

    HitData GetHitData(Transform target);
}

/// <summary>Knows which weapon somebody holds.</summary>
public interface IAttackViewProvider
{
    IAttackView? currentView { get; }

    /// <summary>False while a new weapon is on its way into the hand.</summary>
    bool viewReady { get; }
}
