using Quarn;

namespace Qel;

/// <summary>Where a request goes: an endpoint and a path, or one whole address.</summary>
public class UriInfo : PoolableObject<UriInfo>
{
    private const string HttpPort = "80";
    private const string HttpsPort = "443";

    private string? _endpoint;
    private string? _url;

    public bool https { get; set; }

    public string? host { get; set; }

    public string? path { get; set; }

    /// <summary>Left out of the address when empty.</summary>
    public string port { get; set; } = HttpPort;

    /// <summary>Always ends with a slash. Made of scheme, host and port unless it was set.</summary>
    public string endpoint
    {
        get => string.IsNullOrEmpty(_endpoint)
            ? $"{(https ? "https" : "http")}://{host}{(string.IsNullOrEmpty(port) ? "" : ":" + port)}/"
            : _endpoint;
        set => _endpoint = value.EndsWith('/') ? value : value + "/";
    }

    public string url
    {
        get => string.IsNullOrEmpty(_url) ? endpoint + path : _url;
        set => _url = value;
    }

    public static UriInfo Http()
    {
        var uri = Get();
        uri.port = HttpPort;
        return uri;
    }

    public static UriInfo Https()
    {
        var uri = Get();
        uri.https = true;
        uri.port = HttpsPort;
        return uri;
    }

    public static void PoolDeleteAll() => ObjectPool<UriInfo>.DeleteAllObjects();

    public override void OnPool()
    {
        https = false;
        host = path = _endpoint = _url = null;
        port = HttpPort;
    }
}
