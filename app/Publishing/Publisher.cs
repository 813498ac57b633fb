using Ambervale.Net.Auth.Command;
using AV.Q4.Logs;
using AV.Q4.Server.ConfigServer;
using AV.Q4.Server.MetaServerNet;
using Quarry.App.Checking;
using Quarry.Engine;
using Quarry.Services;

namespace Quarry.App.Publishing;

/// <summary>
/// Gives players the game's data under a version: `--publish VERSION`. Their games take it at the next start, so nothing is
/// sent that has mistakes.
/// </summary>
public static class Publisher
{
    private const string Server = "https://game.quarry.test";
    private const int SecondsForFile = 30;

    public static int Run(string version)
    {
        GameCheck.Prepare();
        // This program prints each mistake with its file and line, so the readers needn't log it.
        LogMain.InitNoLogs();
        LocalServers.FindElsewhere();
        var publishing = Publish("content", version, Environment.GetEnvironmentVariable("QUARRY_API_TOKEN"));
        while (!publishing.IsCompleted)
        {
            GameLoop.RunFrame(0.01f);
            Thread.Sleep(10);
        }
        var reasons = publishing.Exception is { } failure ? [failure.GetBaseException().Message] : publishing.Result;
        foreach (var reason in reasons) Console.WriteLine(reason);
        Console.WriteLine(reasons.Count == 0 ? $"Players get version {version} at their next start." : "Nothing was published.");
        return reasons.Count == 0 ? 0 : 1;
    }

    /// <returns>Why nothing was published; empty when it was.</returns>
    public static async Task<List<string>> Publish(string content, string version, string? token)
    {
        if (string.IsNullOrEmpty(token)) return ["Whoever publishes needs the servers' token in QUARRY_API_TOKEN."];
        var mistakes = GameCheck.Run(content);
        if (mistakes.Count > 0) return [.. mistakes.Select(m => m.Message)];
        return await Send(Path.Combine(content, "Configs"), version, token) is { } refusal ? [refusal] : [];
    }

    /// <summary>Sends every file, changed or not: a version replaces the whole one before.</summary>
    /// <returns>Why it didn't work; null when it did.</returns>
    public static async Task<string?> Send(string folder, string version, string token)
    {
        var network = new NetworkService(new NetworkSettings(Server), token) { timeout = SecondsForFile };
        var files = ConfigFile.ReadFolder(folder).Select(f => new SetConfigCommand(f.Name, f.Text, version));
        foreach (PublishingCommand command in (PublishingCommand[])[.. files, new SetConfigsToCdnCommand(version)])
        {
            try
            {
                await network.ExecuteCommand(command);
            }
            catch (AuthorizationException)
            {
                return "The servers refuse this token.";
            }
            if (!command.Success) return command.ErrorMessage;
        }
        return null;
    }
}
