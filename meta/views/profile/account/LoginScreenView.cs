using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.ProfileViews;

/// <summary>Signs in to another account, which takes over only after the player has confirmed it.</summary>
public sealed class LoginScreenView : Component
{
    [Authored] private TextField m_emailInput = null!;
    [Authored] private TextField m_passwordInput = null!;
    [Authored] private Button m_signInButton = null!;
    [Authored] private Button m_registrationButton = null!;
    [Authored] private Button m_restorePasswordButton = null!;
    [Authored] private AVLocalisedRichText m_errorText = null!;

    private static ProfileViewModel m_profile => ServiceLocator.Get<ProfileViewModel>();
    private static PopupViewModel m_popups => ServiceLocator.Get<PopupViewModel>();
    private static IErrorCodeService m_errorCodes => ServiceLocator.Get<IErrorCodeService>();
    private static IUIService m_uiService => ServiceLocator.Get<IUIService>();

    private IDisposable? m_opened;

    protected override void OnWake()
    {
        m_emailInput.Changed += email =>
        {
            m_errorText.SetKey(null);
            m_emailInput.Text = email.Replace(" ", "");
        };
        m_passwordInput.Changed += _ => m_errorText.SetKey(null);
        m_passwordInput.Submitted += _ => SignIn();
        m_signInButton.Clicked.Add(SignIn);
        m_registrationButton.Clicked.Add(() => m_uiService.Open(Controllers.ACCOUNT_CONTROLLER, Windows.REGISTRATION_SCREEN));
        m_restorePasswordButton.Clicked.Add(() => m_uiService.Open(Controllers.ACCOUNT_CONTROLLER, Windows.RESTORE_PASSWORD_SCREEN));
    }

    protected override void OnEnable()
    {
        if (m_profile.registrationStatus.CurrentValue == RegistrationStatus.REGISTERED)
        {
            m_uiService.OpenPreviousWindow();
            return;
        }
        m_errorText.SetKey(null);
        m_emailInput.Text = m_passwordInput.Text = "";
        m_opened = Disposable.Combine(
            m_profile.onLogInSuccess.Subscribe(_ => m_popups.showLoginWarningPopupCommand.Execute()),
            m_profile.onLogInError.Subscribe(OnRefused));
        m_profile.noticeLoginScreenOpened.Execute();
        m_emailInput.StartEditing();
    }

    protected override void OnDisable() => m_opened?.Dispose();

    private void OnRefused(string? code)
    {
        m_passwordInput.Text = "";
        m_passwordInput.StartEditing();
        m_errorText.SetKey(m_errorCodes.FindLocale(code, "Cant login because of error: ", nameof(LoginScreenView)));
    }

    private void SignIn()
    {
        if (m_passwordInput.Text.Length == 0)
        {
            m_errorText.SetKey(LocalesConstants.UI_COMMON_ENTER_PASSWD);
        }
        else if (!EmailValidator.IsValidEmail(m_emailInput.Text))
        {
            m_errorText.SetKey(LocalesConstants.ERROR_INCORRECT_EMAIL);
            LogService.LogError("Incorrect email", nameof(LoginScreenView));
        }
        else
        {
            m_profile.getLoginData.Execute((m_emailInput.Text, m_passwordInput.Text.Salt().GetHash()));
        }
    }
}
