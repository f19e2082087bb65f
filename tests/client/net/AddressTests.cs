/*
 * Covers two rules for server addresses: where a reply may send the client next, and how an
 * address is put together from its parts and returned to a pool for later use.
 */
using Qel;
using Xunit;

namespace Paperlight.Tests.Net;

public sealed class AddressTests
{
    /// <summary>
    /// From https only another https address is allowed, even if the http one is on the same
    /// machine. Plain http may lead from one loopback name to another but not outside, and a target
    /// that is a file or has no host is refused.
    /// </summary>
    [Theory]
    [InlineData("https://one.example/login", "https://two.example/api", true)]
    [InlineData("https://one.example/login", "http://one.example/api", false)]
    [InlineData("https://one.example/login", "http://127.0.0.1/api", false)]
    [InlineData("http://127.0.0.1:8421/login", "http://localhost:8421/api", true)]
    [InlineData("http://127.0.0.1:8421/login", "http://one.example/api", false)]
    [InlineData("https://one.example/login", "file:///etc/passwd", false)]
    [InlineData("https://one.example/login", "/api", false)]
    public void AReplyLeadsOnlyWhereCredentialsAreSafe(string from, string to, bool allowed) =>
    Assert.Equal(allowed, Address.MayLead(from, to));

    [Fact]
    public void AnAddressIsMadeOfItsPartsAndForgottenInThePool()
    {
        var uri = (UriInfo?)UriInfo.Https();
        (uri!.host, uri.port, uri.path) = ("one.example", "", "native/session");
        // An empty port leaves out the colon too.
        Assert.Equal("https://one.example/native/session", uri.url);
        // The endpoint replaces scheme and host, while the path set before is still appended.
        uri.endpoint = "https://two.example/api";
        Assert.Equal("https://two.example/api/native/session", uri.url);
        UriInfo.Release(ref uri);
        // Neither the host nor the path of the released object may show up in the next one.
        Assert.Equal("http://:80/", UriInfo.Http().url);
    }
}
