/*
 * Checks the way of a log line from a Log through the writers given to LogMain.Initialize, and the
 * formats, levels and store used on that way. Two sinks are watched: m_console gets what reaches
 * the engine's log, m_storage what the storage writer keeps. The interceptor passes lines of the
 * engine on to the writers, so a line could come round twice if the two directions weren't kept
 * apart. LogMain, EngineLog and the interceptor are static, hence the setup before each test.
 */
using AV.Q4.Logs;
using AV.Q4.Logs.Formatting;
using AV.Q4.Logs.LogWriters;
using Quarry.Engine;

namespace Quarry.Toolkit.Tests;

public class LogTests : IDisposable
{
    private readonly List<string> m_console = [];
    private readonly StorageLogWriter m_storage = new(EngineLogWriter.DefaultFormat);

    public LogTests()
    {
        GameLoop.Reset();
        EngineLog.Sink = line => m_console.Add($"{line.Type}|{line.Message}");
        LogMain.Initialize(new EngineLogWriter(), m_storage);
        EngineLogInterceptor.StartIntercept();
    }

    /// <summary>
    /// The interception is static and would otherwise go on into other tests.
    /// </summary>
    public void Dispose() => EngineLogInterceptor.StopIntercept();

    /// <summary>
    /// With -1 the store gives all its messages, the oldest first.
    /// </summary>
    private string[] Stored => [.. m_storage.messageStorage.GetLastMessages(-1).Select(m => m.ToString())];

    [Fact]
    public void Lines_of_the_game_and_of_the_engine_are_shown_once_and_kept_once()
    {
        ILog log = new Log("Tag" + Guid.NewGuid());
        log.Warning("from the game");
        log.Debug("never");
        Assert.Equal("Warning|[" + ((Log)log).tag + "] from the game ", Assert.Single(m_console));
        EngineLog.Info("from the engine");
        // The engine's line is already on the console when the interceptor gets it, so it may be
        // added to the store but not written to the console again.
        Assert.Equal(2, m_console.Count);
        Assert.Equal(["WARN [" + ((Log)log).tag + "] from the game ", "INFO [ENGINE] from the engine "], Stored);
    }

    [Theory]
    [InlineData(VerbosityLevel.DEBUG, "IWEF")]
    [InlineData(VerbosityLevel.WARN, "WEF")]
    [InlineData(VerbosityLevel.ERROR, "EF")]
    [InlineData(VerbosityLevel.OFF, "")]
    public void A_threshold_lets_worse_things_through(VerbosityLevel level, string expected)
    {
        var kept = new StorageLogWriter("{%message}");
        // The level is set for a dotted name, while the log below has only its last part as a tag,
        // so that part has to be enough for a match.
        LogMain.Initialize(new MutedLogWriter(), kept, [("Some.Name" + level, level)]);
        ILog log = new Log("Name" + level);
        log.Info("I");
        log.Warning("W");
        log.Error("E");
        log.Fatal("F");
        Assert.Equal(expected, string.Concat(kept.messageStorage.GetLastMessages(-1).Select(m => m.text)));
    }

    [Fact]
    public void Levels_reach_generic_classes_too()
    {
        var kept = new StorageLogWriter("{%message}");
        // The level is set for the open generic type, and the log is made for Generic<int>; the
        // type argument must not hinder the match.
        LogMain.Initialize(new MutedLogWriter(), kept, [(typeof(Generic<>).FullName!, VerbosityLevel.OFF)]);
        ILog log = new Log<Generic<int>>();
        log.Error("quiet");
        Assert.Empty(kept.messageStorage.GetLastMessages(-1));
    }

    [Fact]
    public void A_failing_writer_loses_no_line_of_the_others()
    {
        // The unclosed brace makes the first writer's format unusable, and the storage writer
        // after it must still get the line.
        LogMain.Initialize(new ConsoleLogWriter("{0"), m_storage);
        new Log("Tag" + Guid.NewGuid()).Write(MessageType.INFO, "kept", null, null);
        Assert.Single(Stored);
    }

    [Fact]
    public void Formats_name_their_values_in_any_order_with_width_and_format()
    {
        var formatter = new Formatter("{%thread}|{%utcdate:yyyy}|{%level,-6}|%tag");
        // The level is padded to six characters. Without braces, %tag is expected to give 1 and
        // not the tag "t".
        Assert.Equal($"{Environment.CurrentManagedThreadId}|{DateTime.UtcNow:yyyy}|FATAL |1", formatter.Format(MessageType.FATAL, "t", "m"));
    }

    [Fact]
    public void The_store_drops_the_oldest_lines_and_survives_a_trip_through_its_binary_form()
    {
        var storage = new MessageStorage();
        for (var i = 1; i <= 8207; i++) storage.Add(MessageType.INFO, "№ " + i);
        // Of 8207 messages 8196 remain, so the 11 oldest are gone and "№ 12" comes first. The sign
        // № is not ASCII and also tries the encoding of the binary form below.
        Assert.Equal((8196, "№ 12"), (storage.count, storage.GetLastMessages(-1)[0].text));
        using var stream = new MemoryStream();
        storage.WriteTo(new BinaryWriter(stream));
        stream.Position = 0;
        Assert.Equal(storage.GetLastMessages(-1), MessageStorage.ReadFrom(new BinaryReader(stream)).GetLastMessages(-1));
    }

    private sealed class Generic<T>;
}
