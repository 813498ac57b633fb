using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.TutorialViews;

/// <summary>Whoever comes back needn't be taught first: wherever the first lessons shade the way to the profile, a guest finds his account.</summary>
public sealed class SignInOffer : Component
{
    [Authored] private SceneObject m_offer = null!;
    [Authored(Meaning = "Ids of the lessons that a newcomer can't avoid")] private List<string> m_tutorialIds = [];

    protected override void OnWake()
    {
        var tutorials = ServiceLocator.Get<TutorialViewModel>();
        Hold(tutorials.isShaded.CombineLatest(tutorials.currentTutor, ServiceLocator.Get<ProfileViewModel>().registrationStatus,
            (isShaded, id, status) => isShaded && m_tutorialIds.Contains(id ?? "") && status == RegistrationStatus.NOT_REGISTERED)
            .Subscribe(isOffered => m_offer.SetActive(isOffered)));
    }
}
