namespace Quarry.Services;

/// <summary>
/// Runs the servers alone:
/// `services [--port N] [--log-port N] [--data DIR] [--media DIR] [--configs DIR] [--hub DIR] [--fault "SERVER SWITCHES"]...`,
/// for example `--fault "cloud delay=3"`.
/// </summary>
public static class Program
{
    public static async Task<int> Main(string[] args)
    {
        string? Value(string name) => Array.IndexOf(args, name) is >= 0 and var at && at + 1 < args.Length ? args[at + 1] : null;

        var logPort = int.Parse(Value("--log-port") ?? "13000");
        await using var services = await LocalServices.Start(new LocalServicesOptions
        {
            DataPath = Value("--data") ?? Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData,
                Environment.SpecialFolderOption.Create), "Quarry"),
            MediaPath = Value("--media"),
            ConfigPath = Value("--configs"),
            HubPath = Value("--hub"),
            EndsBySignal = true,
            IsShared = true,
            Port = int.Parse(Value("--port") ?? "5080"),
            LogPort = logPort,
        });
        if (services.Logs == null)
        {
            Console.Error.WriteLine(
                $"Another program listens on port {logPort} and would get the players' logs. End it, or choose another with --log-port.");
            return 1;
        }
        for (var i = 0; i + 1 < args.Length; i++)
        {
            if (args[i] == "--fault" && args[i + 1].Split(' ', 2) is [var server, var switches]) services.SetFault(server, Fault.Parse(switches));
        }
        Console.WriteLine($"{services.Address} for {string.Join(", ", services.Hosts)}");
        await services.WaitForEnd();
        return 0;
    }
}
