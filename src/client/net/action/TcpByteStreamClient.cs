using System;
using System.Collections;
using System.IO;
using System.Linq;
using System.Net.NetworkInformation;
using System.Net.Sockets;

namespace Qel;

/// <summary>
/// A TCP connection that is read once a frame and never waits for data. Every failure goes to <see cref="onCatchException"/>, and
/// then the connection closes.
/// </summary>
public class TcpByteStreamClient
{
    private const int StartCapacity = 1024;

    /// <summary>Many times the longest packet.</summary>
    private const int MaxCapacity = 4096 * StartCapacity;

    private TcpClient? client;
    private NetworkStream? stream;
    private byte[] received = new byte[StartCapacity];
    private int receivedCount;

    public delegate void ConnectedCallback(bool is_success);

    public bool isTryConnect { get; set; }

    public Action onClosed { get; set; } = () => { };

    /// <summary>Called before each write.</summary>
    public Action onSend { get; set; } = () => { };

    public Action<Exception> onCatchException { get; set; } = _ => { };

    /// <summary>Takes part without a connection.</summary>
    public bool offlineMode { get; set; }

    public bool pausePolling { get; set; }

    public bool connected => client is { Connected: true };

    /// <summary>Makes one attempt, which holds up the frame until the system has decided.</summary>
    public IEnumerator TryConnect(string host, int port, ConnectedCallback cb, int send_timeout_msec, int recv_timeout_msec)
    {
        cb(Connect(host, port, send_timeout_msec, recv_timeout_msec));
        yield break;
    }

    public void Close()
    {
        OnCloseReady();
        stream?.Dispose();
        client?.Dispose();
        (stream, client) = (null, null);
        receivedCount = 0;
        onClosed();
    }

    public void Send(byte[] data, int length)
    {
        try
        {
            if (stream is not { CanWrite: true })
                throw new InvalidOperationException("NetworkStream can not write.");
            onSend();
            stream.Write(data, 0, length);
        }
        catch (Exception error) when (error is InvalidOperationException or IOException)
        {
            CatchException(error);
        }
    }

    /// <summary>Reads what has arrived. To be called once a frame.</summary>
    public void Poll()
    {
        if (pausePolling)
            return;
        if (offlineMode)
        {
            OnPoll();
            return;
        }
        if (stream is not { CanRead: true })
            return;
        OnPoll();
        if (stream is { CanRead: true } && Receive())
            HandOn();
    }

    public void CatchException(Exception e)
    {
        onCatchException(e);
        Close();
    }

    /// <summary>The system's view of the connection; 0 when there is none.</summary>
    public TcpState GetTcpState()
    {
        if (client?.Client is not { } socket)
            return 0;
        var connection = IPGlobalProperties.GetIPGlobalProperties().GetActiveTcpConnections().FirstOrDefault(connection =>
            connection.LocalEndPoint.Equals(socket.LocalEndPoint) && connection.RemoteEndPoint.Equals(socket.RemoteEndPoint));
        return connection?.State ?? 0;
    }

    protected virtual void OnPoll()
    {
    }

    /// <summary>The connection is about to close.</summary>
    protected virtual void OnCloseReady()
    {
    }

    /// <summary>Gives how many bytes it has used up; the others come again, with those that follow them.</summary>
    protected virtual int OnReceiveStream(byte[] buffer, int size) => size;

    private bool Connect(string host, int port, int sendTimeout, int receiveTimeout)
    {
        Close();
        isTryConnect = true;
        try
        {
            client = new TcpClient(host, port) { SendTimeout = sendTimeout, ReceiveTimeout = receiveTimeout, NoDelay = true };
            stream = client.GetStream();
            isTryConnect = false;
            return true;
        }
        catch (Exception error) when (error is SocketException or IOException or ArgumentException or InvalidOperationException)
        {
            CatchException(error);
            return false;
        }
    }

    /// <summary>Whether anything came.</summary>
    private bool Receive()
    {
        try
        {
            int before = receivedCount;
            while (client!.Available > 0 && receivedCount < MaxCapacity)
            {
                if (receivedCount == received.Length)
                    Array.Resize(ref received, received.Length * 2);
                receivedCount += stream!.Read(received, receivedCount, received.Length - receivedCount);
            }
            return receivedCount > before;
        }
        catch (Exception error) when (error is SocketException or IOException or ObjectDisposedException)
        {
            CatchException(error);
            return false;
        }
    }

    private void HandOn()
    {
        int consumed = OnReceiveStream(received, receivedCount);
        if (consumed == 0 && receivedCount == MaxCapacity)
            CatchException(new InvalidDataException("A packet is too long."));
        receivedCount = int.Max(receivedCount - consumed, 0);
        received.AsSpan(consumed, receivedCount).CopyTo(received);
    }
}
