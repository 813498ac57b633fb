using System.Net.NetworkInformation;
using System.Net.Sockets;

namespace Ambervale.Analytics;

internal enum IpAddressType
{
    IPv4,
    IPv6,
}

internal static class IPAddrHelper
{
    /// <summary>One of this machine's own addresses, or empty.</summary>
    public static string GetIP(IpAddressType type)
    {
        if (type == IpAddressType.IPv6 && !Socket.OSSupportsIPv6) return "";
        var family = type == IpAddressType.IPv6 ? AddressFamily.InterNetworkV6 : AddressFamily.InterNetwork;
        return NetworkInterface.GetAllNetworkInterfaces()
            .Where(IsConsidered)
            .SelectMany(i => i.GetIPProperties().UnicastAddresses)
            .FirstOrDefault(a => a.Address.AddressFamily == family)?.Address.ToString() ?? "";
    }

    /// <summary>Windows lists many that lead nowhere.</summary>
    private static bool IsConsidered(NetworkInterface network) => !OperatingSystem.IsWindows()
        || network is
        {
            OperationalStatus: OperationalStatus.Up,
            NetworkInterfaceType: NetworkInterfaceType.Wireless80211 or NetworkInterfaceType.Ethernet
        };
}
