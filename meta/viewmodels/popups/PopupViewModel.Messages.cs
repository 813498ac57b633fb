/*
 * Shows errors, questions, messages and the overlay that blocks the screen. SubscribeMessages
 * binds the commands to their windows, mostly through Open, which waits for the hub if it is
 * closed. The overlay goes through ShowLoadingScreen and HideLoadingScreen instead, which
 * UpdateLoadingScreenState uses too, so requests from outside and the model's own state steer one
 * and the same window.
 */
using Ambervale.Lodestar.MVVM.Views.Engine.Popups;
using Ambervale.Lodestar.MVVM.Views.Popups;
using Quarry.Engine.Reactive;
using R3;
using static Ambervale.Controllers;
using static Ambervale.Lodestar.Services.ScreenService.Windows;

namespace Ambervale.Lodestar.MVVM.ViewModels;

/// <summary>Errors, questions and messages.</summary>
public sealed partial class PopupViewModel
{
    /// <summary>
    /// ShowErrorCommandPopup executes it with the type that it reads from a failed command.
    /// </summary>
    public Command<ErrorType> showErrorPopupCommand { get; } = new();

    /// <inheritdoc/>
    public Command<bool> showBlockingWindowCommand { get; } = new();

    /// <summary>
    /// Only a request: while model.blockingCommand holds a command the overlay stays, and
    /// UpdateLoadingScreenState takes it away later.
    /// </summary>
    public Command hideBlockingWindowCommand { get; } = new();

    public Command showExitPopupCommand { get; } = new();

    public Command<MessagePopupData> openCustomMessagePopupCommand { get; } = new();

    public Command<ConfirmActionPopupData> showConfirmActionPopupCommand { get; } = new();

    public Command<DialogPopupData> showDialogPopupCommand { get; } = new();

    /// <summary>
    /// The letter names its own controller and window, so one command serves different windows, as
    /// long as each has a popup that takes a message and its template.
    /// </summary>
    public Command<InboxWindowData> showInboxMessagePopupCommand { get; } = new();

    private void SubscribeMessages()
    {
        showErrorPopupCommand.Subscribe(ShowError);
        showBlockingWindowCommand.Subscribe(ShowLoadingScreen);
        // A call may still be under way, such as one that the player has turned his back on.
        hideBlockingWindowCommand.Where(_ => model.blockingCommand.Value == null).Subscribe(_ => HideLoadingScreen());
        showExitPopupCommand.Subscribe(_ => Open<ExitPopupView>(POPUPS_CONTROLLER, EXIT_POPUP, popup => popup.Init()));
        openCustomMessagePopupCommand.Subscribe(message => Open<CustomeMessagePopup>(
            POPUPS_CONTROLLER, CUSTOM_MESSAGE_POPUP, popup => popup.Init(message.m_headerLocale, message.m_descriptionLocale)));
        showConfirmActionPopupCommand.Subscribe(question => Open<ConfirmActionMessagePopup>(
            POPUPS_CONTROLLER, CONFIRM_ACTION_POPUP, popup => popup.Init(question)));
        showDialogPopupCommand.Subscribe(dialog => Open<IPopup<DialogPopupData>>(
            HELP_CONTROLLER, SIMPLE_EXAMPLE_POPUP, popup => popup.Init(dialog)));
        showInboxMessagePopupCommand.Subscribe(letter => Open<IPopup<InboxMessage, InboxMessageTemplateConfig>>(
            letter.m_controllerKey, letter.m_windowKey, popup => popup.Init(letter.m_message, letter.m_template)));
    }

    /// <summary>Whoever has left by then hears only that his account is lost: all else may be over when he returns.</summary>
    private void ShowError(ErrorType type)
    {
        // With the hub closed, a CONNECTION_PROBLEMS error is dropped for good, while
        // DOCUMENT_WAS_DELETED passes the check and is kept by Open until the hub opens.
        var isAccountLost = type == ErrorType.DOCUMENT_WAS_DELETED;
        if (!model.isMetaOpened.Value && !isAccountLost) return;
        Open<FatalErrorMessagePopup>(HELP_CONTROLLER, ERROR_POPUP, popup => popup.Init(
            LocalesConstants.GetErrorLabelLocaleByType(type), LocalesConstants.GetErrorTextLocaleByType(type), isAccountLost));
    }
}
