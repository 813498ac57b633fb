using Quarry.Engine;

namespace Quarry.Engine.Tests.Timing;

public sealed class TasksTests : IDisposable
{
    private readonly SynchronizationContext? m_context = SynchronizationContext.Current;

    public void Dispose() => SynchronizationContext.SetSynchronizationContext(m_context);

    /// <summary>Some contexts, such as the test runner's, wait until every task that was begun in them has ended.</summary>
    [Fact]
    public void Nobody_waits_for_a_forgotten_task()
    {
        var context = new Counting();
        SynchronizationContext.SetSynchronizationContext(context);

        new TaskCompletionSource().Task.Forget();

        Assert.Equal(0, context.Open);
    }

    /// <summary>
    /// Work on other threads takes exactly one frame in a script. Otherwise its fights would depend on how busy the machine is.
    /// </summary>
    [Fact]
    public void In_a_script_other_threads_take_one_frame_and_answer_in_turn()
    {
        GameLoop.Reset();
        BackgroundWork.TakesOneFrame = true;
        var answers = new List<string>();
        Ask("slow", 50).Forget();
        Ask("quick", 0).Forget();
        Assert.Empty(answers);

        BackgroundWork.Finish();
        Assert.Empty(answers);
        GameLoop.RunFrame(0.02f);
        Assert.Equal(["slow", "quick"], answers);

        async Task Ask(string name, int milliseconds)
        {
            answers.Add(await BackgroundWork.Run(async () =>
            {
                await Task.Delay(milliseconds);
                return name;
            }));
        }
    }

    /// <summary>Otherwise all later tests in the process would run in real time.</summary>
    [Fact]
    public void Work_that_the_old_loop_awaited_ends_with_it()
    {
        GameLoop.Reset();
        BackgroundWork.Run(() => Task.CompletedTask).Forget();
        Assert.True(BackgroundWork.IsPending);
        GameLoop.Reset();
        Assert.False(BackgroundWork.IsPending);
    }

    private sealed class Counting : SynchronizationContext
    {
        public int Open { get; private set; }

        public override void OperationStarted() => Open++;

        public override void OperationCompleted() => Open--;
    }
}
