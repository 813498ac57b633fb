using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.ProfileViews;

/// <summary>Gives the account an e-mail address and a password, or others than before.</summary>
public sealed class RegistrationScreenView : Component
{
    [Authored] private TextField m_emailInput = null!;
    [Authored] private TextField m_passwordInput = null!;
    [Authored] private TextField m_repeatPasswordInput = null!;
    [Authored] private AVLocalisedRichText m_emailErrorText = null!;
    [Authored] private AVLocalisedRichText m_passwordErrorText = null!;
    [Authored] private AVLocalisedRichText m_repeatPasswordErrorText = null!;
    [Authored] private Button m_registrationButton = null!;
    [Authored(Meaning = "Instead of the other for who has an address already")] private Button m_changeCredentialButton = null!;
    [Authored] private Toggle m_policyAgreementToggle = null!;
    [Authored(Meaning = "The way back for who has an account already")] private SceneObject m_signIn = null!;

    private static ProfileViewModel m_profile => ServiceLocator.Get<ProfileViewModel>();
    private static PopupViewModel m_popups => ServiceLocator.Get<PopupViewModel>();
    private static IErrorCodeService m_errorCodes => ServiceLocator.Get<IErrorCodeService>();
    private static IPasswordValidator m_validator => ServiceLocator.Get<IPasswordValidator>();

    private IDisposable? m_opened;

    private bool HasEmail => !string.IsNullOrEmpty(m_profile.email.CurrentValue);

    protected override void OnWake()
    {
        m_emailInput.Changed += _ =>
        {
            m_emailErrorText.SetKey(null);
            CheckFilled();
        };
        m_passwordInput.Changed += _ => Check();
        m_repeatPasswordInput.Changed += _ => Check();
        m_policyAgreementToggle.Changed += _ => CheckFilled();
        m_registrationButton.Clicked.Add(Register);
        m_changeCredentialButton.Clicked.Add(Send);
    }

    protected override void OnEnable()
    {
        LayOutButtons();
        m_emailInput.Text = m_profile.email.CurrentValue ?? "";
        m_passwordInput.Text = m_repeatPasswordInput.Text = "";
        m_registrationButton.Interactable = m_changeCredentialButton.Interactable = false;
        foreach (var error in new[] { m_emailErrorText, m_passwordErrorText, m_repeatPasswordErrorText }) error.SetKey(null);
        m_opened = Disposable.Combine(
            m_profile.onRegistrationSuccess.Subscribe(_ =>
            {
                SetInteractable(true);
                LayOutButtons();
                // The code is on its way, wherever the player came from.
                ServiceLocator.Get<IUIService>().Open(Controllers.ACCOUNT_CONTROLLER, Windows.CONFIRM_REGISTRATION_POPUP);
            }),
            m_profile.onRegistrationError.Subscribe(code =>
            {
                SetInteractable(true);
                m_emailErrorText.SetKey(m_errorCodes.FindLocale(code, "Cant register because of error: ", nameof(RegistrationScreenView)));
            }));
        m_emailInput.StartEditing();
    }

    protected override void OnDisable()
    {
        m_opened?.Dispose();
        m_policyAgreementToggle.IsOn = false;
    }

    private void LayOutButtons()
    {
        m_registrationButton.Object.SetActive(!HasEmail);
        m_changeCredentialButton.Object.SetActive(HasEmail);
        m_signIn.SetActive(!HasEmail);
    }

    /// <summary>Half a form isn't wrong yet.</summary>
    private void CheckFilled()
    {
        if (m_passwordInput.Text.Length > 0 && m_repeatPasswordInput.Text.Length > 0) Check();
    }

    private void Check()
    {
        var isSame = m_passwordInput.Text == m_repeatPasswordInput.Text;
        var isValid = m_validator.ValidatePassword(m_passwordInput.Text, out var error);
        m_passwordErrorText.SetKey(error);
        m_repeatPasswordErrorText.SetKey(isSame ? null : LocalesConstants.ERROR_PASSWORDS_NOT_THE_SAME);
        m_registrationButton.Interactable = isSame && isValid && m_emailInput.Text.Length > 0 && m_policyAgreementToggle.IsOn;
        m_changeCredentialButton.Interactable = isSame && isValid;
    }

    private void Register()
    {
        if (m_validator.IsPasswordStrong(m_passwordInput.Text)) Send();
        else m_popups.showWeakPasswordPopupCommand.Execute(Send);
    }

    private void Send()
    {
        if (!EmailValidator.IsValidEmail(m_emailInput.Text))
        {
            m_emailErrorText.SetKey(LocalesConstants.ERROR_INCORRECT_EMAIL);
            LogService.LogError("Incorrect email", nameof(RegistrationScreenView));
            return;
        }
        SetInteractable(false);
        m_profile.register.Execute((m_emailInput.Text, m_passwordInput.Text.Salt().GetHash()));
    }

    private void SetInteractable(bool isInteractable)
    {
        foreach (Control control in new Control[] { m_emailInput, m_passwordInput, m_repeatPasswordInput,
            m_registrationButton, m_changeCredentialButton })
            control.Interactable = isInteractable;
    }
}
