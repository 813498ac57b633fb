/*
 * Checks two sources of time: glides of Time.Scale, driven by frames of a given length, and a
 * clock set from a time server. The glides need no real waiting, since GameLoop.RunFrame says how
 * much time has passed. The clock talks to a UDP socket on the loopback address, which a
 * background task answers while the test runs the update.
 */
using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;
using AV.Q4.Client;
using Quarry.Engine;

namespace Quarry.Toolkit.Tests;

public class ClockTests : ToolkitTest
{
    [Theory]
    [InlineData(0.2f, 0.5f, 25)]
    [InlineData(0.5f, 0, 1)]
    [InlineData(0, -1, 1)]
    public void Slow_motion_glides_in_real_time_and_ends_exactly(float target, float seconds, int frames)
    {
        var glide = new GameTimeScaleProvider().ScaleIn(target, seconds);
        Assert.Equal(1, Time.Scale);
        for (var i = 0; i < frames - 1; i++) GameLoop.RunFrame(0.02f);
        // 25 frames of 0.02 s make 0.5 s, so after 24 the glide is still on its way. With frames =
        // 1 the loop runs nothing, and even a glide of zero or negative length must not be
        // complete on return.
        Assert.False(glide.IsCompleted);
        GameLoop.RunFrame(0);
        for (var i = 0; i < 2; i++) GameLoop.RunFrame(0.02f);
        Assert.Equal((true, target), (glide.IsCompleted, Time.Scale));
    }

    [Fact]
    public void Slow_motion_lasts_although_an_earlier_one_is_still_on_its_way_out()
    {
        var time = new GameTimeScaleProvider();
        var last = time.ScaleOut(0.3f, 0.5f);
        GameLoop.RunFrame(0.02f);
        var next = time.ScaleIn(0.3f, 0.25f);
        // 40 frames make 0.8 s, past the end of both glides, so the earlier one has had its chance
        // to spoil the value of the later.
        for (var i = 0; i < 40; i++) GameLoop.RunFrame(0.02f);
        Assert.Equal((true, true, 0.3f), (last.IsCompleted, next.IsCompleted, Time.Scale));
    }

    [Fact]
    public void The_clock_follows_the_time_server_once_it_gives_a_valid_time()
    {
        using var server = new UdpClient(new IPEndPoint(IPAddress.Loopback, 0));
        var answers = Task.Run(() =>
        {
            var client = new IPEndPoint(IPAddress.Any, 0);
            // 2019-12-31 and 2035-01-01 12:00:00.5, in seconds since 1900.
            foreach (var (seconds, fraction) in new[] { (3786739200u, 0u), (4260254400u, 1u << 31) })
            {
                Assert.Equal(0x1B, server.Receive(ref client)[0]);
                var reply = new byte[48];
                // An NTP answer carries its time of sending in bytes 40 to 47, big-endian: whole
                // seconds, then units of 1/2^32 s, which makes 1u << 31 half a second.
                BinaryPrimitives.WriteUInt32BigEndian(reply.AsSpan(40), seconds);
                BinaryPrimitives.WriteUInt32BigEndian(reply.AsSpan(44), fraction);
                server.Send(reply, client);
            }
        });
        var clock = new NtpTimeProvider(1, "localhost", ((IPEndPoint)server.Client.LocalEndPoint!).Port);

        Run(clock.UpdateTimeOffset);

        Assert.True(answers.IsCompletedSuccessfully);
        Assert.InRange(clock.utcTime - new DateTime(2035, 1, 1, 12, 0, 0, 500), TimeSpan.Zero, TimeSpan.FromSeconds(10));
        Assert.Equal(clock.utcTime.ToLocalTime(), clock.localTime, TimeSpan.FromHours(2));
        Assert.Contains(Logged, l => l.Contains("Got invalid time") && l.EndsWith("Will try again"));
    }
}
