using System;
using System.Buffers;
using System.Globalization;
using System.Linq;
using System.Text;
using System.Text.Json;
using Engine;
using proto;

namespace Paperlight;

/// <summary>
/// What a web page may ask of the game, by addresses that it tries to open. Only pages that come with the game and those of hosts
/// which the settings or the login name are heard.
/// </summary>
internal static class WebPageHooks
{
    internal const string cmdBrowser = "browser:";
    internal const string cmdServerRequest = "server_request:";
    internal const string cmdAddVaskaParamKey = "ADD_VASKA_PARAM:";

    /// <param name="page">The address of the page that asks.</param>
    /// <param name="message">The address that it tried to open.</param>
    /// <param name="runScript">Runs a script in the page.</param>
    internal static void Receive(string page, string message, Action<string> runScript)
    {
        if (!IsTrusted(page))
            Log.Warning($"{page} may not ask the game for anything.");
        else if (message.StartsWith(cmdBrowser, StringComparison.Ordinal))
            OpenBrowser(message[cmdBrowser.Length..]);
        else if (message.StartsWith(cmdServerRequest, StringComparison.Ordinal))
            AskServer(Uri.UnescapeDataString(message)[cmdServerRequest.Length..], runScript);
    }

    internal static bool IsTrusted(string page)
    {
        if (BundledPage.IsBundled(page))
            return true;
        if (!TryGetHost(page, out string host) || !OutGameSettings.isValid)
            return false;
        string loginHost = TryGetHost(Qel.Network.ilogin?.webUrl, out string named) ? named : "";
        return host == loginHost
            || OutGameSettings.instance.webPages.Any(
                setting => setting.isWebView && TryGetHost(Utility.GetAddress(setting), out string known) && known == host);
    }

    /// <summary>Opens a page beside the game, which can be told who the player is elsewhere.</summary>
    private static void OpenBrowser(string address)
    {
        if (address.StartsWith(cmdAddVaskaParamKey, StringComparison.Ordinal))
        {
            address = address[cmdAddVaskaParamKey.Length..];
            if (UserManager.isValid && UserManager.instance.link_with_vaska_uniqid is not 0 and var id)
                address += string.Create(CultureInfo.InvariantCulture, $"{(address.Contains('?') ? '&' : '?')}associate_token={id}");
        }

        Machine.OpenAddress(address);
    }

    private static void AskServer(string request, Action<string> runScript) =>
        SocialsvProtoGen.Send(new WebRequestSendData { str = request }, answer =>
        {
            if (ToScript(answer.str) is { } value)
                runScript($"jsonCallback({value})");
        });

    /// <summary>The server's text as a value that a script can hold and nothing else; null when it is none.</summary>
    private static string? ToScript(string? text)
    {
        if (string.IsNullOrEmpty(text))
            return "";
        try
        {
            using var value = JsonDocument.Parse(text);
            var written = new ArrayBufferWriter<byte>();
            using (var writer = new Utf8JsonWriter(written))
                value.WriteTo(writer);
            return Encoding.UTF8.GetString(written.WrittenSpan);
        }
        catch (JsonException error)
        {
            Log.Warning($"A web page gets no answer, since the server's is no value: {error.Message}");
            return null;
        }
    }

    private static bool TryGetHost(string? address, out string host)
    {
        bool isWeb = Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri.Scheme is "http" or "https";
        host = isWeb ? uri!.Authority : "";
        return isWeb;
    }
}
