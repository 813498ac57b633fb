/*
 * Offers registration to the player and has the application's view model update the date of
 * showing as soon as the popup wakes; accepting closes it and opens registration.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.ProfileViews;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Engine.Popups;

/// <summary>Reminds guests that their progress isn't safe. Not every day.</summary>
public sealed class RegistrationOfferPopupView : BasePopupView, IPopup<string, string>
{
    [Authored] private Button m_acceptButton = null!;

    public void Init(string titleKey, string infoKey) => BaseInit(titleKey, infoKey, closesByBackground: false);

    protected override void OnWake()
    {
        base.OnWake();
        // Done on waking and not on a press, so the date is updated whether or not the player
        // accepts.
        ServiceLocator.Get<ApplicationViewModel>().updateRegistrationOfferPopupShowingDate.Execute();
        m_acceptButton.Clicked.Add(() =>
        {
            ClosePopupWindow();
            RegistrationDoor.Open();
        });
    }
}
