using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.ProfileViews;

/// <summary>Shows something only to players without an account.</summary>
public sealed class GuestsOnly : Component
{
    [Authored] private SceneObject m_shown = null!;

    protected override void OnWake() =>
        Hold(ServiceLocator.Get<ProfileViewModel>().registrationStatus
            .Subscribe(status => m_shown.SetActive(status == RegistrationStatus.NOT_REGISTERED)));
}
