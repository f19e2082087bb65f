using System;
using Paperlight;

namespace Qel;

/// <summary>Which addresses may carry credentials.</summary>
public static class Address
{
    /// <summary>https, or http to this machine or by permission of the settings.</summary>
    public static bool IsSafe(string? url) =>
        Uri.TryCreate(url, UriKind.Absolute, out var uri) &&
        (uri.Scheme == Uri.UriSchemeHttps || (uri.Scheme == Uri.UriSchemeHttp && (uri.IsLoopback || NetworkSettings.AllowPlainHttp)));

    /// <summary>Whether a reply that came from one address may lead to another: never from https to http.</summary>
    public static bool MayLead(string from, string to) =>
        IsSafe(to) && !(IsHttps(from) && !IsHttps(to));

    public static bool IsSameHost(string? one, string? other) =>
        Uri.TryCreate(one, UriKind.Absolute, out var first) && Uri.TryCreate(other, UriKind.Absolute, out var second) &&
        first.Authority.Equals(second.Authority, StringComparison.OrdinalIgnoreCase);

    private static bool IsHttps(string url) => url.StartsWith("https:", StringComparison.OrdinalIgnoreCase);
}
