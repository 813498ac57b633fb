using System.Globalization;
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.ProfileViews;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Engine.Popups;

/// <summary>Replaces a forgotten password with the help of a mailed code.</summary>
public sealed class ConfirmPasswordRestoreByEmailPopupView : BasePopupView, IPopup
{
    [Authored] private Label m_messageTextField = null!;
    [Authored] private Color m_emailColor = Theme.Accent;
    [Authored] private Button m_confirmButton = null!;
    [Authored] private TextField m_codeInputField = null!;
    [Authored] private TextField m_passwordInput = null!;
    [Authored] private TextField m_repeatPasswordInput = null!;
    [Authored] private AVLocalisedRichText m_codeErrorText = null!;
    [Authored] private AVLocalisedRichText m_passwordErrorText = null!;
    [Authored] private AVLocalisedRichText m_repeatPasswordErrorText = null!;

    private IDisposable? m_opened;

    private static ProfileViewModel profile => ServiceLocator.Get<ProfileViewModel>();

    private static IPasswordValidator validator => ServiceLocator.Get<IPasswordValidator>();

    /// <summary>For whoever ended the game before he had typed the code. The mail could only be seen until then, so another one comes.</summary>
    public static void GoOn()
    {
        if (!RegistrationDoor.isGuest || profile.emailForPasswordChange.CurrentValue is not { Length: > 0 } email) return;
        ServiceLocator.Get<PopupViewModel>().showConfirmPasswordRestoreByEmailPopupCommand.Execute();
        profile.sendRefreshPasswordCodeByEmail.Execute(email);
    }

    public void Init()
    {
        BaseInit("ui_restorePassword_label", closeAction: profile.clearEmailForPasswordChange.Execute);
        m_codeInputField.Text = m_passwordInput.Text = m_repeatPasswordInput.Text = "";
        foreach (var error in new[] { m_codeErrorText, m_passwordErrorText, m_repeatPasswordErrorText }) error.SetKey(null);
        m_confirmButton.Interactable = false;
        m_messageTextField.Text = CodeField.WriteMessage(
            ServiceLocator.Get<ILocalizationService>()
                .GetStringById(LocalesConstants.UI_CONFIRM_CODE_POPUP_MESSAGE), m_emailColor, profile.emailForPasswordChange.CurrentValue);
    }

    protected override void OnWake()
    {
        base.OnWake();
        m_codeInputField.Changed += _ =>
        {
            m_codeErrorText.SetKey(null);
            if (!CodeField.Cut(m_codeInputField)) CheckButton();
        };
        m_passwordInput.Changed += _ => CheckPasswords();
        m_repeatPasswordInput.Changed += _ => CheckPasswords();
        m_confirmButton.Clicked.Add(Confirm);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        m_opened = Disposable.Combine(
            profile.onSendRefreshPasswordCodeByEmailError.Subscribe(_ => ClosePopupWindow()),
            profile.onUpdatePasswordWithRefreshCodeByEmailSuccess.Subscribe(_ => Finish()),
            profile.onUpdatePasswordWithRefreshCodeByEmailError.Subscribe(ShowError));
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        m_opened?.Dispose();
    }

    private void ShowError(string? code)
    {
        m_codeInputField.Text = "";
        m_codeInputField.StartEditing();
        m_codeErrorText.SetKey(ServiceLocator.Get<IErrorCodeService>()
            .FindLocale(code, "Cant change password because of error: ", nameof(ConfirmPasswordRestoreByEmailPopupView)));
    }

    private void CheckPasswords()
    {
        validator.ValidatePassword(m_passwordInput.Text, out var error);
        m_passwordErrorText.SetKey(error);
        m_repeatPasswordErrorText.SetKey(m_passwordInput.Text == m_repeatPasswordInput.Text ? null : LocalesConstants.ERROR_PASSWORDS_NOT_THE_SAME);
        CheckButton();
    }

    private void CheckButton() => m_confirmButton.Interactable =
        validator.ValidatePassword(m_passwordInput.Text, out _) && m_passwordInput.Text == m_repeatPasswordInput.Text
            && m_codeInputField.Text.Length > 0;

    private void Confirm()
    {
        if (validator.IsPasswordStrong(m_passwordInput.Text)) Send();
        else ServiceLocator.Get<PopupViewModel>().showWeakPasswordPopupCommand.Execute(Send);
    }

    private void Send()
    {
        if (!int.TryParse(m_codeInputField.Text, NumberStyles.None, CultureInfo.InvariantCulture, out var code)) return;
        m_confirmButton.Interactable = false;
        profile.updatePasswordWithRefreshCodeByEmail.Execute(new(m_passwordInput.Text.Salt().GetHash(), code));
    }

    private void Finish()
    {
        // If the player asked for the code on the login screen, that is still open behind this popup.
        if (uiService.GetController(Controllers.ACCOUNT_CONTROLLER)?.GetWindow(Windows.LOGIN_SCREEN) is not { state: WindowState.OPEN })
            uiService.Open(Controllers.ACCOUNT_CONTROLLER, Windows.LOGIN_SCREEN);
        ClosePopupWindow();
        ServiceLocator.Get<NoticeViewModel>().addNoticeToTheQueue.Execute(NoticeType.SUCCESS_PASSWORD_CHANGED);
    }
}
