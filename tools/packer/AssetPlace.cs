using System;
using System.Text;
using Quarn;

namespace Paperlight.Packer;

/// <summary>Where an asset lies: its bundle, its name in it, and the path by which others refer to it.</summary>
public readonly record struct AssetPlace(string Bundle, string Name, string Path)
{
    /// <summary>What is built into the program lies in this bundle.</summary>
    public const string BuiltIn = "resources";

    private const string Scenes = "scenes/";
    private const string Resources = "resources/";

    /// <summary>Whether a folder of the content becomes assets, or only serves others.</summary>
    public static bool IsPacked(string path) =>
        path.StartsWith(Scenes, StringComparison.Ordinal)
        || path.StartsWith(Resources, StringComparison.Ordinal)
        || (path.Length > 8 && path[3] == '/' && path[7] == '/'
            && Enum.TryParse<AssetEncrypt>(path[..3], out _) && Enum.TryParse<AssetPacking>(path[4..7], out _));

    public static AssetPlace Of(string source, string suffix = "")
    {
        foreach (string folder in (ReadOnlySpan<string>)[Scenes, Resources])
        {
            if (source.StartsWith(folder, StringComparison.Ordinal))
                return new AssetPlace(BuiltIn, source[folder.Length..] + suffix, source[folder.Length..] + suffix);
        }

        var path = new AssetPath(source);
        var bundle = default(AsciiString);
        path.ToAssetBundleName(ref bundle);
        string name = (path.asset.isEmpty ? path.bundle : path.asset).ToString();
        return new AssetPlace(bundle.ToString(), suffix.StartsWith('/') ? suffix[1..] : name + suffix, source + suffix);
    }

    /// <summary>Why the game could not ask for it, or null.</summary>
    public static string? FindFault(string source, string suffix = "")
    {
        if (Of(source).Bundle == BuiltIn)
            return null;
        if (!Ascii.IsValid(source + suffix) || source.Contains(' '))
            return $"the name \"{source + suffix}\" may hold no blanks and only plain letters";
        string longest = source.Length > AsciiString.Capacity ? source : Of(source, suffix).Name;
        return longest.Length > AsciiString.Capacity ? $"the name \"{longest}\" is longer than {AsciiString.Capacity} bytes" : null;
    }
}
