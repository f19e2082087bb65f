using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;

namespace Paperlight;

/// <summary>
/// What the client and its servers agree on, and where services are found. The shipped values stand in network.settings; a
/// text of the same notation replaces single ones.
/// </summary>
public static class NetworkSettings
{
    private static readonly Dictionary<string, string> shipped = Parse(ReadShipped());
    private static Dictionary<string, string> values = shipped;

    public static string StorageKey => values["storage_key"];

    public static string StorageStart => values["storage_start"];

    public static string BlockKey => values["block_key"];

    public static string BlockStart => values["block_start"];

    public static string TokenSuffix => values["token_suffix"];

    public static string PageProof => values["page_proof"];

    /// <summary>Where the social network takes posts.</summary>
    public static string PostHost => values["post_host"];

    public static bool AllowPlainHttp => values["allow_plain_http"] == "1";

    /// <summary>One of the three tables that <see cref="AES.Encode"/> adds.</summary>
    public static byte[] Scramble(int number) => Convert.FromHexString(values["scramble" + number]);

    /// <summary>A host, or a whole address.</summary>
    public static string LinkService(bool isProduction) => values[isProduction ? "link_service" : "link_service_test"];

    /// <summary>A login server that takes the place of the content's; null when there is none.</summary>
    public static GlobalSettings.ServerInfo? Server
    {
        get
        {
            if (!Uri.TryCreate(values["login_server"], UriKind.Absolute, out var address))
                return null;
            return new GlobalSettings.ServerInfo
            {
                name = address.Host,
                phpHost = address.Host,
                phpPort = address.Port.ToString(CultureInfo.InvariantCulture),
                phpPath = address.AbsolutePath.Trim('/'),
            };
        }
    }

    /// <summary>Takes the place of the content's end of service; null when there is none.</summary>
    public static DateTime? ServiceEnd =>
        DateTime.TryParse(values["service_end"], CultureInfo.InvariantCulture, out var end) ? end : null;

    /// <summary>Replaces the values that the text names, on top of the shipped ones.</summary>
    /// <exception cref="FormatException">A line names no setting that exists.</exception>
    public static void Replace(string text) => values = Parse(text, shipped);

    private static Dictionary<string, string> Parse(string text, Dictionary<string, string>? known = null)
    {
        var parsed = new Dictionary<string, string>(known ?? []);
        var number = 0;
        foreach (var line in text.Split('\n', StringSplitOptions.TrimEntries))
        {
            number++;
            if (line.Length == 0 || line[0] == '#')
                continue;
            var sign = line.IndexOf('=');
            var name = sign < 0 ? "" : line[..sign].TrimEnd();
            if (name.Length == 0 || known?.ContainsKey(name) == false)
                throw new FormatException($"line {number} names no setting.");
            parsed[name] = line[(sign + 1)..].TrimStart();
        }
        return parsed;
    }

    private static string ReadShipped()
    {
        using var stream = typeof(NetworkSettings).Assembly.GetManifestResourceStream("network.settings")!;
        using var reader = new StreamReader(stream);
        return reader.ReadToEnd();
    }
}
