/*
 * Lets the client meet a local HTTPS server whose certificate is signed by itself, with its public
 * key on the client's list. The server runs as a task beside the test, while the test steps the
 * game until the callback of the request delivers a status. The client must report a lost
 * connection.
 */
using System;
using System.Diagnostics;
using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using System.Threading;
using System.Threading.Tasks;
using Qel;
using Xunit;

namespace Paperlight.Tests.Net;

public sealed class CertificateTests : IDisposable
{
    private readonly Game game = new(serviceRuns: true);

    public void Dispose() => game.Dispose();

    /// <summary>Anyone can make a certificate that nobody vouches for, so a listed key alone proves nothing.</summary>
    [Fact]
    public void AListedKeyDoesNotMakeAnUntrustedCertificateGood()
    {
        using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        var request = new CertificateRequest("CN=localhost", key, HashAlgorithmName.SHA256);
        // The name fits the address asked for and today lies within the dates, so the missing
        // trust is the one thing left to refuse.
        using var certificate = request.CreateSelfSigned(DateTimeOffset.UtcNow.AddDays(-1), DateTimeOffset.UtcNow.AddDays(1));
        // Port 0 lets the system choose a free one, which can be read from LocalEndpoint only
        // after Start.
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        // Not awaited: when the client breaks off the handshake, the error stays in this task and
        // does not fail the test.
        _ = Serve(listener, certificate);

        HttpClient.instance.acceptAllCertificatePubKeyList = new();
        HttpClient.instance.acceptAllCertificatePubKeyList.Add(certificate.GetPublicKeyString());
        long? status = null;
        HttpClient.instance.SendPost($"https://localhost:{((IPEndPoint)listener.LocalEndpoint).Port}/", "", (code, _) => status = code);
        // The callback needs the game's steps to run. After ten seconds without an answer status
        // is still null, and the assertion fails instead of hanging.
        for (var waited = Stopwatch.StartNew(); status is null && waited.Elapsed.TotalSeconds < 10; Thread.Sleep(2))
            game.Host.Step();
        Assert.Equal(HttpClient.Disconnected, status);
    }

    /// <summary>
    /// Serves a single client with a complete, good answer, so a client that accepted the
    /// certificate would not end with Disconnected.
    /// </summary>
    private static async Task Serve(TcpListener listener, X509Certificate2 certificate)
    {
        using var client = await listener.AcceptTcpClientAsync();
        await using var stream = new SslStream(client.GetStream());
        await stream.AuthenticateAsServerAsync(certificate);
        await stream.WriteAsync("HTTP/1.1 200 OK\r\nContent-Length: 2\r\n\r\n{}"u8.ToArray());
    }
}
