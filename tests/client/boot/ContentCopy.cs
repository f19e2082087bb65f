/*
 * Copies the game's content into a temporary folder, so that tests can delete bundles without harm
 * to the real files. With all bundles copied, what Lose deletes stays lost; without them, Mend
 * listens to the log and brings a bundle when the game reports it missing.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Text.RegularExpressions;
using Engine;
using Quarn;

namespace Paperlight.Tests.Boot;

/// <summary>A copy of what comes with the game, from which files can go.</summary>
internal sealed class ContentCopy : IDisposable
{
    private const string Missed = " is missing or damaged.";

    /// <param name="hasBundles">Otherwise each bundle comes only when it has been missed.</param>
    public ContentCopy(bool hasBundles = true)
    {
        if (!hasBundles)
            Log.Written += Mend;
        foreach (string path in Directory.GetFiles(Run.Content, "*", SearchOption.AllDirectories))
        {
            // Files ending in "_internal" lie among the bundles but are copied at once in either
            // case.
            bool isBundle = Path.GetDirectoryName(path)!.Contains("AssetBundles", StringComparison.Ordinal)
                && !path.EndsWith("_internal", StringComparison.Ordinal);
            if (hasBundles || !isBundle)
                Restore(Path.GetRelativePath(Run.Content, path));
        }
    }

    public string Folder { get; } = Directory.CreateTempSubdirectory("content-").FullName;

    /// <summary>Where the file of a bundle lies.</summary>
    public string PathOf(string bundle)
    {
        // Needs a running AssetLoadManager whose manifest is loaded, since that knows the file
        // name of a bundle.
        AssetLoadManager.instance.internalManifest!.data.Get(bundle).GetFileName(out var name);
        return Path.Combine(Folder, "AssetBundles", AssetBundleUtility.GetActivePlatformName(), name.ToString());
    }

    /// <summary>Deletes the files of all bundles whose names match, and gives those names.</summary>
    public string[] Lose(string pattern)
    {
        var lost = new List<string>();
        for (var file = AssetLoadManager.instance.internalManifest!.data.begin; file.isValid; file = file.next)
        {
            file.GetAssetBundleName(out var bundle);
            // The pattern may match anywhere in a name unless it has its own anchors.
            if (Regex.IsMatch(bundle.ToString(), pattern))
                lost.Add(bundle.ToString());
        }

        lost.ForEach(bundle => File.Delete(PathOf(bundle)));
        return [.. lost];
    }

    public void Dispose()
    {
        Log.Written -= Mend;
        Directory.Delete(Folder, true);
    }

    private void Mend(LogLevel level, string message)
    {
        // The message is a full path and the ending: "(Folder)/AssetBundles/x is missing or
        // damaged." restores "AssetBundles/x".
        if (message.EndsWith(Missed, StringComparison.Ordinal))
            Restore(Path.GetRelativePath(Folder, message[..^Missed.Length]));
    }

    private void Restore(string file)
    {
        string copy = Path.Combine(Folder, file);
        Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
        // Overwrites, so that a damaged copy is replaced as well.
        File.Copy(Path.Combine(Run.Content, file), copy, true);
    }
}
