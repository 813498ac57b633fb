/*
 * Checks a countdown that is driven by calls of Update and tells its listeners the time left and
 * the end.
 */
using AV.Q4.Client;
using Quarry.Engine;

namespace Quarry.Toolkit.Tests;

public class CountdownTests : ToolkitTest
{
    private readonly List<string> m_said = [];

    [Fact]
    public void It_counts_down_once_a_second_and_ends_once()
    {
        var clock = new NtpTimeProvider();
        Countdown countdown = null!;
        countdown = new Countdown(clock, left => m_said.Add(left.FormatTimeLong()), () => m_said.Add("over"));
        countdown.Start(clock.utcTime.AddSeconds(2));
        // 30 steps of 0.1 s make 3 s, one more than the countdown lasts, so a second "over" or a
        // message at each update would show up.
        for (var i = 0; i < 30; i++)
        {
            Time.ShiftUtc(TimeSpan.FromSeconds(0.1));
            countdown.Update();
        }
        Assert.Equal(["00:00:02", "00:00:01", "over"], m_said);
        Assert.False(countdown.isRunning);
    }

    /// <summary>A listener may restart the countdown at its end, even with a new end that has passed already.</summary>
    [Fact]
    public void Whoever_starts_it_anew_at_its_end_is_told_later()
    {
        var clock = new NtpTimeProvider();
        Countdown countdown = null!;
        countdown = new Countdown(clock, _ => { }, () =>
        {
            m_said.Add("over");
            if (m_said.Count < 3) countdown.Start(clock.utcTime.AddHours(-1));
        });
        countdown.Start(clock.utcTime.AddHours(-1));
        // Start with an end in the past must not call the listener itself; that is left to the
        // next Update.
        Assert.Empty(m_said);
        // The listener restarts the countdown after the first and second "over" but not after the
        // third, so five updates give three calls.
        for (var i = 0; i < 5; i++) countdown.Update();
        Assert.Equal(3, m_said.Count);
    }
}
