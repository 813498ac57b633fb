/*
 * Drives MainCommandHandler against a scripted server and checks which methods are sent, in what
 * order, and how the command ends. A test gives the server a list of answers, CreateQueue joins it
 * to a queue and the model, and Run or RunUntil turns frames of the game loop until the awaited
 * state is there. Hold keeps an answer back, so that a test can act while a command is under way.
 * Describe turns a finished command into a short text for comparing.
 */
using Ambervale.Lodestar.Constants;
using Ambervale.Lodestar.DataModel;
using Ambervale.Lodestar.DataModel.Commands;
using Ambervale.Lodestar.Services.Network;
using Quarry.Engine;
using R3;

namespace Quarry.Meta.Tests.Core;

public class CommandQueueTests
{
    private readonly Model m_model = Hub.CreateModel();

    /// <summary>
    /// Each word of the script answers one send, and "-" is no answer. Fetching configs uses up
    /// none: "MANIFEST_EXPIRED ok" covers get-updates, configs and get-updates. A login, new
    /// configs or a redirect helps a command once; the same refusal after it ends the command with
    /// SERVER_ERROR. A refused login ends it without another get-updates.
    /// </summary>
    [Theory]
    [InlineData("ok", "get-updates", "done")]
    [InlineData("NONE", "get-updates", "refused")]
    [InlineData("- - ok", "get-updates get-updates get-updates", "done")]
    [InlineData("RETRY RETRY ok", "get-updates get-updates get-updates", "done")]
    [InlineData("UNAUTHORIZED ok ok", "get-updates login get-updates", "done")]
    [InlineData("UNAUTHORIZED NONE", "get-updates login", "refused SERVER_ERROR")]
    [InlineData("UNAUTHORIZED UNAUTHORIZED", "get-updates login", "refused SERVER_ERROR")]
    [InlineData("MANIFEST_EXPIRED ok", "get-updates configs get-updates", "done")]
    [InlineData("REDIRECT ok", "get-updates get-updates", "done")]
    [InlineData("UNAUTHORIZED ok UNAUTHORIZED", "get-updates login get-updates", "refused SERVER_ERROR")]
    [InlineData("MANIFEST_EXPIRED MANIFEST_EXPIRED", "get-updates configs get-updates", "refused SERVER_ERROR")]
    [InlineData("REDIRECT REDIRECT", "get-updates get-updates", "refused SERVER_ERROR")]
    [InlineData(
        "REINITIALIZE:MODEL_VERSION_MISSMATCH REINITIALIZE:MODEL_VERSION_MISSMATCH REINITIALIZE:MODEL_VERSION_MISSMATCH REINITIALIZE:MODEL_VERSION_MISSMATCH",
        "get-updates get-player get-player get-updates", "refused SERVER_ERROR")]
    [InlineData("VERSION_MISMATCH", "get-updates", "refused VERSION_MISMATCH")]
    [InlineData("REINITIALIZE:MODEL_VERSION_MISSMATCH ok ok", "get-updates get-player get-updates", "done")]
    [InlineData("REINITIALIZE:MAINTENANCE", "get-updates", "refused MAINTENANCE")]
    [InlineData("REINITIALIZE:DOCUMENT_WAS_DELETED", "get-updates", "refused DOCUMENT_WAS_DELETED")]
    [InlineData("REINITIALIZE", "get-updates", "refused SERVER_ERROR")]
    public void Refused_and_lost_commands_are_helped_where_they_can_be(string answers, string sent, string outcome)
    {
        var server = new ScriptedServer(answers);
        Assert.Equal(outcome, Describe(Run(CreateQueue(server))));
        Assert.Equal(sent.Split(' '), server.Sent);
        // A finished command, refused or not, must lift the block, or the next command would be
        // turned away.
        Assert.Null(m_model.blockingCommand.Value);
    }

    [Fact]
    public void A_server_that_is_always_busy_gets_pauses_and_the_player_an_answer()
    {
        // Twenty answers are more than the queue will ask for, so its own limit ends the command
        // after one send and ten retries. The ten pauses take about a second each by Time.RealNow,
        // hence the range below.
        var server = new ScriptedServer(string.Join(' ', Enumerable.Repeat("RETRY", 20)));
        var start = Time.RealNow;
        Assert.Equal("refused SERVER_ERROR", Describe(Run(CreateQueue(server))));
        Assert.Equal(11, server.Sent.Count);
        Assert.InRange(Time.RealNow - start, 9, 12);
    }

