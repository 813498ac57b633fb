using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.ProfileViews;

/// <summary>Has a code mailed with which a forgotten password can be replaced.</summary>
public sealed class RestorePasswordScreenView : Component
{
    [Authored] private TextField m_emailInput = null!;
    [Authored] private AVLocalisedRichText m_errorText = null!;
    [Authored] private Button m_sendButton = null!;

    private static ProfileViewModel m_profile => ServiceLocator.Get<ProfileViewModel>();
    private static PopupViewModel m_popups => ServiceLocator.Get<PopupViewModel>();
    private static IErrorCodeService m_errorCodes => ServiceLocator.Get<IErrorCodeService>();

    private IDisposable? m_opened;

    protected override void OnWake()
    {
        m_emailInput.Changed += email =>
        {
            m_errorText.SetKey(null);
            m_sendButton.Interactable = email.Length > 0;
        };
        m_emailInput.Submitted += _ => m_sendButton.Click();
        m_sendButton.Clicked.Add(() => m_profile.sendRefreshPasswordCodeByEmail.Execute(m_emailInput.Text));
    }

    protected override void OnEnable()
    {
        m_errorText.SetKey(null);
        m_emailInput.Text = "";
        m_sendButton.Interactable = false;
        m_opened = Disposable.Combine(
            m_profile.onSendRefreshPasswordCodeByEmailSuccess.Subscribe(_ =>
            {
                m_errorText.SetKey(null);
                m_popups.showConfirmPasswordRestoreByEmailPopupCommand.Execute();
            }),
            m_profile.onSendRefreshPasswordCodeByEmailError.Subscribe(ShowError));
    }

    protected override void OnDisable() => m_opened?.Dispose();

    private void ShowError(string? code)
    {
        if (code == ErrorCodeConstants.EMAIL_NOT_FOUND)
        {
            // An unknown address is explained in other words here than when signing in.
            var isKnown = m_errorCodes.TryGetErrorLocaleByErrorCode(ErrorCodeConstants.EMAIL_NOT_FOUND_RESTORE_CODE, out var locale);
            m_errorText.SetKey(isKnown ? locale : null);
            return;
        }
        m_errorText.SetKey(m_errorCodes.FindLocale(code, "Cant restore password because of error: ", nameof(RestorePasswordScreenView)));
    }
}
