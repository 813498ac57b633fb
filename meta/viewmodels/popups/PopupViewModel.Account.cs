/*
 * Opens the windows for signing in and out, passwords, the nickname and the deletion of an
 * account; nothing here changes the account itself. The view model's constructor calls
 * SubscribeAccount, which binds each command to its window. Executing a command then leads to
 * Open, which finds the wanted component on the window, lets it take its data and opens the
 * window. While the hub is closed, Open keeps the request until the hub opens, so a window may
 * appear later than its command was executed.
 */
using Ambervale.Lodestar.MVVM.Views.Engine.Popups;
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine.Reactive;
using R3;
using static Ambervale.Controllers;
using static Ambervale.Lodestar.Services.ScreenService.Windows;

namespace Ambervale.Lodestar.MVVM.ViewModels;

/// <summary>Signing in and out, passwords, names, and the end of an account.</summary>
public sealed partial class PopupViewModel
{
    /// <summary>
    /// Uses the same window as the link warning below; only the text differs.
    /// </summary>
    public Command showLoginWarningPopupCommand { get; } = new();

    /// <summary>The same question for a guest who followed a link.</summary>
    public Command showLinkWarningPopupCommand { get; } = new();

    public Command showRegistrationPopupCommand { get; } = new();

    public Command showLogOutWarningPopupCommand { get; } = new();

    public Command openRegistrationOfferPopupCommand { get; } = new();

    public Command showConfirmPasswordRestoreByEmailPopupCommand { get; } = new();

    public Command showSuccessPasswordRestorePopupCommand { get; } = new();

    /// <summary>Takes what to do when the player keeps his weak password.</summary>
    public Command<Action> showWeakPasswordPopupCommand { get; } = new();

    public Command showChangeNicknamePopupCommand { get; } = new();

    /// <summary>
    /// Each of the three warnings has its own window, and none leads to the next from here: whoever
    /// answers one has to execute the next command.
    /// </summary>
    public Command showDeleteAccountWarning1PopupCommand { get; } = new();

    public Command showDeleteAccountWarning2PopupCommand { get; } = new();

    public Command showDeleteAccountWarning3PopupCommand { get; } = new();

    public Command showDeleteAccountSuccessPopupCommand { get; } = new();

    /// <summary>
    /// Must run once for each view model, since a second run would subscribe each command again and
    /// fill and open its window twice.
    /// </summary>
    private void SubscribeAccount()
    {
        Tell(showLoginWarningPopupCommand, LOGIN_WARNING_POPUP, LocalesConstants.UI_COMMON_ATTENTION_LABEL, LocalesConstants.UI_LOGIN_POPUP_INFO);
        Tell(showLinkWarningPopupCommand, LOGIN_WARNING_POPUP, LocalesConstants.UI_COMMON_ATTENTION_LABEL, "ui_loginPopup_link");
        Tell(showRegistrationPopupCommand, REGISTRATION_POPUP, LocalesConstants.UI_LOGIN_COMMON_REGISTRATION,
            LocalesConstants.UI_REGISTRATION_POPUP_INFO);
        Tell(showLogOutWarningPopupCommand, LOGOUT_WARNING_POPUP, LocalesConstants.UI_COMMON_ATTENTION_LABEL, LocalesConstants.UI_LOGOUT_POPUP_INFO);
        Tell(openRegistrationOfferPopupCommand, REGISTRATION_OFFER_POPUP,
            LocalesConstants.UI_COMMON_ATTENTION_LABEL, LocalesConstants.UI_REGISTRATION_OFFER_POPUP_INFO);
        // The window needs a component that implements IPopup. Without one, Find logs an error and
        // the window stays closed.
        showConfirmPasswordRestoreByEmailPopupCommand.Subscribe(_ => Open<IPopup>(
            POPUPS_CONTROLLER, CONFIRM_PASSWORD_RESTORE_POPUP, popup => popup.Init()));
        showSuccessPasswordRestorePopupCommand.Subscribe(_ => Open<MessagePopupView>(
            POPUPS_CONTROLLER, SUCCESS_PASSWORD_RESTORING_POPUP, popup => popup.Init()));
        // The action is only handed on: the popup decides whether to call it.
        showWeakPasswordPopupCommand.Subscribe(accept => Open<IPopup<Action>>(POPUPS_CONTROLLER, WEAK_PASSWORD_POPUP, popup => popup.Init(accept)));
        showChangeNicknamePopupCommand.Subscribe(_ => Open<IPopup>(POPUPS_CONTROLLER, CHANGE_NICKNAME_POPUP, popup => popup.Init()));
        OpenOn(showDeleteAccountWarning1PopupCommand, DELETE_ACCOUNT_WARNING_1_POPUP);
        OpenOn(showDeleteAccountWarning2PopupCommand, DELETE_ACCOUNT_WARNING_2_POPUP);
        OpenOn(showDeleteAccountWarning3PopupCommand, DELETE_ACCOUNT_WARNING_3_POPUP);
        OpenOn(showDeleteAccountSuccessPopupCommand, DELETE_ACCOUNT_SUCCESS_POPUP);
    }

    /// <summary>
    /// Title and text go to the popup as locale constants or keys, with no translation here.
    /// </summary>
    private void Tell(Command command, Windows window, string title, string text) =>
        command.Subscribe(_ => Open<IPopup<string, string>>(POPUPS_CONTROLLER, window, popup => popup.Init(title, text)));

    /// <summary>Windows that say the same every time, so that nobody has to tell them.</summary>
    private void OpenOn(Command command, Windows window) => command.Subscribe(_ => Open<BaseWindow>(POPUPS_CONTROLLER, window, _ => { }));
}
