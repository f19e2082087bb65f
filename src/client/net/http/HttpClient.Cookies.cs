using System;
using System.Net;
using System.Text;
using Engine;
using Quarn;
using WebRequest = Engine.WebRequest;

namespace Qel;

/// <summary>
/// The client's own cookies open a session. After that either the server's answers replace them here, or, where a request must
/// not be sent twice, each server's cookies are kept for its host.
/// </summary>
public partial class HttpClient
{
    private readonly Lenient.AsciiStringKeyDictionary<AsciiString> cookies = new();
    private CookieContainer hostCookies = new();
    private Lenient.Dictionary<AsciiString, AsciiString>.KeyValuePair[] lastSent = [];

    /// <summary>The address whose host alone gets the client's own cookies; null for any.</summary>
    public string? cookieUrl { get; set; }

    /// <summary>Names and values are cut to 64 characters.</summary>
    public void AddCookie(string key, string val) => cookies[new AsciiString(key)] = new AsciiString(val);

    public void ClearCookie()
    {
        cookies.Clear();
        hostCookies = new CookieContainer();
        lastSent = [];
    }

    public string GetCookieString()
    {
        var text = new StringBuilder();
        foreach (var cookie in cookies.list)
            text.Append(cookie.key.ToString()).Append('=').Append(cookie.value.ToString()).Append("; ");
        return text.ToString();
    }

    private void RequestCookie(WebRequest made)
    {
        var header = hostCookies.GetCookieHeader(new Uri(made.Address));
        if (cookies.list.Count > 0 && GetsOwnCookies(made.Address))
        {
            header = GetCookieString();
            if (enableRetryFlag)
            {
                hostCookies = new CookieContainer();
            }
            else
            {
                Lenient.Dictionary<AsciiString, AsciiString>.KeyValuePair[] sent = [.. cookies.list];
                ClearCookie();
                lastSent = sent;
            }
        }
        if (header.Length > 0)
            made.SetHeader("Cookie", header);
    }

    /// <summary>A request without an answer has opened no session: its cookies go out again.</summary>
    private void RestoreCookies()
    {
        foreach (var cookie in lastSent)
            cookies.Add(cookie.key, cookie.value);
    }

    private void ResponseCookie(WebRequest reply)
    {
        lastSent = [];
        var header = reply.GetHeader("Set-Cookie");
        if (string.IsNullOrEmpty(header))
            return;
        if (enableRetryFlag && GetsOwnCookies(reply.Address))
            ReplaceCookies(header);
        else
            KeepForHost(reply.Address, header);
    }

    /// <summary>Dates in the header hold commas too; what they leave behind has no "=" in front.</summary>
    private void ReplaceCookies(string header)
    {
        cookies.Clear();
        foreach (var piece in header.Split(',', StringSplitOptions.TrimEntries))
        {
            var pair = piece.Split(';')[0].Split('=', 2);
            if (pair.Length == 2)
                AddCookie(pair[0], pair[1]);
        }
    }

    private void KeepForHost(string url, string header)
    {
        try
        {
            hostCookies.SetCookies(new Uri(url), header);
        }
        catch (CookieException error)
        {
            Log.Warning($"A server set a cookie that cannot be read: {error.Message}");
        }
    }

    private bool GetsOwnCookies(string url) => cookieUrl is null || Address.IsSameHost(url, cookieUrl);
}