    [Fact]
    public void Without_an_answer_all_gateways_are_tried_and_without_internet_none()
    {
        NetworkPaths.SetNewSortedHosts([new PingResult("https://a", 1), new PingResult("https://b", 2), new PingResult("https://c", 3)]);
        var server = new ScriptedServer("- - - - - - -");
        var offline = new List<bool>();
        m_model.isOfflineMode.Subscribe(offline.Add);
        var command = Run(CreateQueue(server));
        Assert.Equal((7, 3, "refused CONNECTION_PROBLEMS"), (server.Sent.Count, command.changeUrlCount, Describe(command)));
        Assert.Equal("https://c", NetworkPaths.currentHost);
        Assert.Equal([false, true], offline);

        // Without internet the fourth unanswered send is the last, so the "ok" in fifth place is
        // never reached.
        server = new ScriptedServer("- - - - ok") { HasInternet = false };
        Assert.Equal("refused CONNECTION_PROBLEMS", Describe(Run(CreateQueue(server))));
        Assert.Equal(4, server.Sent.Count);
    }

    [Fact]
    public void Configs_that_cant_be_had_end_the_command()
    {
        var server = new ScriptedServer("MANIFEST_EXPIRED") { HasConfigs = false };
        var command = Run(CreateQueue(server));
        Assert.Equal(("refused SERVER_ERROR", "CONFIGS_UPDATE_ERROR\ngone"), (Describe(command), command.errorMessage));
    }

    [Fact]
    public void The_model_is_up_to_date_when_the_answer_comes_and_the_next_command_may_go()
    {
        var server = new ScriptedServer("ok ok");
        var queue = CreateQueue(server);
        BaseMetaCommand? refused = null, second = null;
        var level = 0;
        // While this answer is held back the first command blocks the queue, and the next one is
        // turned away at once, before a frame has run.
        server.Hold = new TaskCompletionSource();
        queue.HandleCommand(new GetUpdatesCommand(), _ =>
        {
            // Level 5 read here shows that the answer's updates are in the model before the
            // callback runs. The command sent from inside the callback is accepted, so the block
            // is gone by then too.
            level = m_model.level.Value;
            queue.HandleCommand(new GetUpdatesCommand(), answer => second = answer);
            throw new InvalidOperationException("A faulty view must not stop the queue.");
        });
        queue.HandleCommand(new GetUpdatesCommand(), answer => refused = answer);
        Assert.StartsWith("Cant handle command while blocking command with method get-updates", refused!.errorMessage);
        server.Hold.SetResult();
        RunUntil(() => second != null);
        Assert.Equal((5, 9, "done"), (level, m_model.serverTime.Value, Describe(second!)));
    }

    [Fact]
    public void What_waits_behind_a_refused_command_is_never_sent()
    {
        var server = new ScriptedServer("NONE ok ok ok") { Hold = new TaskCompletionSource() };
        var queue = CreateQueue(server);
        BaseMetaCommand? refused = null;
        queue.HandleCommand(new GetUpdatesCommand { isBlockingCommand = false }, answer => refused = answer);
        // As none of these commands blocks, the queue takes both while the first still waits for
        // its answer.
        foreach (var name in (string[])["Ann", "Bob"]) queue.HandleCommand(new UpdatePlayerNameCommand(new() { name = name }) { isBlockingCommand = false }, null);
        server.Hold.SetResult();
        RunUntil(() => refused != null);
        Assert.Equal("refused", Describe(refused!));
        // The queue goes on with the next command, and the commands that waited behind the refused one are never sent.
        Assert.Equal("done", Describe(Run(queue)));
        Assert.Equal(["get-updates", "get-updates"], server.Sent);
    }

