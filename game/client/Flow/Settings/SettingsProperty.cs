/*
 * Stores single settings in the engine's preferences and tells listeners about each assignment.
 * The base class owns the value and the order of an assignment, while the subclasses supply the
 * matching Preferences calls. Load goes through the setter too, so a loaded value is announced and
 * written back, and on a first run the default gets stored.
 */
using Quarry.Engine;
using Quarry.Engine.Files;

namespace AV.Q4.Client.Settings;

/// <summary>One thing that the player sets on this machine. Every assignment is applied and written at once.</summary>
public abstract class SettingsProperty<T>(string key, T defaultValue)
{
    protected readonly string m_key = key;
    protected readonly T m_defaultValue = defaultValue;
    private T m_value = defaultValue;

    public event Action<T>? ValueChanged;

    public T value
    {
        get => m_value;
        // There is no comparison with the old value: assigning the same one again calls the
        // handlers and writes again. A handler that throws keeps the value from being saved.
        set
        {
            m_value = value;
            ValueChanged?.Invoke(value);
            Save(value);
        }
    }

    public abstract void Load();

    public abstract void Save(T value);
}

public sealed class FloatSettingsProperty(string key, float defaultValue) : SettingsProperty<float>(key, defaultValue)
{
    public override void Load() => value = Preferences.GetFloat(m_key, m_defaultValue);

    public override void Save(float value)
    {
        Preferences.Set(m_key, value);
        Preferences.Save();
    }
}

public sealed class IntSettingsProperty(string key, int defaultValue) : SettingsProperty<int>(key, defaultValue)
{
    public override void Load() => value = Preferences.GetInt(m_key, m_defaultValue);

    public override void Save(int value)
    {
        Preferences.Set(m_key, value);
        Preferences.Save();
    }
}

public class StringSettingsProperty(string key, string defaultValue) : SettingsProperty<string>(key, defaultValue)
{
    public override void Load() => value = Preferences.GetString(m_key, m_defaultValue);

    public override void Save(string value)
    {
        Preferences.Set(m_key, value);
        Preferences.Save();
    }
}

/// <summary>The code of a language; without one that exists, the language of the moment.</summary>
public sealed class LocaleSettingsProperty(string key) : StringSettingsProperty(key, "")
{
    /// <summary>
    /// Falls back to the language in force, not to m_defaultValue.
    /// </summary>
    public override void Load() => value = Preferences.GetString(m_key, Localization.Language);

    /// <summary>
    /// The check concerns only what is written: the handlers have already had the value as given,
    /// and Localization.Language is read after they have run.
    /// </summary>
    public override void Save(string value) => base.Save(Localization.Languages.Contains(value) ? value : Localization.Language);
}
