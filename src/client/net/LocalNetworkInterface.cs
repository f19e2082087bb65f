/*
 * Finds this machine's IPv4 address by taking the first network interface that has both a gateway
 * and such an address.
 */
using System.Linq;
using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;

namespace Qel;

/// <summary>This machine's address in its own network.</summary>
public static class LocalNetworkInterface
{
    /// <summary>
    /// Null means not looked up yet. An empty result is kept too, so the search runs once and later
    /// network changes are not seen.
    /// </summary>
    private static string? found;

    /// <summary>Empty when no interface leads anywhere.</summary>
    public static string localIp => found ??= GetLocalIPAddress();

    private static string GetLocalIPAddress() =>
        NetworkInterface.GetAllNetworkInterfaces()
            .Select(item => item.GetIPProperties())
            .Where(item => item.GatewayAddresses.FirstOrDefault()?.Address is { } gateway && !gateway.Equals(IPAddress.Any))
            .Select(item => item.UnicastAddresses.FirstOrDefault(own => own.Address.AddressFamily == AddressFamily.InterNetwork)?.Address)
            .FirstOrDefault(address => address is not null)?.ToString() ?? "";
}
