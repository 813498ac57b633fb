/*
 * Puts the 3D avatar behind the player's page while it is enabled and passes touches on to it.
 * OnEnable and OnDisable work as a pair on the shared scene service, so what one hides for this
 * page the other shows again.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Scene3D;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.ProfileViews;

/// <summary>The avatar on the player's own page, which is glad to be touched.</summary>
public sealed class UserProfileAvatarScreenView : Component
{
    [Authored] private Button m_openVisualsButton = null!;
    [Authored(Meaning = "Over the avatar")] private Button m_avatarButton = null!;
    [Authored(Meaning = "What the avatar answers with")] private string m_clickTrigger = "";

    private static AvatarViewModel m_avatarViewModel => ServiceLocator.Get<AvatarViewModel>();
    private static ISceneObjectViewService m_sceneObjects => ServiceLocator.Get<ISceneObjectViewService>();

    protected override void OnWake()
    {
        // Asks to ignore the last trigger, since each click sends the same one.
        m_avatarButton.Clicked.Add(() => m_avatarViewModel.animationEventCommand.Execute(new AvatarAnimationEventData(m_clickTrigger,
            ignoreLastTrigger: true)));
        // Only turns the indicator off; this handler doesn't open anything itself.
        m_openVisualsButton.Clicked.Add(() => ServiceLocator.Get<IndicatorViewModel>().turnIndicatorOff.Execute(["profile_base_node",
            "profile_visual_icon"]));
    }

    protected override void OnEnable()
    {
        m_sceneObjects.DisableAllChests();
        // The position is set only if the service returns an avatar object; the remaining steps
        // run either way.
        m_sceneObjects.EnableScreen<AvatarSceneObject>()?.SetProfileScreenPosition();
        m_sceneObjects.enableCamera = true;
        m_sceneObjects.backParticles.SetActive(false);
    }

    protected override void OnDisable()
    {
        m_sceneObjects.backParticles.SetActive(true);
        m_sceneObjects.DisableScreen<AvatarSceneObject>();
    }
}
