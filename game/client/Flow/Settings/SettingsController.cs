/*
 * Holds the player's settings as properties and connects each to the engine or audio call that
 * puts it into effect. Initialize attaches the handlers and then loads the stored values; loading
 * assigns the value, which raises ValueChanged, so the start and later changes take the same path.
 * Dispose detaches the same handlers.
 */
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client.Settings;

/// <summary>Keeps the player's settings and applies each as soon as it changes.</summary>
public sealed class SettingsController : IInitializable, IDisposable
{
    public const string QUALITY_KEY = "settings/quality";
    public const string LANGUAGE_KEY = "settings/language";

    public FloatSettingsProperty sfx { get; } = new("settings/sfx", 1);
    public FloatSettingsProperty music { get; } = new("settings/music", 1);
    public IntSettingsProperty fps { get; } = new("settings/fps", 60);
    public IntSettingsProperty quality { get; } = new(QUALITY_KEY, 1);
    public LocaleSettingsProperty language { get; } = new(LANGUAGE_KEY);

    [Dependency] private IAudioSystem audioSystem { get; set; } = null!;

    public void Initialize()
    {
        sfx.ValueChanged += audioSystem.SetSfxVolume;
        music.ValueChanged += audioSystem.SetMusicVolume;
        fps.ValueChanged += SetFrameRate;
        quality.ValueChanged += SetQuality;
        language.ValueChanged += SetLanguage;
        // The handlers must be attached by now: a value loaded earlier would sit in its property
        // without reaching the audio system or the engine.
        sfx.Load();
        music.Load();
        fps.Load();
        quality.Load();
        language.Load();
    }

    public void Dispose()
    {
        sfx.ValueChanged -= audioSystem.SetSfxVolume;
        music.ValueChanged -= audioSystem.SetMusicVolume;
        fps.ValueChanged -= SetFrameRate;
        quality.ValueChanged -= SetQuality;
        language.ValueChanged -= SetLanguage;
    }

    private static void SetFrameRate(int value) => Window.SetFrameRate(value, verticalSync: true);

    private static void SetQuality(int value) => Quality.Level = value;

    private static void SetLanguage(string value) => Localization.Language = value;
}
