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

    private sealed class Counting : SynchronizationContext
    {
        public int Open { get; private set; }

        public override void OperationStarted() => Open++;

        public override void OperationCompleted() => Open--;
    }
}
