using System;
using System.Collections.Generic;
using System.IO;
using System.Net.Http;
using System.Net.Security;
using System.Security.Cryptography.X509Certificates;
using System.Text;
using System.Threading;
using System.Threading.Tasks;

namespace Engine;

/// <summary>
/// One question to a server and its answer. Routines can wait for it; it can be disposed of at any moment.
/// An address inside the shipped content is read from disk.
/// </summary>
public sealed class WebRequest : Operation, IDisposable
{
    private static readonly HttpClient following = MakeClient(true, null);
    private static readonly HttpClient staying = MakeClient(false, null);

    private readonly CancellationTokenSource cancellation = new();
    private readonly List<(string Name, string Value)> headers = new();
    private readonly string address;
    private readonly string method;
    private readonly byte[]? body;
    private Task<Answer>? work;
    private Answer? answer;
    private long received;
    private long expected;

    public WebRequest(string address, string method = "GET", byte[]? body = null)
    {
        this.address = address;
        this.method = method;
        this.body = body;
    }

    public string Address => address;

    /// <summary>Answers in place of servers and files: a status for an address, 0 for no answer at all, null to leave it to them.</summary>
    internal static Func<string, int?>? StandIn { get; set; }

    /// <summary>Seconds until the request is given up; 0 waits for ever.</summary>
    public float TimeOut { get; set; }

    /// <summary>The longest answer that is taken; a longer one counts as none.</summary>
    public long MaxBytes { get; set; } = long.MaxValue;

    /// <summary>Goes on to where the server sends it. Credentials should stay where they were addressed.</summary>
    public bool FollowsRedirects { get; set; } = true;

    /// <summary>Asked about the server's certificate once the usual check has passed it.</summary>
    public Func<X509Certificate2, bool>? CertificateCheck { get; set; }

    /// <summary>Whether the answer is there, or there will be none.</summary>
    public override bool IsOver => answer is not null || TryTakeAnswer();

    /// <summary>From 0 to 1; stays 0 while the size is unknown.</summary>
    public override float Progress => IsOver ? 1f : Interlocked.Read(ref expected) is > 0 and var all ? (float)ReceivedBytes / all : 0f;

    public long ReceivedBytes => Interlocked.Read(ref received);

    /// <summary>The server's status, 0 when it has not answered.</summary>
    public int Status => IsOver ? answer!.Status : 0;

    /// <summary>No answer came: the server is out of reach, or time ran out.</summary>
    public bool IsNetworkError => IsOver && answer!.Error is not null;

    /// <summary>The server has answered that it will not.</summary>
    public bool IsHttpError => Status >= 400;

    /// <summary>What went wrong, or null.</summary>
    public string? Error => !IsOver ? null : answer!.Error ?? (IsHttpError ? $"The server answered {Status}." : null);

    /// <summary>The answer's body, empty until it is there.</summary>
    public byte[] Bytes => IsOver ? answer!.Body : [];

    public string Text => Encoding.UTF8.GetString(Bytes);

    public void SetHeader(string name, string value) => headers.Add((name, value));

    /// <summary>A header of the answer, or null.</summary>
    public string? GetHeader(string name) => IsOver ? answer!.Headers.GetValueOrDefault(name) : null;

    public WebRequest Send()
    {
        work ??= StandIn?.Invoke(address) is { } status ? Task.FromResult(Refuse(status)) : Task.Run(Work);
        return this;
    }

    /// <summary>Breaks the request off if it still runs, and drops the answer.</summary>
    public void Dispose()
    {
        if (answer is null && work is null or { IsCompleted: false })
            cancellation.Cancel();
        answer = Answer.Failed("The request was given up.");
    }

    private static Answer Refuse(int status) => status == 0 ? Answer.Failed("Nobody is there.") : new(status, [], new(), null);

    private bool TryTakeAnswer()
    {
        if (work is not { IsCompleted: true })
            return false;
        answer = work.IsCompletedSuccessfully
            ? work.Result : Answer.Failed(work.Exception?.InnerException?.Message ?? "The request failed.");
        return true;
    }

    private async Task<Answer> Work()
    {
        if (TimeOut > 0f)
            cancellation.CancelAfter(TimeSpan.FromSeconds(TimeOut));
        try
        {
            if (Folders.TryFindContent(address) is { } path)
                return new Answer(200, await File.ReadAllBytesAsync(path, cancellation.Token), new(), null);
            return await Ask();
        }
        catch (OperationCanceledException)
        {
            return Answer.Failed("The server took too long.");
        }
        catch (Exception error) when (error is HttpRequestException or IOException or UnauthorizedAccessException
            or InvalidOperationException or FormatException or ArgumentException)
        {
            return Answer.Failed(error.Message);
        }
    }

    private async Task<Answer> Ask()
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme is not ("http" or "https"))
            return Answer.Failed("It is neither a file that came with the program nor an http or https address.");
        using var request = new HttpRequestMessage(new HttpMethod(method), uri);
        if (body is not null)
            request.Content = new ByteArrayContent(body);
        foreach (var (name, value) in headers)
        {
            if (!request.Headers.TryAddWithoutValidation(name, value))
                (request.Content ??= new ByteArrayContent([])).Headers.TryAddWithoutValidation(name, value);
        }

        using var strict = CertificateCheck is null ? null : MakeClient(FollowsRedirects, IsTrusted);
        var client = strict ?? (FollowsRedirects ? following : staying);
        using var response = await client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, cancellation.Token);
        Interlocked.Exchange(ref expected, response.Content.Headers.ContentLength ?? 0);
        var answered = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        foreach (var group in new[] { response.Headers, (IEnumerable<KeyValuePair<string, IEnumerable<string>>>)response.Content.Headers })
        {
            foreach (var (name, values) in group)
                answered[name] = string.Join(", ", values);
        }

        return new Answer((int)response.StatusCode, await ReadBody(response), answered, null);
    }

    /// <summary>Cookies are the caller's business: one request's must not travel with another.</summary>
    private static HttpClient MakeClient(bool follows, RemoteCertificateValidationCallback? check)
    {
        var handler = new SocketsHttpHandler
        {
            PooledConnectionLifetime = TimeSpan.FromMinutes(5),
            UseCookies = false,
            AllowAutoRedirect = follows,
        };
        handler.SslOptions.RemoteCertificateValidationCallback = check;
        return new HttpClient(handler) { Timeout = Timeout.InfiniteTimeSpan };
    }

    private bool IsTrusted(object sender, X509Certificate? certificate, X509Chain? chain, SslPolicyErrors errors) =>
        errors == SslPolicyErrors.None && certificate is X509Certificate2 full && CertificateCheck!(full);

    private async Task<byte[]> ReadBody(HttpResponseMessage response)
    {
        await using var from = await response.Content.ReadAsStreamAsync(cancellation.Token);
        using var to = new MemoryStream((int)Math.Clamp(expected, 0, 64 << 20));
        var part = new byte[64 << 10];
        for (int count; (count = await from.ReadAsync(part, cancellation.Token)) > 0; Interlocked.Add(ref received, count))
        {
            if (to.Length + count > MaxBytes)
                throw new IOException($"The answer is longer than {MaxBytes} bytes.");
            to.Write(part, 0, count);
        }

        return to.ToArray();
    }

    private sealed record Answer(int Status, byte[] Body, Dictionary<string, string> Headers, string? Error)
    {
        internal static Answer Failed(string error) => new(0, [], new(), error);
    }
}
