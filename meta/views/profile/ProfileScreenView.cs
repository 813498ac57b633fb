/*
 * Runs the player's page as a small state machine with two states, reading and changing the name.
 * SetState is the one place that arranges the field, the buttons and the error for a state;
 * OnEnable, the change button, a registration and a successful save all go through it. Saving only
 * sends a command, and the page stays in its state until the view model answers. Success leads
 * back to DEFAULT, while an error leaves the field open with its text for another try.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.ProfileViews;

/// <summary>
/// Decides whether the name field can be edited, and which of the change and save buttons is shown.
/// </summary>
public enum ProfileScreenState
{
    DEFAULT,
    CHANGE_NAME,
}

/// <summary>The player's own page: the name can be changed in place, the id copied, the account left or deleted.</summary>
public sealed class ProfileScreenView : Component
{
    [Authored] private TextField m_nameInput = null!;
    [Authored] private Label m_playerIdText = null!;
    [Authored] private AVLocalisedRichText m_changeNameError = null!;
    [Authored] private Button m_changeNameButton = null!;
    [Authored] private Button m_saveNameButton = null!;
    [Authored] private Button m_copyIdButton = null!;
    [Authored] private Button m_logOutButton = null!;
    [Authored] private Button m_deleteAccountButton = null!;
    [Authored(Meaning = "The way to an account; this page is all there is for whoever has one")] private SceneObject m_accountTile = null!;
    [Authored] private AVFadedObjectComponent m_idCopied = null!;
    [Authored] private AVFadedObjectComponent m_nameChanged = null!;
    [Authored(Meaning = "Key of the hub's own texts")] private string m_wrongNameLengthLocale = "errors_wrongName";
    /// <summary>
    /// Governs the delete button as well: when false, ShowAccountButtons keeps both hidden,
    /// whatever the registration status.
    /// </summary>
    [Authored] private bool m_canShowLogOutButton = true;

    private static ProfileViewModel m_profile => ServiceLocator.Get<ProfileViewModel>();
    private static PopupViewModel m_popups => ServiceLocator.Get<PopupViewModel>();

    private NameRules m_rules = null!;

    protected override void OnWake()
    {
        m_rules = new(ServiceLocator.Get<IConfigService>());
        var errorCodes = ServiceLocator.Get<IErrorCodeService>();

        // Looks only at the minimum length; the maximum is checked in SaveName.
        m_nameInput.Changed += name => m_saveNameButton.Interactable = m_rules.IsLongEnough(name);
        m_nameInput.Submitted += _ => SaveName();
        m_changeNameButton.Clicked.Add(() => SetState(ProfileScreenState.CHANGE_NAME));
        m_saveNameButton.Clicked.Add(SaveName);
        m_copyIdButton.Clicked.Add(CopyId);
        m_logOutButton.Clicked.Add(m_popups.showLogOutWarningPopupCommand.Execute);
        m_deleteAccountButton.Clicked.Add(m_popups.showDeleteAccountWarning1PopupCommand.Execute);

        Hold(m_profile.playerId.Subscribe(id => m_playerIdText.Text = id ?? ""));
        Hold(m_profile.userName.Subscribe(name => m_nameInput.Text = name ?? ""));
        // The tile stays until the email is confirmed, so an account still waiting for its code
        // keeps the way to it.
        Hold(m_profile.emailConfirmed.Subscribe(isConfirmed => m_accountTile.SetActive(!isConfirmed)));
        Hold(m_profile.onRegistrationSuccess.Subscribe(_ => SetState(ProfileScreenState.DEFAULT)));
        // Shows the buttons without asking registrationStatus, as the login itself has just
        // answered that question.
        Hold(m_profile.onLogInSuccess.Subscribe(_ => ShowAccountButtons(true)));
        Hold(m_profile.onChangeNameError.Subscribe(code => m_changeNameError.SetKey(errorCodes.FindLocale(code,
            "Cant change name because of error: ", nameof(ProfileScreenView)))));
        Hold(m_profile.onChangeNameSuccess.Subscribe(_ =>
        {
            m_nameChanged.StartFade();
            SetState(ProfileScreenState.DEFAULT);
        }));
    }

    /// <summary>
    /// Drops an edit that was left unfinished when the page was last hidden.
    /// </summary>
    protected override void OnEnable() => SetState(ProfileScreenState.DEFAULT);

    private void SetState(ProfileScreenState state)
    {
        var isChanging = state == ProfileScreenState.CHANGE_NAME;
        // Cleared on every change of state, so an error from an earlier try doesn't greet the next
        // one.
        m_changeNameError.SetKey(null);
        m_nameInput.Interactable = isChanging;
        m_changeNameButton.Object.SetActive(!isChanging);
        m_saveNameButton.Object.SetActive(isChanging);
        ShowAccountButtons(!isChanging && m_profile.registrationStatus.CurrentValue != RegistrationStatus.NOT_REGISTERED);
        // Puts the known name back in both states: it discards an abandoned text and gives editing
        // its starting point.
        m_nameInput.Text = m_profile.userName.CurrentValue ?? "";
        if (!isChanging) return;
        // Read from the config at each start of editing, so a changed limit takes effect without
        // waking the page again.
        m_rules.Limit(m_nameInput);
        m_nameInput.StartEditing();
    }

    private void ShowAccountButtons(bool isShown)
    {
        m_logOutButton.Object.SetActive(isShown && m_canShowLogOutButton);
        m_deleteAccountButton.Object.SetActive(isShown && m_canShowLogOutButton);
    }

    private void SaveName()
    {
        // Submitting from the field doesn't pass through the save button, so the length is checked
        // here and a wrong one never reaches the command.
        if (m_rules.IsRight(m_nameInput.Text)) m_profile.changeUserName.Execute(m_nameInput.Text);
        else m_changeNameError.SetKey(m_wrongNameLengthLocale);
    }

    private void CopyId()
    {
        m_idCopied.StartFade();
        Clipboard.Text = m_profile.playerId.CurrentValue ?? "";
    }
}
