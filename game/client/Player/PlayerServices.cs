using AV.Q4.Client.Core.Animation;
using CameraComponent = Quarry.Engine.Drawing.Camera;

namespace AV.Q4.Client.Core;

/// <summary>Everything that steering, seeing and using need, to be found in the scene or made when asked for.</summary>
public static class PlayerServices
{
    public static void Register(KeelContainer container)
    {
        container.RegisterSingleton<ITouchProvider, MobileTouchProvider>();
        container.RegisterSceneObject<IInputRegistry, InputProcessor>(LifeTime.Global);
        container.RegisterSceneObject<IJoystickController, JoystickController>("Input", "JoystickPlayer", LifeTime.Global);
        container.RegisterSceneObject<IJoystickController, CombatJoystick>("InteractionPanel", "JoystickCombat", LifeTime.Global);
        container.RegisterSceneObject<CombatJoystick>("InteractionPanel", LifeTime.Global);
        container.RegisterSceneObject<IPlayerActionController, PlayerActionController>(LifeTime.Global);
        container.RegisterSceneObject<PlayerMovementController>(LifeTime.Global);
        container.RegisterSceneObject<IPlayerView, PlayerView>(LifeTime.Global);
        container.RegisterSingleton<PlayerOrders>();
        container.RegisterSingleton<QuickPocket>();

        container.RegisterSceneObject<CameraComponent>("Main Camera", LifeTime.Global);
        container.RegisterSingleton<CameraManager>();
        container.RegisterAlias<ICameraProvider, CameraManager>();
        container.RegisterSceneObject<ICameraShaker, CameraShaker>(LifeTime.Global);

        container.RegisterSingleton<IAnimationSwitcher, AnimationSwitcher>();
        container.RegisterSingleton<PlayerActionProvider>();
        container.RegisterAlias<IPlayerActionProvider, PlayerActionProvider>();
        container.RegisterAlias<IReadOnlyPlayerActionProvider, PlayerActionProvider>();
    }
}
