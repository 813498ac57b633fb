/*
 * Defines how a failed config load is reported: unreadable files and broken rules each get their
 * own exception, and a catch of ConfigException takes both. Rules throws the second kind from a
 * plain condition.
 */
namespace AV.Q4.Shared.Configs;

public class ConfigException : Exception
{
    public ConfigException() { }

    public ConfigException(string message) : base(message) { }

    public ConfigException(string message, Exception inner) : base(message, inner) { }
}

/// <summary>A file that is missing or can't be read.</summary>
public sealed class ConfigLoadingException : ConfigException
{
    public ConfigLoadingException() { }

    /// <summary>
    /// A lone string is the file name here, not the message as in the base class.
    /// </summary>
    public ConfigLoadingException(string fileName) : base($"Error loading config \"{fileName}\"") { }

    public ConfigLoadingException(string message, string fileName) : base($"Error loading config \"{fileName}\": {message}") { }

    public ConfigLoadingException(string fileName, Exception inner) : base($"Loading config \"{fileName}\" exception", inner) { }
}

/// <summary>A record that breaks a rule.</summary>
public sealed class ConfigValidationException : ConfigException
{
    public ConfigValidationException() { }

    public ConfigValidationException(string message) : base(message) { }

    public ConfigValidationException(string message, Exception inner) : base(message, inner) { }
}

internal static class Rules
{
    /// <summary>The first broken rule ends the loading of all configs.</summary>
    public static void Refuse(bool isBroken, string message)
    {
        // Callers evaluate the condition and the message before the call, so a value that may be
        // null needs its own Refuse ahead of those that read through it.
        if (isBroken) throw new ConfigValidationException(message);
    }

    public static bool IsEmpty(this string? text) => string.IsNullOrEmpty(text);
}
