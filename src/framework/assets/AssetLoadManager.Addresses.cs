using System;
using Engine;

namespace Quarn;

public sealed partial class AssetLoadManager
{
    private string downloadUrl = "";
    private string internalUrl = "";

    /// <summary>Which servers bundles may come from: on their way nobody else may change them.</summary>
    public static Func<string, bool> isSafeAddress { get; set; } = static address =>
        Uri.TryCreate(address, UriKind.Absolute, out var uri)
        && (uri.Scheme == Uri.UriSchemeHttps || (uri.Scheme == Uri.UriSchemeHttp && uri.IsLoopback));

    /// <summary>
    /// Whether bundles can still be fetched. Once they cannot, no load leaves this machine, and nothing stored is deleted.
    /// </summary>
    public static Func<bool> hasServer { get; set; } = static () => true;

    /// <summary>The folder of the asset server. An empty address changes nothing, and an unsafe one is refused.</summary>
    public void SetDownloadURL(string? url)
    {
        if (string.IsNullOrEmpty(url))
            return;
        if (IsShipped(url) || isSafeAddress(url))
            downloadUrl = EndFolder(url);
        else
            DebugLog.LogError(null, logTag, "Bundles are not taken from {0}, which is not safe.", url);
    }

    /// <summary>The folder of what came with the application; without a text its usual place.</summary>
    public void SetInternalURL(string? url) => internalUrl = EndFolder(
        string.IsNullOrEmpty(url) ? $"{Folders.Content}/AssetBundles/{AssetBundleUtility.GetActivePlatformName()}" : url);

    /// <summary>The address of a file.</summary>
    /// <param name="manifest_id">Which manifest lists it.</param>
    /// <param name="file_name">Its name in the store.</param>
    /// <param name="add_cache_avoid_query">Makes the address one that no cache on the way knows.</param>
    /// <param name="download_name">Its name on the server, where that is another one.</param>
    public string GetDownloadURL(
        ManifestID manifest_id, in AsciiString file_name, bool add_cache_avoid_query = false, string? download_name = null)
    {
        string url = manifest_id == ManifestID.Internal ? internalUrl : downloadUrl;
        url += string.IsNullOrEmpty(download_name) ? file_name.ToString() : download_name;
        return add_cache_avoid_query && !IsShipped(url) ? $"{url}?{DateTime.Now.Ticks}" : url;
    }

    /// <summary>Whether a file came with the application.</summary>
    internal static bool IsShipped(string url) => url.StartsWith(Folders.Content, StringComparison.Ordinal);

    private static string EndFolder(string url) => url.EndsWith('/') ? url : url + "/";
}
