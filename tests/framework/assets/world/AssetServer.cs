using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Threading;
using System.Threading.Tasks;

namespace Quarn.Tests.Assets;

/// <summary>What a server does in place of sending a file.</summary>
public enum Trouble
{
    None,
    Refuses,

    /// <summary>Sends half of the file, then nothing more.</summary>
    Stalls,

    /// <summary>Sends half of the file and hangs up.</summary>
    HangsUp,

    /// <summary>Sends half of the file as if that were all.</summary>
    CutsShort,
}

/// <summary>Serves files to this machine, with the troubles that real servers have.</summary>
internal sealed class AssetServer : IDisposable
{
    private readonly TcpListener listener = new(IPAddress.Loopback, 0);
    private readonly CancellationTokenSource end = new();
    private readonly ConcurrentQueue<string> asked = new();
    private readonly ConcurrentQueue<Trouble> troubles = new();

    public AssetServer()
    {
        listener.Start();
        Url = $"http://{listener.LocalEndpoint}/";
        _ = Accept();
    }

    public string Url { get; }

    public Dictionary<string, byte[]> Files { get; } = new();

    /// <summary>Milliseconds before each answer.</summary>
    public int Delay { get; set; }

    /// <summary>How often a file was asked for, or all of them.</summary>
    public int CountOf(string? file = null) => asked.Count(name => file is null || name == file);

    /// <summary>What happens to the next requests, one after the other.</summary>
    public void Expect(params Trouble[] next)
    {
        troubles.Clear();
        foreach (var trouble in next)
            troubles.Enqueue(trouble);
    }

    public void Dispose()
    {
        end.Cancel();
        listener.Dispose();
    }

    private async Task Accept()
    {
        try
        {
            while (true)
                _ = Answer(await listener.AcceptTcpClientAsync(end.Token));
        }
        catch (Exception error) when (error is OperationCanceledException or SocketException or ObjectDisposedException)
        {
        }
    }

    private async Task Answer(TcpClient client)
    {
        try
        {
            using (client)
            {
                var stream = client.GetStream();
                using var reader = new StreamReader(stream, Encoding.ASCII, leaveOpen: true);
                string file = (await reader.ReadLineAsync(end.Token) ?? "GET / ").Split(' ')[1].Split('?')[0][1..];
                while (!string.IsNullOrEmpty(await reader.ReadLineAsync(end.Token)))
                {
                }

                asked.Enqueue(file);
                await Task.Delay(Delay, end.Token);
                await Send(stream, file, troubles.TryDequeue(out var trouble) ? trouble : Trouble.None);
            }
        }
        catch (Exception error) when (error is OperationCanceledException or IOException or SocketException)
        {
        }
    }

    private async Task Send(NetworkStream stream, string file, Trouble trouble)
    {
        bool isRefused = trouble == Trouble.Refuses || !Files.ContainsKey(file);
        byte[] content = isRefused ? "Closed for today"u8.ToArray() : Files[file];
        int sent = trouble is Trouble.None or Trouble.Refuses ? content.Length : content.Length / 2;
        int promised = trouble == Trouble.CutsShort ? sent : content.Length;
        string status = isRefused ? "503 Unavailable" : "200 OK";
        string head = $"HTTP/1.1 {status}\r\nContent-Length: {promised}\r\nConnection: close\r\n\r\n";
        await stream.WriteAsync(Encoding.ASCII.GetBytes(head), end.Token);
        await stream.WriteAsync(content.AsMemory(0, sent), end.Token);
        if (trouble == Trouble.Stalls)
            await Task.Delay(Timeout.Infinite, end.Token);
    }
}
