using System.Net.NetworkInformation;
using System.Net.Sockets;

namespace Game.Analytics.Core;

public enum IPType { IPv4, IPv6 }

/// <summary>Reads the device's own address from its network interfaces.</summary>
public static class IPManager
{
    /// <returns>
    /// The first such address of the last interface that has one; empty without any; null for IPv6 on a system without it.
    /// </returns>
    public static string? GetIP(IPType type)
    {
        if (type == IPType.IPv6 && !Socket.OSSupportsIPv6)
            return null;

        var family = type == IPType.IPv4 ? AddressFamily.InterNetwork : AddressFamily.InterNetworkV6;
        return NetworkInterface.GetAllNetworkInterfaces()
            .Select(each => each.GetIPProperties().UnicastAddresses.FirstOrDefault(own => own.Address.AddressFamily == family))
            .LastOrDefault(own => own is not null)?.Address.ToString() ?? "";
    }
}
