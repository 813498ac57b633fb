using Quarry.App.Bench;
using Quarry.App.Checking;
using Quarry.App.Drive;
using Quarry.App.Publishing;

namespace Quarry.App;

public static class Program
{
    public static int Main(string[] args)
    {
        if (args is ["--bench", ..]) return Benches.Run(args.ElementAtOrDefault(1));
        if (args is ["--check", var source]) return Check(source);
        if (args is ["--publish", var version]) return Publisher.Run(version);
        try
        {
            return new GameRunner(Options.Parse(args)).Run();
        }
        catch (Exception e) when (e is ArgumentException or FileNotFoundException or DirectoryNotFoundException or ScriptException)
        {
            StartFailure.Show(e.Message, args.Contains("--drive"));
            return 2;
        }
    }

    /// <summary>Names every mistake in authored content, in the form in which builds show errors.</summary>
    private static int Check(string source)
    {
        GameCheck.Prepare();
        var mistakes = GameCheck.Run(source);
        foreach (var mistake in mistakes) Console.WriteLine($"{mistake.File}({mistake.Line}): error : {mistake.Reason}");
        // Where there is a mistake, it has been named already.
        foreach (var slip in GameCheck.FindSlips(source).Where(s => !mistakes.Exists(m => (m.File, m.Line) == (s.File, s.Line))))
            Console.WriteLine($"{slip.File}({slip.Line}): warning : Perhaps a slip: {slip.Reason}");
        if (PlacementCheck.Run(source) is { Count: > 0 } unused)
            Console.WriteLine($"{unused.Count} classes stand nowhere: {string.Join(", ", unused)}");
        Console.WriteLine(mistakes.Count == 0 ? "The content is right." : $"{mistakes.Count} mistakes.");
        return mistakes.Count == 0 ? 0 : 1;
    }
}
