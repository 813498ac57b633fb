using System.Numerics;
using AV.Q4.Client.Core.Animation;
using AV.Q4.Client.Core.Combat.CombatEvents;
using AV.Q4.Client.Core.Animation.Views;
using Quarry.Engine;

namespace AV.Q4.Client.Core;

/// <summary>The player as the rest of the game sees him.</summary>
public interface IPlayerView
{
    event Action? Initialized;

    bool isInitialized { get; }

    Transform playerTransform { get; }

    Vector3 pos { get; }

    BaseAnimationView animationView { get; }

    AnimatorEventsProvider eventsProvider { get; }

    CustomAnimatorEvents customAnimatorEvents { get; }

    /// <summary>Shows or hides the weapon in hand, if there is one.</summary>
    void SetWeaponActive(bool isActive);

    /// <summary>Shows another weapon for the length of an action.</summary>
    Task ShowTemporaryWeapon(WeaponItem weapon);

    void HideTemporaryWeapon();
}
