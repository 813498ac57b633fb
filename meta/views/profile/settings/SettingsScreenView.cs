/*
 * Connects the settings' controls with their view models and shows the player's id and the
 * version. OnWake adds handlers and subscriptions; OnEnable lists the languages and draws the
 * switches again. A moved control sends a command, and values that come back are set silently. A
 * chosen language waits in m_wantedLanguage: a switch that arrives at it stores it in
 * ChosenLanguage and reports it, an error drops it.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.SoundService;
using Quarry.Engine;
using Quarry.Engine.Sound;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.ProfileViews;

/// <summary>Sounds, language and what support asks for: the player's id and the version.</summary>
public sealed class SettingsScreenView : Component
{
    [Authored] private Button m_copyIdButton = null!;
    [Authored] private AVFadedObjectComponent m_idCopied = null!;
    [Authored] private Label m_playerIdText = null!;
    [Authored] private Label m_versionText = null!;
    [Authored] private Toggle m_soundToggle = null!;
    [Authored] private Toggle m_musicToggle = null!;
    [Authored] private MetaDisableSlider m_soundSlider = null!;
    [Authored] private MetaDisableSlider m_musicSlider = null!;
    [Authored] private CustomDropDown m_languageDropDown = null!;

    /// <summary>The language that the player has chosen, until the server has answered.</summary>
    private SystemLanguage? m_wantedLanguage;

    private static SettingsViewModel m_settings => ServiceLocator.Get<SettingsViewModel>();
    private static LanguageViewModel m_language => ServiceLocator.Get<LanguageViewModel>();
    private static IConfigService m_configs => ServiceLocator.Get<IConfigService>();

    protected override void OnWake()
    {
        var profile = ServiceLocator.Get<ProfileViewModel>();

        Hold(profile.m_metaVersion.Subscribe(version => m_versionText.Text = version));
        // An id that isn't known yet is shown as empty text, and copied as such below.
        Hold(profile.playerId.Subscribe(id => m_playerIdText.Text = id ?? ""));
        m_copyIdButton.Clicked.Add(() =>
        {
            m_idCopied.StartFade();
            Clipboard.Text = profile.playerId.CurrentValue ?? "";
        });
        SendSounds();
        ShowSounds();
        // Lets just the switching on through; nothing in this class stops the music. Subscribing
        // delivers the present value as well, so music that is already on reaches PlayMusic on
        // waking.
        Hold(m_settings.isMusicOn.Where(isOn => isOn).Subscribe(_ => PlayMusic()));

        m_languageDropDown.onItemSelected += SwitchLanguage;
        Hold(m_configs.onConfigsUpdated.Subscribe(_ => ListLanguages()));
        Hold(m_language.onLanguageSwitched.Subscribe(_ => RememberLanguage()));
        Hold(m_language.onLanguageSwitchError.Subscribe(_ =>
        {
            // Listing again also selects the language in use, which takes back the choice that
            // failed.
            ListLanguages();
            // It may be a language that the player chose in the host's settings. The hub makes up for that by itself.
            if (m_wantedLanguage == null) return;
            // Dropped before the notice, so that a later error that wasn't caused here doesn't
            // bring up another.
            m_wantedLanguage = null;
            ServiceLocator.Get<NoticeViewModel>().addNoticeToTheQueue.Execute(NoticeType.SOMETHING_GONE_WRONG);
        }));
    }

    protected override void OnEnable()
    {
        ListLanguages();
        // The volumes of the sound buses aren't subscribed to, so they are read again whenever the
        // screen is enabled.
        ShowSwitches();
    }

    private void SendSounds()
    {
        // The commands take the new value straight from the control's event.
        m_soundToggle.Changed += m_settings.setSoundStatusCommand.Execute;
        m_musicToggle.Changed += m_settings.setMusicStatusCommand.Execute;
        m_soundSlider.slider.Changed += m_settings.setSoundVolumeCommand.Execute;
        m_musicSlider.slider.Changed += m_settings.setMusicVolumeCommand.Execute;
    }

    /// <summary>Quietly, or the controls would send back what they are told.</summary>
    private void ShowSounds()
    {
        Hold(m_settings.soundVolume.Subscribe(m_soundSlider.slider.SetSilently));
        Hold(m_settings.musicVolume.Subscribe(m_musicSlider.slider.SetSilently));
        // Either switch redraws both pairs, which does no harm since nothing is sent back.
        Hold(m_settings.isSoundOn.Subscribe(_ => ShowSwitches()));
        Hold(m_settings.isMusicOn.Subscribe(_ => ShowSwitches()));
    }

    private void ShowSwitches()
    {
        Show(m_soundToggle, m_soundSlider, m_settings.isSoundOn.CurrentValue, SoundBus.Effects);
        Show(m_musicToggle, m_musicSlider, m_settings.isMusicOn.CurrentValue, SoundBus.Music);

        // What the host has silenced is silent here, too, and only the host can change that.
        static void Show(Toggle toggle, MetaDisableSlider slider, bool isOn, SoundBus bus)
        {
            // With sounds on but the bus at 0, the toggle looks off and can't be pressed. The
            // setting itself stays on, so the toggle shows it again once it is redrawn with the
            // volume above 0.
            toggle.Interactable = bus.Volume > 0;
            toggle.SetSilently(isOn && bus.Volume > 0);
            slider.SwitchActiveState(isOn && bus.Volume > 0);
        }
    }

    private static void PlayMusic()
    {
        var audio = ServiceLocator.Get<IAudioService<AudioServiceItem>>();
        // Does nothing until the meta is open, and leaves music that is already playing alone
        // instead of starting it a second time.
        if (!ServiceLocator.Get<IMetaOpeningService>().isMetaOpened.CurrentValue || audio.IsPlaying(AudioEventsConstants.BACKGROUND_MUSIC_EVENT))
            return;
        audio.PlayEvent(AudioEventsConstants.BACKGROUND_MUSIC_EVENT);
    }

    private void ListLanguages()
    {
        // Emptied first, as the list is built on enabling, on new configs and after errors, and
        // would otherwise grow with repeats.
        m_languageDropDown.ClearItems();
        var labels = m_configs.GetConfig<LocalizationSettingsConfig>(ConfigsNames.LOCALIZATION_SETTINGS)?.lables ?? [];
        // A key that is no SystemLanguage stays in the list, since IsOffered can't be asked about
        // it; choosing it is logged in SwitchLanguage and changes nothing.
        var offered = labels.Where(l => !Enum.TryParse<SystemLanguage>(l.Key, out var language) || ChosenLanguage.IsOffered(language));
        m_languageDropDown.AddItems(offered.ToDictionary(l => l.Key, l => (object)new TextDropDownItemData { m_localeKey = l.Value }));
        // Items are found by the language's enum name, so the keys in the config have to be spelt
        // like it.
        m_languageDropDown.SelectItemWithoutAnimation(m_language.currentLanguage.CurrentValue.ToString(), false);
    }

    private void SwitchLanguage(BaseCustomDropDownItem item)
    {
        if (!Enum.TryParse<SystemLanguage>(item.id, out var language))
        {
            LogService.LogError($"Cant parse {item.id} to language", nameof(SettingsScreenView));
            return;
        }
        // Set before the command runs, because the answer's handlers read it and might be called
        // before Execute returns.
        m_wantedLanguage = language;
        m_language.switchLanguage.Execute(language);
    }

    /// <summary>A switch that failed is told, too; the next start must not make up for it.</summary>
    private void RememberLanguage()
    {
        // Without a wish the switch didn't start here and isn't stored. If French is wanted and
        // English is still in use, the switch hasn't succeeded, so the wish is kept for the error
        // handler, which then shows the notice.
        if (m_wantedLanguage is not { } wanted || wanted != m_language.currentLanguage.CurrentValue) return;
        m_wantedLanguage = null;
        // Stored before the event goes out, so that a listener that reads ChosenLanguage finds the
        // new value.
        ChosenLanguage.Value = wanted;
        LodestarAPI.events.OnLanguageChosen(wanted);
    }
}
