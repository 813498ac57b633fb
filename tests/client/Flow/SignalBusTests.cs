using AV.Q4.Client.Signals;

namespace Quarry.Client.Tests.Flow;

public class SignalBusTests
{
    private readonly SignalBus m_bus = new();
    private readonly List<string> m_calls = [];

    [Fact]
    public void Handlers_that_want_the_signal_run_first_and_failures_stop_nobody()
    {
        m_bus.Subscribe<int>(() => m_calls.Add("plain"));
        m_bus.Subscribe<int>(_ => throw new InvalidOperationException("expected"));
        m_bus.Subscribe<int>(value => m_calls.Add("typed " + value));
        m_bus.Fire(7);
        Assert.Equal(["typed 7", "plain"], m_calls);
    }

    [Fact]
    public void A_handler_runs_once_however_often_it_was_subscribed()
    {
        m_bus.Subscribe<int>(Count);
        m_bus.Subscribe<int>(Count);
        m_bus.Fire(1);
        m_bus.Unsubscribe<int>(Count);
        m_bus.Fire(1);
        Assert.Single(m_calls);

        void Count() => m_calls.Add("");
    }

    [Theory]
    [InlineData("itself", "first second third")]
    [InlineData("next", "first third")]
    [InlineData("itself next", "first third")]
    public void Handlers_may_leave_while_they_are_called(string removed, string expected)
    {
        m_bus.Subscribe<int>(First);
        m_bus.Subscribe<int>(Second);
        m_bus.Subscribe<int>(Third);
        m_bus.Fire(1);
        Assert.Equal(expected, string.Join(' ', m_calls));

        void First()
        {
            m_calls.Add("first");
            if (removed.Contains("itself", StringComparison.Ordinal)) m_bus.Unsubscribe<int>(First);
            if (removed.Contains("next", StringComparison.Ordinal)) m_bus.Unsubscribe<int>(Second);
        }

        void Second() => m_calls.Add("second");

        void Third() => m_calls.Add("third");
    }
}
