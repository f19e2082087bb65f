/*
 * Plays the server side of a TCP connection for a TcpByteStreamClient. The listener opens in the
 * constructor, and Connect or Accept must run before Write, Read or HasMore, which need the
 * stream.
 */
using System;
using System.Net;
using System.Net.Sockets;
using Qel;

namespace Paperlight.Tests.Net;

/// <summary>The other end of a TCP connection on this machine.</summary>
internal sealed class Peer : IDisposable
{
    private const int TimeoutMsec = 10000;

    private readonly TcpListener listener = new(IPAddress.Loopback, 0);
    private NetworkStream? stream;

    public Peer()
    {
        listener.Start();
        Port = ((IPEndPoint)listener.LocalEndpoint).Port;
    }

    public int Port { get; }

    public void Connect(TcpByteStreamClient client)
    {
        // Runs the client's connection steps to their end without an engine. The listener's
        // backlog completes the connection, so accepting afterwards is enough.
        while (client.TryConnect("127.0.0.1", Port, _ => { }, TimeoutMsec, TimeoutMsec).MoveNext())
        {
        }
        Accept();
    }

    public void Accept() => stream = new NetworkStream(listener.AcceptSocket(), ownsSocket: true) { ReadTimeout = TimeoutMsec };

    public void Write(byte[] bytes) => stream!.Write(bytes);

    public byte[] Read(int count)
    {
        var bytes = new byte[count];
        // Throws if the client closes early or sends nothing for ten seconds, instead of returning
        // fewer bytes.
        stream!.ReadExactly(bytes);
        return bytes;
    }

    /// <summary>Whether the client has sent more than was read.</summary>
    public bool HasMore => stream!.DataAvailable;

    public void Hang() => stream?.Dispose();

    public void Dispose()
    {
        stream?.Dispose();
        listener.Dispose();
    }
}
