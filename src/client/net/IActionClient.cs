using System;
using System.Collections;
using Paperlight;

namespace Qel;

/// <summary>What the facade asks of the client of the real-time server.</summary>
public interface IActionClient
{
    bool connected { get; }

    MsgPackAESCrypt? crypt { get; set; }

    /// <summary>Takes part without a connection.</summary>
    bool offlineMode { get; set; }

    bool pausePolling { get; set; }

    /// <summary>Tells <paramref name="cb"/> whether the connection stands.</summary>
    IEnumerator TryConnectEx(string host, int port, Action<bool> cb, int send_timeout_msec, int recv_timeout_msec);

    void Poll();

    void Close();
}

/// <summary>Stands where there is no real-time server: every attempt to connect fails.</summary>
public sealed class NoActionClient : IActionClient
{
    public bool connected => false;

    public MsgPackAESCrypt? crypt { get; set; }

    public bool offlineMode { get; set; }

    public bool pausePolling { get; set; }

    public IEnumerator TryConnectEx(string host, int port, Action<bool> cb, int send_timeout_msec, int recv_timeout_msec)
    {
        yield return null;
        cb(false);
    }

    public void Poll()
    {
    }

    public void Close()
    {
    }
}
