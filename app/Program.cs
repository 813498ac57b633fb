using Quarry.App.Bench;

namespace Quarry.App;

public static class Program
{
    public static int Main(string[] args)
    {
        if (args is ["--bench", ..]) return Benches.Run(args.ElementAtOrDefault(1));
        return 0;
    }
}
