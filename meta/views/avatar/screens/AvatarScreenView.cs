/*
 * Puts the avatar on the main screen and reports to the view model whether it is configured.
 * OnEnable places the 3D object, turns the camera on and sends the state; OnDisable takes the
 * object away again. The subscriptions are made once in OnWake and held.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Scene3D;
using Quarry.Engine;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Avatar;

/// <summary>The avatar with nothing around it. It moves freely once the player has been to the wardrobe.</summary>
public sealed class AvatarScreenView : Component
{
    [Authored(Meaning = "Shown while the avatar is being dressed")] private SceneObject m_avatarLoader = null!;

    private static AvatarViewModel m_avatarViewModel => ServiceLocator.Get<AvatarViewModel>();
    private static ISceneObjectViewService m_sceneObjects => ServiceLocator.Get<ISceneObjectViewService>();

    protected override void OnWake()
    {
        Hold(m_avatarViewModel.needShowAvatarLoading.Subscribe(m_avatarLoader.SetActive));
        // Skip(1) leaves out the value handed over on subscribing, and the filter leaves out
        // changes while the screen is off. OnEnable reports the current state itself, so neither
        // is lost.
        Hold(m_avatarViewModel.isAvatarConfigured.Skip(1).Where(_ => IsActiveAndEnabled).Subscribe(_ => OnAvatarConfiguredStatusChanged()));
    }

    protected override void OnEnable()
    {
        m_sceneObjects.DisableAllChests();
        m_sceneObjects.EnableScreen<AvatarSceneObject>()?.SetMainScreenPosition();
        m_sceneObjects.enableCamera = true;
        OnAvatarConfiguredStatusChanged();
    }

    protected override void OnDisable() => m_sceneObjects.DisableScreen<AvatarSceneObject>();

    private void OnAvatarConfiguredStatusChanged() => m_avatarViewModel.changeStateCommand.Execute(
        m_avatarViewModel.isAvatarConfigured.CurrentValue
            ? AvatarConstants.AVATAR_SCREEN_CONFIGURED_STATE
            : AvatarConstants.AVATAR_SCREEN_NOT_CONFIGURED_STATE);
}
