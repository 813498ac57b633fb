/*
 * Decides which writer a logger gets for its tag. Initialize or InitNoLogs sets up one writer for
 * each verbosity level, and GetLogWriter picks among them and caches the choice by tag. Without
 * either, the first lookup sets up a fallback that writes to the engine's log. All of this state
 * is guarded by Lock, which Log.Write holds too.
 */
using AV.Q4.Logs.LogWriters;

namespace AV.Q4.Logs;

/// <summary>Which writers a logger's messages reach, by its tag's verbosity.</summary>
public static class LogMain
{
    /// <summary>
    /// Filled beforehand with the entries given to Initialize, then by the first lookup of each
    /// other tag.
    /// </summary>
    private static readonly Dictionary<string, ILogWriter> m_logWritersCache = [];
    private static readonly List<LogConfig> m_logConfigs = [];
    /// <summary>
    /// Indexed by VerbosityLevel; null until the setup or the first lookup.
    /// </summary>
    private static ILogWriter[]? m_appendersByThreshold;

    public static bool initialized { get; private set; }

    /// <summary>
    /// The same thread may enter it again, which the code relies on: Log.Write calls GetLogWriter,
    /// and the Initialize overloads call each other, with the lock held.
    /// </summary>
    internal static Lock Lock { get; } = new();

    public static string GetTag(Type type) => GetTag(type.Name);

    public static ILogWriter GetLogWriter(string tag)
    {
        lock (Lock)
        {
            if (m_logWritersCache.TryGetValue(tag, out var known)) return known;
            if (m_appendersByThreshold == null)
            {
                var fallback = new EngineLogWriter();
                m_appendersByThreshold = MakeThresholds(fallback);
                // Written straight to the fallback, as no logger is needed for that. It comes
                // once, since the thresholds are now set; initialized stays false.
                fallback.Write(MessageType.WARN, "LogMain", "Logs are not initialized", null, null);
            }
            return m_logWritersCache[tag] = m_appendersByThreshold[(int)LevelOf(tag)];
        }
    }

    public static void Initialize(params ILogWriter[] writers)
    {
        if (writers.Length == 0) throw new ArgumentException("There are should be at least one log writer");
        lock (Lock)
        {
            m_appendersByThreshold = MakeThresholds(writers.Length == 1 ? writers[0] : new CompoundLogWriter(writers));
            // Forgets choices that point to the previous writers. A logger that has already
            // written keeps its own.
            m_logWritersCache.Clear();
            initialized = true;
        }
    }

    /// <param name="entries">Qualified class names with their levels; of classes with the same short name the first counts.</param>
    public static void Initialize(ILogWriter writer, ILogWriter storageWriter, IReadOnlyList<(string ClassName, VerbosityLevel Level)> entries)
    {
        lock (Lock)
        {
            // Has to come first: it makes the thresholds that the entries index and clears the
            // cache they go into.
            Initialize(writer, storageWriter);
            foreach (var (className, level) in entries)
            {
                m_logWritersCache.TryAdd(GetTag(className), m_appendersByThreshold![(int)level]);
                m_logConfigs.Add(new LogConfig { nameSpace = className, verbosityLevel = level });
            }
        }
    }

    /// <summary>For programs that keep no messages.</summary>
    public static void Initialize(ILogWriter writer, params (Type Class, VerbosityLevel Level)[] entries)
    {
        lock (Lock)
        {
            // The brackets choose the overload for an array of writers; a bare argument would fit
            // this method as well.
            Initialize([writer]);
            // Unlike the overload with class names, this throws if two classes share a short name.
            foreach (var (type, level) in entries) m_logWritersCache.Add(GetTag(type), m_appendersByThreshold![(int)level]);
        }
    }

    public static void InitNoLogs()
    {
        lock (Lock)
        {
            var muted = new MutedLogWriter();
            // One for each of the five levels, so that any level finds an entry.
            m_appendersByThreshold = [muted, muted, muted, muted, muted];
            m_logWritersCache.Clear();
            initialized = true;
        }
    }

    /// <summary>As at the start of the program, for tests.</summary>
    internal static void Reset()
    {
        lock (Lock)
        {
            m_logWritersCache.Clear();
            m_logConfigs.Clear();
            m_appendersByThreshold = null;
            initialized = false;
        }
    }

    /// <summary>The short name, also of generic and nested classes.</summary>
    private static string GetTag(string className)
    {
        // "A.B+C`1" is cut after the "+" to "C`1" and then to "C". Without a separator the search
        // gives -1, and the name stays whole.
        var name = className[(className.LastIndexOfAny(['.', '+']) + 1)..];
        var generic = name.IndexOf('`');
        return generic < 0 ? name : name[..generic];
    }

    /// <summary>
    /// The order must be that of VerbosityLevel, because the level is the index: DEBUG is 0 and
    /// OFF, the muted writer, is 4.
    /// </summary>
    private static ILogWriter[] MakeThresholds(ILogWriter root) =>
    [
        new ThresholdLogWriter(VerbosityLevel.DEBUG, root),
        new ThresholdLogWriter(VerbosityLevel.INFO, root),
        new ThresholdLogWriter(VerbosityLevel.WARN, root),
        new ThresholdLogWriter(VerbosityLevel.ERROR, root),
        new MutedLogWriter(),
    ];

    /// <summary>
    /// A tag that no entry fits gets DEBUG, the lowest threshold.
    /// </summary>
    private static VerbosityLevel LevelOf(string tag) =>
        m_logConfigs.Find(c => tag.Contains(c.nameSpace, StringComparison.Ordinal))?.verbosityLevel ?? VerbosityLevel.DEBUG;
}
