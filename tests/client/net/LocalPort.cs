/*
 * Binds a listener to port 0 so that the system picks a free loopback port, then releases it.
 */
using System.Net;
using System.Net.Sockets;

namespace Paperlight.Tests;

internal static class LocalPort
{
    /// <summary>One that nobody listens at.</summary>
    public static int Find()
    {
        using var probe = new TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }
}
