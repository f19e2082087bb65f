/*
 * Sends WebRequest against a small server on this machine and against local files, and checks how
 * each answer or failure is reported. OneAnswerServer listens on a free port, hands the text it
 * received to the test and then sends fixed bytes or keeps silent. Finish waits for a request to
 * be over, so each test reads the results only after that. A network error means that no usable
 * answer came; an HTTP error means that the server answered with a status such as 404.
 */
using System;
using System.IO;
using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Threading;
using System.Threading.Tasks;
using Engine.Testing;
using Xunit;

namespace Engine.Tests.Platform;

public class WebRequestTests
{
    /// <summary>What the server sends, and what the request makes of it: status, body, network error, HTTP error.</summary>
    [Theory]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 5\r\nX-Kind: a\r\n\r\nhello", "200 hello False False")]
    [InlineData("HTTP/1.1 404 Not Found\r\nContent-Length: 4\r\n\r\ngone", "404 gone False True")]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 50\r\n\r\nhello", "0  True False")]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 11\r\n\r\nhello world", "0  True False")]
    [InlineData("nonsense", "0  True False")]
    [InlineData("", "0  True False")]
    public void AnswersAndFailuresAreToldApart(string answer, string outcome)
    {
        using var host = new TestHost();
        string asked = "";
        using var server = new OneAnswerServer(answer, text => asked = text);
        // MaxBytes is 10, so the five bytes of "hello" pass, while "hello world" with its 11 is
        // refused as a network error with status 0 and no text. The answer that promises 50 bytes
        // and sends five ends the same way.
        using var request = new WebRequest(server.Address, "POST", Encoding.UTF8.GetBytes("body")) { TimeOut = 5f, MaxBytes = 10 };
        request.SetHeader("X-Mine", "1");
        request.SetHeader("Content-Type", "text/plain");
        Finish(request.Send());
        Assert.Equal(outcome, $"{request.Status} {request.Text} {request.IsNetworkError} {request.IsHttpError}");
        // Error is null for success alone: a 404 keeps its status and body but has an error text
        // too.
        Assert.Equal(outcome.StartsWith("200"), request.Error is null);
        Assert.Contains("X-Mine: 1", asked);
        Assert.Contains("Content-Type: text/plain", asked);
        Assert.EndsWith("body", asked);
    }

    [Fact]
    public void ASilentServerIsGivenUpAndARequestCanGoAtAnyMoment()
    {
        using var host = new TestHost();
        using var server = new OneAnswerServer(null, static _ => { });
        // The server stays silent for half a second, five times as long as this request waits.
        using var slow = new WebRequest(server.Address) { TimeOut = 0.1f };
        Finish(slow.Send());
        Assert.True(slow.IsNetworkError);
        var dropped = new WebRequest(server.Address).Send();
        dropped.Dispose();
        // Disposing a request under way ends it at once as a network error, so whoever still polls
        // it does not wait for ever.
        Assert.True(dropped.IsDone && dropped.IsNetworkError);
        // One that was never sent must be disposable too.
        new WebRequest(server.Address).Dispose();
    }

    [Fact]
    public void OnlyShippedFilesAndWebServersAreAsked()
    {
        using var host = new TestHost();
        Folders.Content = Path.Combine(Folders.Persistent, "shipped");
        // The space in the name matters: as a path it stands as it is, in the file address below
        // it becomes %20, and both must find the file.
        SafeFile.Write(Path.Combine(Folders.Content, "a b.txt"), "inside");
        SafeFile.Write(Path.Combine(Folders.Persistent, "secret.txt"), "outside");
        Assert.Equal("inside", Finish(new WebRequest(Path.Combine(Folders.Content, "a b.txt")).Send()).Text);
        Assert.Equal("inside", Finish(new WebRequest(new Uri(Path.Combine(Folders.Content, "a b.txt")).AbsoluteUri).Send()).Text);
        // The first of these does exist, but the step upwards leads out of Folders.Content. Each
        // is refused as a network error, not with an exception.
        foreach (string address in new[] { Folders.Content + "/../secret.txt", "file:///etc/hostname", "ftp://localhost/x", "nothing" })
            Assert.True(Finish(new WebRequest(address).Send()).IsNetworkError, address);
    }

    /// <summary>
    /// Polls for up to ten seconds, so a request that hangs fails the test instead of blocking it,
    /// and returns the request so that the result can be read in the same expression.
    /// </summary>
    private static WebRequest Finish(WebRequest request)
    {
        Assert.True(SpinWait.SpinUntil(() => request.IsOver, 10_000));
        return request;
    }

    /// <summary>Takes connections one after another, reads what is asked and answers always the same, or never.</summary>
    private sealed class OneAnswerServer : IDisposable
    {
        /// <summary>
        /// Port 0 lets the system pick a free one, so tests running side by side do not collide.
        /// The real number is known only after Start, which is why Address is set behind it.
        /// </summary>
        private readonly TcpListener listener = new(IPAddress.Loopback, 0);

        internal OneAnswerServer(string? answer, Action<string> asked)
        {
            listener.Start();
            Address = $"http://127.0.0.1:{((IPEndPoint)listener.LocalEndpoint).Port}/";
            _ = Task.Run(async () =>
            {
                while (true)
                {
                    using var caller = await listener.AcceptTcpClientAsync();
                    var buffer = new byte[4096];
                    string text = "";
                    // A request may arrive in several pieces. A POST is complete when the body the
                    // tests send has come; a GET has none, so its first piece is enough.
                    while (!text.EndsWith("body") && !text.StartsWith("GET"))
                        text += Encoding.UTF8.GetString(buffer, 0, await caller.GetStream().ReadAsync(buffer));
                    // Called before the answer goes out, so the test has the text by the time its
                    // request is over.
                    asked(text);
                    if (answer is null)
                        await Task.Delay(500);
                    else
                        await caller.GetStream().WriteAsync(Encoding.UTF8.GetBytes(answer));
                }
            });
        }

        internal string Address { get; }

        public void Dispose() => listener.Dispose();
    }
}
