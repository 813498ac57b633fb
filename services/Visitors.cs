using System.Net;
using System.Net.Sockets;

namespace Quarry.Services;

/// <summary>
/// Who calls, by network address. Anybody can make any number of accounts, so what counts by account alone limits nobody.
/// </summary>
public sealed class Visitors(TimeProvider clock)
{
    /// <summary>A day. A school or a mobile network is one caller, too.</summary>
    private const int MostAccounts = 2000;

    private readonly Lock m_lock = new();
    private readonly Counter m_accounts = new(24 * 3600);

    public static string Name(HttpContext context)
    {
        var address = context.Connection.RemoteIpAddress ?? IPAddress.None;
        if (address.IsIPv4MappedToIPv6) address = address.MapToIPv4();
        // Of the newer kind, whoever rents some gets all that begin with the same six bytes.
        return address.AddressFamily == AddressFamily.InterNetworkV6 ? Convert.ToHexString(address.GetAddressBytes()[..6]) : address.ToString();
    }

    /// <summary>
    /// Whether the caller may have one more account, or way into one, of whichever server. Each takes room on the disk for good.
    /// </summary>
    public bool MayJoin(HttpContext context)
    {
        var (visitor, now) = (Name(context), clock.GetUtcNow().ToUnixTimeSeconds());
        lock (m_lock)
        {
            if (m_accounts.Get(visitor, now) >= MostAccounts) return false;
            m_accounts.Add(visitor, now);
            return true;
        }
    }
}
