using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.IO;
using System.IO.Compression;
using System.Linq;
using System.Net;
using System.Text;
using System.Threading;
using System.Threading.Tasks;

namespace LocalServer;

/// <summary>
/// Login server, account-link service, game server and asset server in one, for this machine only. Any call, or all
/// below a folder such as "assets", can be made to fail, by <see cref="Set"/> or at the address /switch/CALL/WAY.
/// </summary>
public sealed class Server : IDisposable
{
    public const int UsualPort = 8421;

    private readonly HttpListener listener = new();
    private readonly CancellationTokenSource stop = new();
    private readonly ConcurrentDictionary<string, Way> ways = new(StringComparer.OrdinalIgnoreCase);
    private readonly ConcurrentQueue<Call> calls = new();
    private readonly Accounts accounts;
    private readonly string? content;
    private readonly string changed;
    private AssetUpdate? update;
    private int published = 1;

    /// <summary>Listens at once.</summary>
    /// <param name="port">Where.</param>
    /// <param name="content">What was packed for the game, to be served as an update of itself; without it there are no assets.</param>
    /// <param name="changed">How the names of those bundles begin that an update changes.</param>
    /// <param name="version">Which build that is, when it is not the second one.</param>
    public Server(int port, string? content = null, string changed = "", int? version = null)
    {
        Address = AddressOf(port);
        accounts = new Accounts(Address);
        this.content = content;
        this.changed = changed;
        Publish(version ?? accounts.PatchVersion);
        listener.Prefixes.Add(Address);
        listener.Start();
        _ = Listen();
    }

    public string Address { get; }

    /// <summary>What the servers know and how they behave while all goes well.</summary>
    public Accounts Accounts => accounts;

    /// <summary>Every call so far but those for files.</summary>
    public IReadOnlyCollection<Call> Calls => calls;

    /// <summary>Settings for a client that is to play here.</summary>
    public string ClientSettings => Shipped.Read("client.settings").Replace(AddressOf(UsualPort), Address);

    public void Set(string call, Way way) => ways[call] = way;

    /// <summary>Has clients fetch the assets as this build. Those of other builds are gone.</summary>
    public void Publish(int version)
    {
        accounts.PatchVersion = version;
        update = content is null ? null : new AssetUpdate(content, version, ++published, changed);
    }

    /// <summary>What the file of a bundle is called in the build of today, below the folder of the assets.</summary>
    public string GetFileName(string bundle) => update!.GetFileName(bundle);

    public void Dispose()
    {
        stop.Cancel();
        listener.Close();
        stop.Dispose();
    }

    private static string AddressOf(int port) => $"http://127.0.0.1:{port}/";

    private async Task Listen()
    {
        while (!stop.IsCancellationRequested)
        {
            try
            {
                _ = Serve(await listener.GetContextAsync());
            }
            catch (Exception error) when (error is HttpListenerException or ObjectDisposedException or InvalidOperationException)
            {
                // The listener was closed, or one client went away before it was heard.
            }
        }
    }

    private async Task Serve(HttpListenerContext context)
    {
        try
        {
            var call = await Read(context.Request);
            var way = ways.GetValueOrDefault(call.Name, ways.GetValueOrDefault(call.Path.Split('/')[0]));
            if (way == Way.Silence)
                await Task.Delay(Timeout.Infinite, stop.Token);
            if (way == Way.Lost)
                await BreakOff(context.Response);
            else
                await Reply(context.Response, Answer(call, way), way);
        }
        catch (Exception error) when (error is HttpListenerException or OperationCanceledException or IOException)
        {
            // The client has given up, or the server ends.
        }
        catch (Exception error)
        {
            Console.Error.WriteLine(error);
            context.Response.Abort();
        }
    }

    private Answer Answer(Call call, Way way)
    {
        if (call.Path.StartsWith("switch/", StringComparison.Ordinal))
            return Switch(call.Path.Split('/'));
        if (way is Way.Warning or Way.Error)
            return new Answer((int)way, Encoding.UTF8.GetBytes("{\"err_no\":-10010000,\"err_str\":\"refused\"}"));
        if (way is Way.Broken or Way.Missing or Way.Moved)
            return Say((int)way, "broken");
        if (way >= Way.Hotel)
            return new Answer(way - Way.Hotel + 200,
                Encoding.UTF8.GetBytes("<!doctype html><title>Hotel</title><h1>Welcome! Your room number?</h1>"), "text/html");
        if (call.Path.StartsWith("assets/", StringComparison.Ordinal))
            return File(call.Path["assets/".Length..]);
        calls.Enqueue(call);
        return accounts.Answer(call, way);
    }

    private Answer Switch(string[] words)
    {
        if (words.Length != 3 || !Enum.TryParse<Way>(words[2], true, out var way))
            return Say(400, $"/switch/CALL/WAY, where WAY is one of {string.Join(", ", Enum.GetNames<Way>())}");
        Set(words[1], way);
        return Say(200, $"{words[1]}: {way}");
    }

    private Answer File(string path) =>
        update?.Find(path) is { } file ? new Answer(200, file, "application/octet-stream") : Say(404, "There is no such file.");

    /// <summary>Promises more than it gives, since a connection that ends before the first byte still counts as an empty answer.</summary>
    private static async Task BreakOff(HttpListenerResponse response)
    {
        response.ContentLength64 = 2;
        await response.OutputStream.WriteAsync(new byte[1]);
        response.Abort();
    }

    private static Answer Say(int status, string text) => new(status, Encoding.UTF8.GetBytes(text), "text/plain");

    private static byte[] Pack(byte[] body, Way way)
    {
        using var packed = new MemoryStream();
        using (Stream stream = way switch
        {
            Way.Gzip => new GZipStream(packed, CompressionLevel.Fastest),
            Way.Deflate => new ZLibStream(packed, CompressionLevel.Fastest),
            _ => new DeflateStream(packed, CompressionLevel.Fastest),
        })
            stream.Write(body);
        return packed.ToArray();
    }

    private static async Task<Call> Read(HttpListenerRequest request)
    {
        using var body = new MemoryStream();
        await request.InputStream.CopyToAsync(body);
        var path = request.Url!.AbsolutePath.Trim('/');
        var name = Path.GetFileNameWithoutExtension(path);
        return new Call(name, path, request.Url.Query, body.ToArray(), request.Headers["Cookie"] ?? "");
    }

    private async Task Reply(HttpListenerResponse response, Answer answer, Way way)
    {
        var body = answer.Body;
        if (way is Way.Moved or Way.HotelMoved)
            response.RedirectLocation = Address + (way == Way.Moved ? "api/Active" : "page/news");
        if (way is Way.Gzip or Way.Deflate or Way.BareDeflate)
        {
            response.AddHeader("Content-Encoding", way == Way.Gzip ? "gzip" : "deflate");
            body = Pack(body, way);
        }
        if (way == Way.Damaged)
            body[body.Length / 2] ^= 1;
        if (answer.Cookie is not null)
            response.AddHeader("Set-Cookie", answer.Cookie);
        response.StatusCode = answer.Status;
        response.ContentType = answer.ContentType;
        response.ContentLength64 = body.Length;
        await response.OutputStream.WriteAsync(body);
        response.Close();
    }
}
