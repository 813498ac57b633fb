using System.Numerics;
using AV.Q4.Client.Core;
using AV.Q4.Client.Core.Animation;
using AV.Q4.Client.Core.Animation.Views;
using Quarry.Engine;

namespace AV.Q4.Client;

[StandIn]
public sealed class JoystickController : Component, IJoystickController
{
    public Vector2 screenDir => default;

    public float dirMagnitude => 0;

    public void ProcessTouches(List<Touch> touches) { }

    public void SetActive(bool isActive) { }
}

[StandIn]
public sealed class CombatJoystick : Component, IJoystickController
{
    public Vector2 screenDir => default;

    public float dirMagnitude => 0;

    public void ProcessTouches(List<Touch> touches) { }

    public void SetActive(bool isActive) { }
}

[StandIn]
public sealed class PlayerMovementController : Component, IPlayerView
{
    public event Action? Initialized
    {
        add { }
        remove { }
    }

    public bool isInitialized => true;

    public Transform playerTransform => Transform;

    public Vector3 pos => Transform.Position;

    public BaseAnimationView animationView => null!;

    public AnimatorEventsProvider eventsProvider => null!;

    public CustomAnimatorEvents customAnimatorEvents => null!;

    public void TeleportTo(Vector3 position, float yaw)
    {
        Transform.Position = position;
        Transform.Rotation = Rotations.Yaw(yaw);
    }

    public void SetWeaponActive(bool isActive) { }

    public Task ShowTemporaryWeapon(WeaponItem weapon) => Task.CompletedTask;

    public void HideTemporaryWeapon() { }
}

/// <summary>Plays the effects that belong to moments of the player's animations.</summary>
[StandIn]
public sealed class CustomAnimatorEvents : Component;

[StandIn]
public sealed class LocationChestView : Component;
