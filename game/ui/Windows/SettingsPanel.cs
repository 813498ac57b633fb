/*
 * Lets the player change sound, frame rate, quality and language, and quit the game. The selectors
 * are filled and wired once at creation, and from then on each change is written straight to the
 * settings controller. Every opening reads the stored values back into the selectors and switches
 * gameplay to the empty state, and closing restores the state from before. Quitting away from home
 * takes two presses, with the first changing the button's text to say what it means.
 */
using System.Globalization;
using AV.Q4.Client.Core.InteractiveObjects;
using AV.Q4.Client.Gameplay;
using AV.Q4.Client.Settings;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>Sound, picture and language. Every choice holds at once; the game waits meanwhile.</summary>
public sealed class SettingsPanel : TweenedWindow
{
    /// <summary>
    /// The position itself is what gets stored as quality, so reordering these changes the meaning
    /// of values already saved.
    /// </summary>
    private static readonly string[] m_quality = ["settings_low", "settings_med", "settings_high"];
    /// <summary>
    /// Here the rate is stored and not its position: the third choice writes 90.
    /// </summary>
    private static readonly int[] m_fps = [30, 60, 90];
    private static readonly (string Code, string Name)[] m_languages = [("en", "English"), ("ru", "Русский")];

    [Authored] private Button? m_closeButton;
    [Authored] private HorizontalSelector m_sfxSelector = null!;
    [Authored] private HorizontalSelector m_musicSelector = null!;
    [Authored] private HorizontalSelector m_fpsSelector = null!;
    [Authored] private HorizontalSelector m_qualitySelector = null!;
    [Authored] private HorizontalSelector m_languageSelector = null!;

    [Authored] private Button? m_quitButton;
    [Authored] private Label? m_quitText;
    [Authored(Meaning = "Says what else the player misses by quitting now")] private Label? m_quitWarning;

    private GameplayStateType m_prevState;
    /// <summary>
    /// True after the first press of quit away from home. Each opening resets it, so closing the
    /// window takes the question back.
    /// </summary>
    private bool m_isWarned;

    [Dependency] private SettingsController settingsController { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IGameplayStateMachine gameplayStateMachine { get; set; } = null!;
    [Dependency] private LocationPayout payout { get; set; } = null!;

    protected override void OnOpening()
    {
        Fetch();
        m_isWarned = false;
        m_quitText?.Key = "quit_game";
        m_quitWarning.ShowWord(null);
        // Has to be read before the switch below, or the state to return to would be lost.
        m_prevState = gameplayStateMachine.currentGameplayType;
        gameplayStateMachine.SwitchTo(GameplayStateType.EMPTY);
    }

    protected override void OnClosed()
    {
        // A fight may have ended meanwhile, and with it the mode before.
        if (gameplayStateMachine.currentGameplayType == GameplayStateType.EMPTY) gameplayStateMachine.SwitchTo(m_prevState);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // Off comes first, so that the selector's index 0 or 1 can be stored directly as the value
        // for sound and music.
        LocalizedString[] onOff = [LocalizationExtensions.CreateStringUI("off"), LocalizationExtensions.CreateStringUI("on")];
        m_sfxSelector.SetValues(onOff);
        m_musicSelector.SetValues(onOff);
        m_fpsSelector.SetValues([.. m_fps.Select(f => f.ToString(CultureInfo.InvariantCulture))]);
        m_qualitySelector.SetValues([.. m_quality.Select(key => LocalizationExtensions.CreateStringUI(key))]);
        m_languageSelector.SetValues([.. m_languages.Select(l => l.Name)]);
        m_closeButton?.Clicked.Add(CloseNow);
        m_quitButton?.Clicked.Add(Quit);
        // The handlers are attached after the lists are filled, so that filling them can't write
        // to the settings.
        m_sfxSelector.ValueChanged += i => settingsController.sfx.value = i;
        m_musicSelector.ValueChanged += i => settingsController.music.value = i;
        m_fpsSelector.ValueChanged += i => settingsController.fps.value = m_fps[i];
        m_qualitySelector.ValueChanged += i => settingsController.quality.value = i;
        m_languageSelector.ValueChanged += i => settingsController.language.value = m_languages[i].Code;
    }

    /// <summary>Away from home that ends the trip, so the player is asked once more.</summary>
    private void Quit()
    {
        // At home there is no trip to lose, so the first press quits. Elsewhere the first press
        // only warns and the second one arrives here.
        if (m_isWarned || gameState.currentLocationId == LocationUtils.HOME_LOCATION_ID)
        {
            GameLoop.Quit();
            return;
        }
        m_isWarned = true;
        // The first road begins anew at the next start.
        if (LocationUtils.HasTutorial(gameState.currentLocationId))
        {
            m_quitText?.Key = "quit_trip";
            return;
        }
        // Worked out at the first press and not refreshed, so the text tells how things stood at
        // that moment.
        var leaving = payout.Decide(WayOut.QUIT);
        m_quitText?.Key = leaving.finds == Finds.PAID ? "quit_peace" : "quit_fight";
        m_quitWarning.ShowWord(leaving.word);
    }

    /// <summary>At every opening, since the hub has settings of its own and the language is the same in both.</summary>
    private void Fetch()
    {
        // Any value other than 0 counts as on, so a stored 5 shows as index 1.
        m_sfxSelector.UpdateView(settingsController.sfx.value != 0 ? 1 : 0);
        m_musicSelector.UpdateView(settingsController.music.value != 0 ? 1 : 0);
        var fps = Array.IndexOf(m_fps, settingsController.fps.value);
        // A stored rate that isn't in the list, such as 45, is shown as index 1, which is 60. The
        // stored value isn't changed by this line.
        m_fpsSelector.UpdateView(fps < 0 ? 1 : fps);
        m_qualitySelector.UpdateView(settingsController.quality.value);
        m_languageSelector.UpdateView(Array.FindIndex(m_languages, l => l.Code == settingsController.language.value));
    }
}
