/*
 * Supplies UTC and local time as the engine's steady clock plus a correction. The correction is
 * zero until UpdateTimeOffset has succeeded, so before that the times are the device's own.
 * UpdateTimeOffset runs Query on a worker, checks the answer, and either stores the difference or
 * waits and asks again. Query does the blocking network exchange and returns null when it fails,
 * and ReadTransmitTime decodes the reply.
 */
using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;
using AV.Q4.Logs;
using AV.Q4.Shared;
using Quarry.Engine;

namespace AV.Q4.Client;

/// <summary>The device's clock, put right by a time server if someone asks for it.</summary>
public sealed class NtpTimeProvider(
    int repeatTimeInterval = NtpTimeProvider.REPEAT_TIME_INTERVAL,
    string host = NtpTimeProvider.NTP_HOST_NAME,
    int port = NtpTimeProvider.NTP_PORT) : ITimeProvider
{
    public const string NTP_HOST_NAME = "pool.ntp.org";
    public const int NTP_PORT = 123;
    public const int REPEAT_TIME_INTERVAL = 600_000;

    private const int SOCKET_RECEIVE_TIME_OUT = 12_000;

    /// <summary>Times up to this year are refused: a server that has lost its own time answers with one long past.</summary>
    private const int LAST_INVALID_YEAR = 2019;

    private static readonly ILog m_log = new Log<NtpTimeProvider>();

    private readonly int m_repeatTimeInterval = repeatTimeInterval;
    /// <summary>
    /// Taken once at construction, so both conversions use the same shift for any date and undo
    /// each other exactly.
    /// </summary>
    private readonly TimeSpan m_utcTimeOffset = TimeZoneInfo.Local.GetUtcOffset(DateTime.UtcNow);
    private TimeSpan m_serverTimeOffset;

    public DateTime utcTime => Time.SteadyUtcNow + m_serverTimeOffset;

    public DateTime localTime => ConvertUtcToLocalTime(utcTime);

    public DateTime ConvertUtcToLocalTime(DateTime utc) => DateTime.SpecifyKind(utc + m_utcTimeOffset, DateTimeKind.Local);

    public DateTime ConvertLocalToUtcTime(DateTime local) => DateTime.SpecifyKind(local - m_utcTimeOffset, DateTimeKind.Utc);

    /// <summary>Asks the time server until it gives a valid time.</summary>
    public async Task UpdateTimeOffset()
    {
        // The task ends only with a valid time; without a connection it keeps trying, so a caller
        // that awaits it waits just as long.
        while (true)
        {
            if (await Tasks.OnWorker(Query) is not { } time)
            {
                m_log.Warning("Can not load NTP time! Check internet connection.");
            }
            else if (time.Year <= LAST_INVALID_YEAR)
            {
                m_log.Warning($"Got invalid time: {time}. Will try again");
            }
            else
            {
                // Measured against the same clock that utcTime adds to. If the server says
                // 12:00:05 while the clock says 12:00:00, the offset is 5 seconds.
                m_serverTimeOffset = time - Time.SteadyUtcNow;
                m_log.Info($"Got valid time: {time}. Server time offset: {m_serverTimeOffset}");
                return;
            }
            m_log.Info($"Will try again in {m_repeatTimeInterval} msec");
            // The interval is in milliseconds, the wait in seconds: 600,000 becomes 600.
            await Wait.RealSeconds(m_repeatTimeInterval / 1000.0);
        }
    }

    private DateTime? Query()
    {
        try
        {
            // All zeros but the first byte, which says: a client that speaks version 3.
            var data = new byte[48];
            data[0] = 0x1B;
            using var socket = new Socket(AddressFamily.InterNetwork, SocketType.Dgram,
                ProtocolType.Udp)
            { ReceiveTimeout = SOCKET_RECEIVE_TIME_OUT };
            // A host without an IPv4 address gives an empty array, and the exception from its
            // index is caught below. Connecting a UDP socket only fixes the other end, so Send and
            // Receive need no address.
            socket.Connect(Dns.GetHostAddresses(host, AddressFamily.InterNetwork)[0], port);
            socket.Send(data);
            // The reply overwrites the request in the same buffer. After 12 seconds of silence
            // this throws a SocketException, which counts as a failed query.
            socket.Receive(data);
            return ReadTransmitTime(data);
        }
        catch (Exception e) when (e is SocketException or IndexOutOfRangeException)
        {
            return null;
        }
    }

    private static DateTime ReadTransmitTime(ReadOnlySpan<byte> reply)
    {
        var seconds = BinaryPrimitives.ReadUInt32BigEndian(reply[40..]);
        var fraction = BinaryPrimitives.ReadUInt32BigEndian(reply[44..]);
        // The seconds count from 1900, and the fraction is in units of 1/2^32 second: 0x80000000 *
        // 1000 >> 32 gives 500 milliseconds. The long factor keeps both products from overflowing
        // 32 bits.
        return new DateTime(1900, 1, 1, 0, 0, 0, DateTimeKind.Utc).AddMilliseconds(seconds * 1000L + (fraction * 1000L >> 32));
    }
}
