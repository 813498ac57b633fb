/*
 * Gives each test a newly reset engine, an empty root container and a list of log entries. The
 * test framework creates a new instance for each test case, so the constructor is the set-up and
 * Dispose the clean-up. Derived constructors run after this one and can therefore register things
 * with an engine that is ready.
 */
using AV.Q4.Logs;
using AV.Q4.Logs.LogWriters;
using KeelDI;
using Quarry.Engine;

namespace Quarry.Toolkit.Tests;

/// <summary>A fresh engine with a root container and a record of what was logged.</summary>
public abstract class ToolkitTest : IDisposable
{
    /// <summary>
    /// Read by a field initializer, so before the constructor body touches the engine; Dispose puts
    /// this context back on the thread.
    /// </summary>
    private readonly SynchronizationContext? m_context = SynchronizationContext.Current;

    protected ToolkitTest()
    {
        GameLoop.Reset();
        LogMain.Reset();
        LogMain.Initialize(new EngineLogWriter());
        EngineLog.Sink = line => Logged.Add($"{line.Type}: {line.Message.Trim()}");
        EngineStarter.Reset();
        KeelBehaviour.SetRootContainer(Container);
    }

    protected KeelContainer Container { get; } = new();

    protected List<string> Logged { get; } = [];

    public virtual void Dispose()
    {
        EngineStarter.Reset();
        SynchronizationContext.SetSynchronizationContext(m_context);
        GC.SuppressFinalize(this);
    }

    /// <summary>Fills a field as a scene file would.</summary>
    protected static void Author(Component target, string field, object? value) =>
        AuthoredMember.Of(target.GetType()).First(m => m.Name == field).Set(target, value);

    /// <summary>Runs frames until the task is over.</summary>
    protected static void Run(Func<Task> work)
    {
        // Frames advance by 0.001 game seconds, while the limit of 20 seconds is real time,
        // checked between frames. The short sleep gives worker threads time to finish what the
        // task waits for.
        var task = work();
        var end = DateTime.UtcNow.AddSeconds(20);
        while (!task.IsCompleted)
        {
            if (DateTime.UtcNow > end) throw new TimeoutException();
            GameLoop.RunFrame(0.001f);
            Thread.Sleep(1);
        }
        // Rethrows the task's own exception, not one wrapped in an AggregateException.
        task.GetAwaiter().GetResult();
    }
}
