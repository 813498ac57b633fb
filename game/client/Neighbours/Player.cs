using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client;

public interface IPlayerView
{
    Vector3 pos { get; }
}

public interface IJoystickController
{
    void SetActive(bool isActive);
}

[StandIn]
public sealed class JoystickController : Component, IJoystickController
{
    public void SetActive(bool isActive) { }
}

[StandIn]
public sealed class CombatJoystick : Component, IJoystickController
{
    public void SetActive(bool isActive) { }
}

[StandIn]
public sealed class PlayerMovementController : Component, IPlayerView
{
    public Vector3 pos => Transform.Position;

    public void TeleportTo(Vector3 position, float yaw)
    {
        Transform.Position = position;
        Transform.Rotation = Rotations.Yaw(yaw);
    }
}

[StandIn]
public sealed class PlayerCombatCharacter : Component;

public interface ICombat
{
    void InitLocation(PlayerCombatCharacter player);

    void DeinitLocation();
}

[StandIn]
public sealed class Combat : ICombat
{
    public void InitLocation(PlayerCombatCharacter player) { }

    public void DeinitLocation() { }
}

[StandIn]
public sealed class PlayerStateMachine
{
    public ICombatCharacter? character => null;

    public void Reset() { }
}

[StandIn]
public sealed class LocationChestView : Component;
