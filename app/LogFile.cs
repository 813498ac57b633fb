using System.Text;

namespace Quarry.App;

/// <summary>
/// Keeps what the program says in the player's folder, this run's and the last one's: started from the desktop, it has
/// no console.
/// </summary>
internal sealed class LogFile : TextWriter
{
    private readonly TextWriter m_console;
    private TextWriter? m_file;

    private LogFile(TextWriter console, TextWriter? file) => (m_console, m_file) = (console, file);

    public override Encoding Encoding => m_console.Encoding;

    public static string PathIn(string folder) => Path.Combine(folder, "log.txt");

    public static void Begin(string folder)
    {
        var path = PathIn(folder);
        TextWriter? file = null;
        try
        {
            if (File.Exists(path)) File.Move(path, Path.Combine(folder, "log-before.txt"), overwrite: true);
            file = Synchronized(new StreamWriter(path) { AutoFlush = true });
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine($"There will be no log file: {e.Message}");
        }
        Console.SetOut(new LogFile(Console.Out, file));
        Console.SetError(new LogFile(Console.Error, file));
        AppDomain.CurrentDomain.UnhandledException += (_, crash) => file?.WriteLine(crash.ExceptionObject);
    }

    public override void Write(char value) => Write(value.ToString());

    public override void Write(string? value)
    {
        m_console.Write(value);
        try
        {
            m_file?.Write(value);
        }
        catch (IOException)
        {
            // The disk is full: the game goes on without a log file.
            m_file = null;
        }
    }

    public override void WriteLine(string? value) => Write(value + NewLine);

    public override void Flush() => m_console.Flush();
}
