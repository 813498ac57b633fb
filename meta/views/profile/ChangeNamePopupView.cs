/*
 * Takes a new name in a popup and sends it through the profile view model, which the profile page
 * also uses for the same command. OnWake builds the length rules and holds the subscriptions, and
 * OnEnable refills the field for each opening, so waking has to come first. Save checks the text,
 * sends it and closes at once; the answer arrives later through the two subscriptions made on
 * waking.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.MVVM.Views.Engine.Popups;
using Ambervale.Lodestar.MVVM.Views.ProfileViews;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Popups;

/// <summary>Asks for a new name, and suggests one to whoever never had any.</summary>
public sealed class ChangeNamePopupView : BasePopupView, IPopup
{
    [Authored] private TextField m_nameInput = null!;
    [Authored] private Button m_saveButton = null!;
    [Authored] private AVLocalisedRichText m_errorText = null!;
    [Authored] private AVFadedObjectComponent? m_nameChanged;
    [Authored(Meaning = "Keys of the hub's own texts")] private string m_newNameLocale = "ui_profile_newName";
    [Authored] private string m_wrongNameLengthLocale = "errors_wrongName";

    private static ProfileViewModel m_profile => ServiceLocator.Get<ProfileViewModel>();

    private NameRules m_rules = null!;
    /// <summary>
    /// True from sending until an answer comes. The profile page runs the same command, so this
    /// flag keeps its errors from raising a notice here.
    /// </summary>
    private bool m_isSaving;

    public void Init() => BaseInit("ui_profile_changeName");

    protected override void OnWake()
    {
        base.OnWake();
        m_rules = new(ServiceLocator.Get<IConfigService>());
        var errorCodes = ServiceLocator.Get<IErrorCodeService>();
        m_nameInput.Changed += name => m_saveButton.Interactable = m_rules.IsLongEnough(name);
        m_nameInput.Submitted += _ => Save();
        m_saveButton.Clicked.Add(Save);
        Hold(m_profile.userName.Subscribe(name => m_nameInput.Text = name ?? ""));
        Hold(m_profile.onChangeNameError.Subscribe(code =>
        {
            m_errorText.SetKey(errorCodes.FindLocale(code, "Cant change name because of error: ", nameof(ChangeNamePopupView)));
            // By then the popup has closed, so the error is told in a notice that is shown on any screen.
            if (m_isSaving) ServiceLocator.Get<NoticeViewModel>().addNoticeToTheQueue.Execute(NoticeType.SOMETHING_GONE_WRONG);
            m_isSaving = false;
        }));
        Hold(m_profile.onChangeNameSuccess.Subscribe(_ =>
        {
            m_isSaving = false;
            m_errorText.SetKey(null);
            m_nameChanged?.StartFade();
        }));
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        m_errorText.SetKey(null);
        m_rules.Limit(m_nameInput);
        var name = m_profile.userName.CurrentValue;
        // A name equal to the player id counts as never chosen, and so do a name and an id that
        // are both null; then the localised suggestion is filled in.
        m_nameInput.Text = name == m_profile.playerId.CurrentValue
            ? ServiceLocator.Get<ILocalizationService>().GetStringById(m_newNameLocale)
            : name ?? "";
        m_nameInput.StartEditing();
    }

    private void Save()
    {
        // The button checks only the minimum and submitting doesn't go through the button, so both
        // limits are checked here.
        if (!m_rules.IsRight(m_nameInput.Text))
        {
            m_errorText.SetKey(m_wrongNameLengthLocale);
            return;
        }
        // Set before the command runs, so that even an immediate error finds it true.
        m_isSaving = true;
        m_profile.changeUserName.Execute(m_nameInput.Text);
        ClosePopupWindow();
    }
}
