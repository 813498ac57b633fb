using System.Text.RegularExpressions;
using Ambervale;
using Ambervale.Lodestar;
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;

namespace Quarry.App.Drive;

/// <summary>What scripts can do in the hub, beyond its input.</summary>
internal static class HubVerbs
{
    /// <summary>True while the hub waits for an answer of its server and covers all its buttons.</summary>
    public static bool IsBusy =>
        ServiceLocator.Find<IUIService>()?.GetController(Controllers.HELP_CONTROLLER)
            ?.GetWindow(Ambervale.Lodestar.Services.ScreenService.Windows.BLOCKING_SCREEN) is { state: WindowState.OPEN };

    public static void Add(ScriptRunner runner)
    {
        runner.Add("hub", Open);
        runner.Add("popup", HubPopups.Open);
        runner.Add("mailed", TypeMailedCode);
        // Scripts that start as a veteran are about other things, so event banners over the game are closed for them.
        if (Environment.GetEnvironmentVariable("QUARRY_HUB_START") == "veteran")
            LodestarAPI.events.EventBannerOpenedEvent += _ => CloseBanner().Forget();
    }

    /// <summary>Waits until the hub's server has answered, but for 10 seconds at most.</summary>
    public static IEnumerable<bool> WaitWhileBusy() => ScriptRunner.Frames(10).TakeWhile(_ => IsBusy);

    /// <summary>hub CONTROLLER WINDOW: opens it at once, with all that holds it.</summary>
    private static IEnumerable<bool> Open(ScriptLine line)
    {
        if (ServiceLocator.Find<IUIService>() is not { } windows) throw new ScriptFailure("the hub isn't there");
        windows.Open(Enum.Parse<Controllers>(line.Value(0) + "_CONTROLLER"),
            Enum.Parse<Ambervale.Lodestar.Services.ScreenService.Windows>(line.Value(1)));
        yield return true;
    }

    private static async Task CloseBanner()
    {
        await Wait.Frame();
        ServiceLocator.Get<EventViewModel>().closeEventBanner.Execute();
    }

    /// <summary>mailed: types the code from the newest mail that the servers sent.</summary>
    private static IEnumerable<bool> TypeMailedCode(ScriptLine line)
    {
        var outbox = new DirectoryInfo(Path.Combine(Application.DataPath, "Servers", "outbox"));
        var mail = (outbox.Exists ? outbox.GetFiles().MaxBy(f => f.Name) : null) ?? throw new ScriptFailure("there is no mail");
        InputFeed.Type(Regex.Match(File.ReadAllText(mail.FullName), @"(?:code is|код:) (\d+)").Groups[1].Value);
        yield return true;
    }
}