    [Fact]
    public void A_pause_costs_no_command()
    {
        var server = new ScriptedServer("ok ok") { Hold = new TaskCompletionSource() };
        var queue = CreateQueue(server);
        BaseMetaCommand? done = null;
        queue.HandleCommand(new GetUpdatesCommand(), answer => done = answer);
        // Cancelling stops the command without ending it: no callback comes, even after five
        // frames of a second each, and the queue stays unavailable.
        m_model.cancellationTokenSource.Cancel();
        for (var i = 0; i < 5; i++) GameLoop.RunFrame(1);
        Assert.Null(done);
        Assert.False(queue.IsAvailable());

        server.Hold = null;
        // A cancelled source can't be used again, so the new one has to be in place before the
        // cached command is sent once more. That resend doesn't count as a retry.
        m_model.cancellationTokenSource = new CancellationTokenSource();
        queue.HandleCachedCommands();
        RunUntil(() => done != null);
        Assert.Equal(("done", 0), (Describe(done!), done!.retryCount));
        // With nothing left to resend, the same call asks for the player instead.
        queue.HandleCachedCommands();
        Assert.Equal(["get-updates", "get-updates", "get-player"], server.Sent);
    }

    [Fact]
    public void What_the_device_can_work_out_is_there_before_the_server_answers()
    {
        var server = new ScriptedServer("ok");
        var queue = CreateQueue(server, new LocalCommandsHandler().AddHandler(NetworkMethods.UPDATE_PLAYER_NAME, new Renaming(m_model)));
        var answers = new List<string>();
        // The empty name fails ValidateCommand, so it leaves the model as it was and isn't sent.
        // "Ann" is already in the model when the callback runs.
        foreach (var name in (string[])["", "Ann"])
        {
            var command = new UpdatePlayerNameCommand(new() { name = name }) { isBlockingCommand = false };
            queue.HandleCommand(command, answer => answers.Add($"{answer.commandProcessSuccess} {m_model.name.Value}"));
        }
        // The level comes with the server's answer. There are still just two entries by then, so
        // that answer doesn't call back a second time.
        RunUntil(() => m_model.level.Value == 5);
        Assert.Equal(["False Unnamed", "True Ann"], answers);
        Assert.Single(server.Sent);
    }

    /// <summary>
    /// Success means restSuccess here, not commandProcessSuccess. Trim removes the space that is
    /// left when there is no metaErrorStatus.
    /// </summary>
    private static string Describe(BaseMetaCommand command) => command.restSuccess ? "done" : $"refused {command.metaErrorStatus}".Trim();

    /// <summary>
    /// Turns at most 500 frames of 0.1 seconds, enough for the ten pauses of the busy server. The
    /// sleep gives work on other threads time to finish, and the last assertion makes a condition
    /// that never comes true fail the test instead of hanging it.
    /// </summary>
    private static void RunUntil(Func<bool> condition)
    {
        for (var i = 0; i < 500 && !condition(); i++)
        {
            GameLoop.RunFrame(0.1f);
            Thread.Sleep(1);
        }
        Assert.True(condition());
    }

    private static BaseMetaCommand Run(MainCommandHandler queue)
    {
        BaseMetaCommand? done = null;
        queue.HandleCommand(new GetUpdatesCommand(), answer => done = answer);
        RunUntil(() => done != null);
        return done!;
    }

    /// <summary>
    /// The same model and server are passed for several parameters, so a test sees in one place
    /// what the queue does through them.
    /// </summary>
    private MainCommandHandler CreateQueue(ScriptedServer server, LocalCommandsHandler? local = null) =>
        new(local ?? new LocalCommandsHandler(), m_model, m_model, server, server, new CommandFactory(m_model), server, new CommandLocker());

    private sealed class Renaming(IUpdatableModel model) : BaseLocalCommandHandler<UpdatePlayerNameCommand>(model)
    {
        public override bool IsAvailable() => true;

        protected override bool ValidateCommand(UpdatePlayerNameCommand command, PlayerResponse player) => command.request.data.name != "";

        protected override void CalculateCommandResponse(UpdatePlayerNameCommand command, PlayerResponse player) { }

        /// <summary>
        /// The new name goes into modelUpdates and not straight into the model, so it takes the
        /// same form as an update from the server.
        /// </summary>
        protected override void CalculateModelUpdates(UpdatePlayerNameCommand command, PlayerResponse player) =>
            command.modelUpdates = new PlayerResponse { profile = new ProfileModel { name = command.request.data.name } };
    }
}
