/*
 * Loads pictures into a WebImage from a small HTTP server on this machine. The server runs on
 * another thread and chooses its status and body by the name in the address, such as 200/3.
 * LoadFromURL returns at once, so the tests step the host until the image changes, or call Settle
 * where no change can be waited for. Asked lists the names in the order in which requests came.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Engine.Testing;
using Quarn;
using Xunit;

namespace Paperlight.Tests.UI;

public sealed class WebImageTests : IDisposable
{
    private readonly TestHost host = new();
    private readonly SceneObject root = new("Game");
    private readonly PictureServer server = new();
    private readonly WebImage image;

    public WebImageTests()
    {
        root.Add<AssetLoadManager>();
        image = new SceneObject("Image", root.Transform, true).Add<WebImage>();
    }

    public void Dispose()
    {
        server.Dispose();
        EngineObject.DestroyNow(root);
        host.Dispose();
    }

    /// <summary>The server has pictures that are as wide as the number in their names.</summary>
    [Theory]
    [InlineData("200/3", 3)]
    [InlineData("404/3", 0)]
    [InlineData("200/words", 0)]
    public void ItIsSeenOnlyWithAPicture(string name, int width)
    {
        // A picture is there beforehand, so that both a new texture and a null one count as a
        // change in the wait below.
        Load("200/5");
        var first = image.Texture!;
        Assert.Equal(5, first.Width);
        // The load has to finish even while the object is inactive; whether it is enabled is
        // checked after it is active again.
        image.SceneObject.SetActive(false);
        image.LoadFromURL(server.Address + name);
        Assert.False(image.Enabled);
        host.StepUntil(() => image.Texture != first);
        image.SceneObject.SetActive(true);
        Assert.Equal((width > 0, width), (image.Enabled, image.Texture != null ? image.Texture.Width : 0));
    }

    [Fact]
    public void ThePictureAskedForLastWinsAndCanBeFetchedAgain()
    {
        image.LoadFromURL(server.Address + "200/3");
        Load("200/4");
        Assert.Equal(4, image.Texture!.Width);
        // An empty address fetches the last one again, which is why the server is asked twice for
        // 200/4.
        image.LoadFromURL("");
        host.StepUntil(() => image.Enabled);
        Settle();
        Assert.Equal(4, image.Texture!.Width);
        // The request for 200/3 is left out because it may or may not reach the server before the
        // next one replaces it.
        Assert.Equal(["200/4", "200/4"], server.Asked.Where(static name => name != "200/3"));
    }

    [Fact]
    public void AnImageThatIsGoneWantsNoPicture()
    {
        image.LoadFromURL(server.Address + "200/3");
        EngineObject.DestroyNow(image.SceneObject);
        // There is nothing to compare: a late answer that throws while the host steps fails the
        // test.
        Settle();
    }

    private void Load(string name)
    {
        image.LoadFromURL(server.Address + name);
        // Use it only for names that bring a picture, since the image stays disabled for others
        // and the condition is not met.
        host.StepUntil(() => image.Enabled);
    }

    /// <summary>The server's answer takes as long as the machine is busy.</summary>
    /// <summary>Leaves time to an answer that nobody should take.</summary>
    private void Settle()
    {
        // Sixty rounds of 5 milliseconds give a late answer at least 0.3 seconds to arrive.
        for (int i = 0; i < 60; i++)
        {
            Thread.Sleep(5);
            host.Step();
        }
    }

    private sealed class PictureServer : IDisposable
    {
        /// <summary>
        /// Port 0 lets the system choose a free one, which can be read only after Start.
        /// </summary>
        private readonly TcpListener listener = new(IPAddress.Loopback, 0);

        public PictureServer()
        {
            listener.Start();
            Address = $"http://127.0.0.1:{((IPEndPoint)listener.LocalEndpoint).Port}/";
            _ = Task.Run(Serve);
        }

        public string Address { get; }

        public List<string> Asked { get; } = new();

        public void Dispose() => listener.Dispose();

        private async Task Serve()
        {
            while (true)
            {
                using var caller = await listener.AcceptTcpClientAsync();
                using var reader = new StreamReader(caller.GetStream(), Encoding.ASCII, leaveOpen: true);
                // "GET /200/3 HTTP/1.1" becomes "200/3".
                string name = (await reader.ReadLineAsync())!.Split(' ')[1][1..];
                // The headers are read up to the empty line, so that the request is taken in
                // before the answer goes out.
                while (await reader.ReadLineAsync() is { Length: > 0 })
                {
                }

                lock (Asked)
                    Asked.Add(name);
                // "404/3" gets a real picture too, so only its status tells of the failure;
                // "200/words" gets text under a good status.
                byte[] body = int.TryParse(name[4..], out int width) ? new Picture(width, 1).EncodePng() : Encoding.ASCII.GetBytes("Hello");
                await caller.GetStream().WriteAsync(
                    Encoding.ASCII.GetBytes($"HTTP/1.1 {name[..3]} -\r\nContent-Length: {body.Length}\r\nConnection: close\r\n\r\n"));
                await caller.GetStream().WriteAsync(body);
            }
        }
    }
}
