/*
 * Presents a promo code that the player has received and sends him on to the inventory or to
 * registration. Init finds the item's config and fills the popup; if there is none, it sets a flag
 * instead, which OnEnable reads to close the popup a frame later. For that, Init has to run before
 * OnEnable.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.ScreenService;
using Ambervale.Lodestar.Services.SoundService;
using Quarry.Engine;
using Ambervale.Lodestar.MVVM.Views.ProfileViews;
using Ambervale.Lodestar.MVVM.Views.ProfileViews.Inventory;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.Engine.Popups;

/// <summary>Something for the world outside came out of a chest: a code. Guests have to register first.</summary>
public sealed class SpecialItemReceivedPopupView : BasePopupView, IPopup<string>
{
    [Authored(Meaning = "Says what he has to do before he can use it")] private AVLocalisedRichText m_warning = null!;
    [Authored] private Image m_rewardPreview = null!;
    [Authored] private Label m_count = null!;
    [Authored] private Button m_goToButton = null!;
    [Authored] private string m_newItemReceivedSound = "";

    /// <summary>
    /// Carries a failed lookup from Init to OnEnable. A later Init that succeeds resets it, or a
    /// reused popup would close over a good item.
    /// </summary>
    private bool m_isUnknown;

    private static ProfileViewModel profile => ServiceLocator.Get<ProfileViewModel>();

    public void Init(string itemId)
    {
        BaseInit();
        if (ServiceLocator.Get<IConfigService>().FindPromoCode(itemId) is not { } item)
        {
            LogService.LogError("Cant find promocodeItem ui config with id " + itemId, nameof(SpecialItemReceivedPopupView));
            m_isUnknown = true;
            return;
        }
        m_isUnknown = false;
        // Seen until the email is confirmed. Guests read that they have to register, all others
        // get the general warning.
        m_warning.Object.SetActive(!profile.emailConfirmed.CurrentValue);
        m_warning.SetKey(RegistrationDoor.isGuest ? "ui_specialItem_register" : "ui_specialItem_warning");
        if (m_newItemReceivedSound.Length > 0) ServiceLocator.Get<IAudioService<AudioServiceItem>>().PlayEvent(m_newItemReceivedSound);
        m_count.Text = "1";
        PromoCodePicture.Load(item, m_rewardPreview);
    }

    protected override void OnWake()
    {
        base.OnWake();
        m_goToButton.Clicked.Add(() =>
        {
            ClosePopupWindow();
            // Read at the press and not in Init, so an email confirmed while the popup is open
            // already leads to the inventory.
            if (profile.emailConfirmed.CurrentValue) uiService.Open(Controllers.MENU_CONTROLLER, Windows.INVENTORY_SCREEN);
            else RegistrationDoor.Open();
        });
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        // The popup opens even if its item is unknown, so it has to close itself.
        if (m_isUnknown) CloseSoon().Forget(this);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        // Lets go of the picture, so that the next item doesn't appear under the former one's
        // while its own is loading.
        m_rewardPreview.Sprite = null;
    }

    private async Task CloseSoon()
    {
        // The frame's wait keeps the closing out of OnEnable, where the popup is still being
        // opened.
        await Wait.Frame(this);
        ClosePopupWindow();
    }
}
