/*
 * Turns log messages into text by a format whose named placeholders become the numbers of
 * string.Format. The constructor does this translation and remembers which providers the format
 * uses. Format then fills one argument array, first with the four values passed in and then with
 * those of the providers, in the order in which they got their numbers. Providers added through
 * AddDataProvider are seen only by formatters constructed later.
 */
using System.Diagnostics;
using System.Globalization;
using System.Text;
using Quarry.Engine;

namespace AV.Q4.Logs.Formatting;

/// <summary>Fills a placeholder of log formats.</summary>
public interface IFormatterValueProvider
{
    /// <summary>The placeholder, beginning with "%".</summary>
    string name { get; }

    /// <summary>
    /// Asked anew for each message. An object rather than a string, so that a format such as
    /// {%date:HH:mm} can still shape the value.
    /// </summary>
    object GetValue();
}

/// <summary>
/// Makes one line of each message, by a format with placeholders in braces: "[{%tag}] {%message}". The format is
/// translated once; a call only fills in the values.
/// </summary>
public sealed class Formatter
{
    private const int PASSED_PARAMETERS_COUNT = 4;

    private static readonly List<IFormatterValueProvider> s_valueProviders =
    [
        new Provider("%newline", () => Environment.NewLine),
        new Provider("%date", () => DateTime.Now),
        new Provider("%utcdate", () => DateTime.UtcNow),
        new Provider("%thread", () => Environment.CurrentManagedThreadId),
        new Provider("%stacktrace", DescribeStack),
        new Provider("%engineframe", () => Time.Frame),
        new Provider("%enginetime", () => (float)Time.RealNow),
    ];

    private readonly string m_formatString;
    /// <summary>
    /// Reused by each call, so two threads must not format with the same object at once; Log.Write
    /// holds a lock around it.
    /// </summary>
    private readonly object[] m_args;
    private readonly List<IFormatterValueProvider> m_providersInUse = [];

    public Formatter(string formatString, params IFormatterValueProvider[] valueProviders)
    {
        // "[{%tag}] {%message}" becomes "[{1}] {2}". Since this is plain replacing, a provider's
        // name must not begin with one of these four: "%tagged" would turn into "1ged".
        formatString = formatString.Replace("%level", "0").Replace("%tag", "1").Replace("%message", "2").Replace("%exception", "3");
        foreach (var provider in s_valueProviders.Concat(valueProviders))
        {
            if (!formatString.Contains(provider.name, StringComparison.Ordinal)) continue;
            // Numbers go on after the four fixed ones: the first provider found gets 4, the next
            // 5. Once replaced, a name is gone from the format, so a later provider of the same
            // name is passed over.
            formatString = formatString.Replace(provider.name, (PASSED_PARAMETERS_COUNT + m_providersInUse.Count)
                .ToString(CultureInfo.InvariantCulture));
            m_providersInUse.Add(provider);
        }
        m_formatString = formatString;
        m_args = new object[PASSED_PARAMETERS_COUNT + m_providersInUse.Count];
    }

    /// <summary>Adds a placeholder to all formatters made from now on.</summary>
    public static void AddDataProvider(IFormatterValueProvider provider)
    {
        if (!provider.name.StartsWith('%')) throw new ArgumentException("Data provider name should start with '%'", nameof(provider));
        // A provider of the same name is replaced, so even the built-in ones can be exchanged.
        s_valueProviders.RemoveAll(p => p.name == provider.name);
        s_valueProviders.Add(provider);
    }

    public string Format(MessageType messageType, string tag, string message, Exception? exception = null)
    {
        m_args[0] = messageType.ToString();
        m_args[1] = tag;
        m_args[2] = message;
        m_args[3] = exception?.ToString() ?? "";
        for (var i = 0; i < m_providersInUse.Count; i++) m_args[PASSED_PARAMETERS_COUNT + i] = m_providersInUse[i].GetValue();
        // The message is an argument and not part of the format, so braces in it do no harm.
        return string.Format(CultureInfo.InvariantCulture, m_formatString, m_args);
    }

    private static string DescribeStack()
    {
        var text = new StringBuilder();
        foreach (var frame in new StackTrace(fNeedFileInfo: true).GetFrames())
        {
            var method = frame.GetMethod();
            // Leaves out the logger's and formatter's own frames, and those without a declaring
            // type. Without debug symbols the line number is 0.
            if (method?.DeclaringType is not { } type || type == typeof(Log) || type == typeof(Formatter)) continue;
            text.Append(type.FullName).Append('.').Append(method.Name).Append(" line ").Append(frame.GetFileLineNumber()).AppendLine();
        }
        return text.ToString();
    }

    private sealed class Provider(string name, Func<object> value) : IFormatterValueProvider
    {
        public string name { get; } = name;

        public object GetValue() => value();
    }
}
