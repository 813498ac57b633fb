/*
 * Tests code that depends on time by running the game loop frame by frame instead of waiting. The
 * stopwatch test needs no frames, while both polling tests build a real MainCommandHandler and
 * CommandPollingService around a ScriptedServer. Run then moves the time on, and the server's list
 * of sent commands shows what was asked and when.
 */
using Ambervale.Lodestar.DataModel.Commands;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.Network;
using Quarry.Engine;
using R3;

namespace Quarry.Meta.Tests.Core;

public class TimingTests
{
    [Fact]
    public void Start_up_steps_are_timed_in_their_order_and_only_on_demand()
    {
        // Registered while timing is off, so EARLY must also be missing from the list below.
        StopWatchService.StartRegister(StopWatchService.GetInitChainStopwatchKey("EARLY"));
        Assert.Null(StopWatchService.GetResultsInit());
        StopWatchService.SetEnabling(true);
        try
        {
            foreach (var id in (string[])["LOGIN", "CONFIGS"])
            {
                StopWatchService.StartRegister(StopWatchService.GetInitChainStopwatchKey(id));
                StopWatchService.StopRegister(StopWatchService.GetInitChainStopwatchKey(id));
            }
            // This key lacks the form of the init chain and is no start-up step, so it stays out
            // of the results.
            StopWatchService.StartRegister("LoadAsset");
            Assert.Equal(["LOGIN", "CONFIGS"], StopWatchService.GetResultsInit()!.Select(r => r.Name));
        }
        finally
        {
            // The switch is static and would stay on for other tests if an assertion failed.
            StopWatchService.SetEnabling(false);
        }
    }

    [Fact]
    public void Events_are_asked_for_every_minute_but_never_in_between_a_command()
    {
        var model = Hub.CreateModel();
        EngineParts.Start();
        var server = new ScriptedServer("ok ok RETRY ok") { Hold = new TaskCompletionSource() };
        ICommandFactory factory = new CommandFactory(model);
        var queue = new MainCommandHandler(new LocalCommandsHandler(), model, model, server, server, factory, server, new CommandLocker());
        var polling = new CommandPollingService(queue, factory, server);
        var answers = 0;
        polling.onGetGameStateResponded.Subscribe(_ => answers++);
        // Hold keeps this first command unanswered, so the request for the game state has to wait
        // in the queue.
        queue.HandleCommand(factory.CreateGetUpdatesCommand(), null);
        polling.getGameStateCommand.Execute();
        Run(1);
        Assert.Equal(["get-updates"], server.Sent);
        // Hold stays set but is completed, so later commands pass it without waiting.
        server.Hold.SetResult();
        Run(1);
        Assert.Equal((1, "get-updates get-game-state"), (answers, string.Join(" ", server.Sent)));
        // This is just over a minute. The script has RETRY and ok left, and together they may
        // raise the count by only one.
        Run(61);
        Assert.Equal(2, answers);
    }

    [Fact]
    public void While_the_servers_are_silent_only_pings_ask_for_them()
    {
        var model = Hub.CreateModel();
        EngineParts.Start();
        var server = new ScriptedServer("- - - - ok") { Hosts = [] };
        ICommandFactory factory = new CommandFactory(model);
        var queue = new MainCommandHandler(new LocalCommandsHandler(), model, model, server, server, factory, server, new CommandLocker());
        var polling = new CommandPollingService(queue, factory, server);
        polling.getGameStateCommand.Execute();
        // Leaves time for the attempts that follow the first silence, so that the count taken next
        // is final.
        Run(30);
        var sent = server.Sent.Count;
        Run(130);
        Assert.Equal(sent, server.Sent.Count);
        // Once a host answers the ping, exactly one more command has to go out within about a
        // minute.
        server.Hosts = ["https://a"];
        Run(61);
        Assert.Equal(sent + 1, server.Sent.Count);
    }

    private static void Run(int seconds)
    {
        // Ten frames of 0.1 seconds make up one second.
        for (var i = 0; i < seconds * 10; i++) GameLoop.RunFrame(0.1f);
    }
}
