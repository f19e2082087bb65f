using System;
using System.Collections.Generic;
using System.Linq;
using System.Net.Http;
using System.Net.Security;
using System.Security.Cryptography.X509Certificates;
using System.Threading;
using System.Threading.Tasks;

namespace Qel;

/// <summary>
/// One POST on its way. It runs beside the game; what it brings can be read once <see cref="IsDone"/> says so. Keeps no
/// cookies and follows no other address.
/// </summary>
internal sealed class HttpPost(string url, byte[]? body) : IDisposable
{
    private static readonly System.Net.Http.HttpClient usual = MakeClient(null);

    private readonly CancellationTokenSource stop = new();
    private readonly Dictionary<string, string> headers = new();
    private Task<Reply>? reply;

    public string Url => url;

    /// <summary>Asked about the server's certificate after the usual check has passed it.</summary>
    public Func<X509Certificate2, bool>? CertificateCheck { get; set; }

    public bool IsDone => reply is { IsCompleted: true };

    /// <summary>0 when there was no response.</summary>
    public int Status => Result.Status;

    public byte[] Bytes => Result.Bytes;

    /// <summary>What the platform said when there was no response.</summary>
    public string Error => Result.Error;

    private Reply Result => IsDone ? reply!.Result : default;

    public void SetHeader(string name, string value) => headers[name] = value;

    /// <summary>Several values of one name are joined by commas; empty when there is none.</summary>
    public string GetHeader(string name) => Result.Headers?.GetValueOrDefault(name) ?? "";

    public void Send() => reply = Task.Run(Run);

    public void Dispose() => stop.Cancel();

    private async Task<Reply> Run()
    {
        try
        {
            using var strict = CertificateCheck is null ? null : MakeClient(IsTrusted);
            using var request = new HttpRequestMessage(HttpMethod.Post, url) { Content = new ByteArrayContent(body ?? []) };
            foreach (var (name, value) in headers)
            {
                if (!request.Headers.TryAddWithoutValidation(name, value))
                    request.Content.Headers.TryAddWithoutValidation(name, value);
            }
            using var response = await (strict ?? usual).SendAsync(request, stop.Token);
            var bytes = await response.Content.ReadAsByteArrayAsync(stop.Token);
            var received = response.Headers.Concat(response.Content.Headers)
                .ToDictionary(header => header.Key, header => string.Join(", ", header.Value), StringComparer.OrdinalIgnoreCase);
            return new Reply((int)response.StatusCode, bytes, "", received);
        }
        catch (Exception error) when (error is HttpRequestException or OperationCanceledException or System.IO.IOException)
        {
            return new Reply(0, [], error.Message, null);
        }
    }

    private static System.Net.Http.HttpClient MakeClient(RemoteCertificateValidationCallback? check)
    {
        var handler = new SocketsHttpHandler { UseCookies = false, AllowAutoRedirect = false };
        handler.SslOptions.RemoteCertificateValidationCallback = check;
        return new System.Net.Http.HttpClient(handler) { Timeout = Timeout.InfiniteTimeSpan };
    }

    private bool IsTrusted(object sender, X509Certificate? certificate, X509Chain? chain, SslPolicyErrors errors) =>
        errors == SslPolicyErrors.None && certificate is X509Certificate2 full && CertificateCheck!(full);

    private readonly record struct Reply(int Status, byte[] Bytes, string Error, Dictionary<string, string>? Headers);
}
