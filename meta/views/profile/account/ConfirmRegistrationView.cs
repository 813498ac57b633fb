/*
 * Sends the typed code for confirmation and lets the player request another one after a countdown.
 * Each request locks both buttons, and the answer, good or bad, frees them through the
 * subscriptions made in OnWake. OnEnable begins with an empty field and the address in the
 * message; OnDisable ends the countdown. Changes of the text run through CheckCode, which trims
 * it, hides the warning and decides whether confirming is possible.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.MVVM.Views.ProfileViews;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Popups;

/// <summary>Asks for the code that was mailed after registering, and then shows the player's page.</summary>
public sealed class ConfirmRegistrationView : Component
{
    private const int START_REMAINING_TIME = 10;

    [Authored] private Label m_messageTextField = null!;
    [Authored(Meaning = "Stands in for the button until another code may be asked for")] private Label m_timerText = null!;
    [Authored] private Color m_emailColor = Theme.Accent;
    [Authored] private Button m_confirmButton = null!;
    [Authored] private Button m_sendAgainButton = null!;
    [Authored] private SceneObject m_wrongCodeWarning = null!;
    [Authored] private AVLocalisedRichText m_codeErrorText = null!;
    [Authored] private TextField m_codeInputField = null!;

    private static ProfileViewModel m_profile => ServiceLocator.Get<ProfileViewModel>();
    private static ILocalizationService m_localization => ServiceLocator.Get<ILocalizationService>();
    private static IErrorCodeService m_errorCodes => ServiceLocator.Get<IErrorCodeService>();

    private int m_remainingTime;
    /// <summary>
    /// At most one countdown runs at a time, because the button that starts it stays hidden until
    /// StopCountdown.
    /// </summary>
    private IDisposable? m_timerDisposable;

    protected override void OnWake()
    {
        Hold(m_profile.onNewCodeRequestSuccess.Subscribe(_ => LetConfirm()));
        // A failed request frees the buttons just as a successful one does.
        Hold(m_profile.onNewCodeRequestError.Subscribe(_ => LetConfirm()));
        Hold(m_profile.onConfirmCodeSendSuccess.Subscribe(_ => Finish()));
        Hold(m_profile.onConfirmCodeSendError.Subscribe(ShowError));
        m_codeInputField.Changed += _ => CheckCode();
        m_codeInputField.Submitted += _ => m_confirmButton.Click();
        m_confirmButton.Clicked.Add(Confirm);
        m_sendAgainButton.Clicked.Add(SendAgain);
    }

    protected override void OnEnable()
    {
        StartAnew();
        m_messageTextField.Text = CodeField.WriteMessage(
            m_localization.GetStringById(LocalesConstants.UI_CONFIRM_CODE_POPUP_MESSAGE), m_emailColor, m_profile.email.CurrentValue);
    }

    protected override void OnDisable() => StopCountdown();

    private void StartAnew()
    {
        m_codeInputField.Text = "";
        m_codeInputField.StartEditing();
        LetConfirm();
    }

    private void LetConfirm()
    {
        // Frees both buttons first; CheckCode then takes the confirm button back if the field is
        // empty. The other way round, an empty code could be sent.
        SetInteractable(true);
        CheckCode();
    }

    private void CheckCode()
    {
        // "12345" becomes "1234", and that change calls this method again, so the first pass can
        // stop here and leave the rest to the second.
        if (CodeField.Cut(m_codeInputField)) return;
        m_wrongCodeWarning.SetActive(false);
        m_confirmButton.Interactable = m_codeInputField.Text.Length > 0;
    }

    private void Confirm()
    {
        // Locked until the answer, so the same code isn't sent twice and no new one is requested
        // in between.
        SetInteractable(false);
        m_profile.sendConfirmCodeCommand.Execute(m_codeInputField.Text);
    }

    private void Finish()
    {
        SetInteractable(true);
        // Whoever has closed the hub meanwhile would see the profile over the game.
        if (ServiceLocator.Get<IMetaOpeningService>().isMetaOpened.CurrentValue) RegistrationDoor.Leave();
        ServiceLocator.Get<NoticeViewModel>().addNoticeToTheQueue.Execute(NoticeType.SUCCESS_REGISTRATION_NOTICE);
    }

    private void ShowError(string? code)
    {
        SetInteractable(true);
        m_codeInputField.Text = "";
        m_codeInputField.StartEditing();
        m_codeErrorText.SetKey(m_errorCodes.FindLocale(code, "Cant confirm registration because of error: ", nameof(ConfirmRegistrationView)));
        // Comes after the field is emptied, because that change runs CheckCode, which hides the
        // warning.
        m_wrongCodeWarning.SetActive(true);
    }

    private void SendAgain()
    {
        m_remainingTime = START_REMAINING_TIME;
        m_sendAgainButton.Object.SetActive(false);
        m_timerText.Object.SetActive(true);
        // The first tick comes only after a second, hence the direct call below. That call shows
        // 10, the next nine ticks show 9 down to 1, and the tenth finds 0 and brings the button
        // back.
        m_timerDisposable = Observable.Interval(TimeSpan.FromSeconds(1)).Subscribe(_ => CountDown());
        CountDown();
        // Before the answer, or it would take away what the player types meanwhile.
        StartAnew();
        // Must follow StartAnew, which has just freed both buttons through LetConfirm.
        SetInteractable(false);
        m_profile.requestNewConfirmCodeCommand.Execute();
    }

    private void CountDown()
    {
        if (m_remainingTime < 1)
        {
            StopCountdown();
            return;
        }
        m_timerText.Text = string.Join(' ', m_localization.GetStringById(LocalesConstants.UI_CONFIRM_CODE_POPUP_SEND_AGAIN_TIMER_PREFIX),
            m_remainingTime, m_localization.GetStringById(LocalesConstants.UI_COMMON_SEC_SUFFIX));
        m_remainingTime--;
    }

    private void StopCountdown()
    {
        // Null if no countdown was ever started; disposing of one that has already ended does no
        // harm, so OnDisable may call this at any time.
        m_timerDisposable?.Dispose();
        m_timerText.Object.SetActive(false);
        m_sendAgainButton.Object.SetActive(true);
    }

    private void SetInteractable(bool isInteractable) => m_confirmButton.Interactable = m_sendAgainButton.Interactable = isInteractable;
}
