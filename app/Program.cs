using Quarry.App.Bench;
using Quarry.App.Drive;

namespace Quarry.App;

public static class Program
{
    public static int Main(string[] args)
    {
        if (args is ["--bench", ..]) return Benches.Run(args.ElementAtOrDefault(1));
        try
        {
            return new GameRunner(Options.Parse(args)).Run();
        }
        catch (Exception e) when (e is ArgumentException or FileNotFoundException or ScriptException)
        {
            Console.Error.WriteLine(e.Message);
            return 2;
        }
    }
}
