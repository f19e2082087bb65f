using System;
using System.IO;
using Engine;

namespace Quarn;

public static partial class AssetBundleUtility
{
    private static readonly EnumerationOptions everywhere = new() { RecurseSubdirectories = true, AttributesToSkip = 0 };

    /// <summary>The folder of downloaded bundles.</summary>
    public static string GetStoragePath() => $"{PlatformUtility.GetStoragePath()}/data";

    /// <summary>What is stored in a folder and all below it. Folders that cannot be looked into are passed over.</summary>
    internal static string[] FindStored(string folder, string pattern = "*")
    {
        try
        {
            return Directory.GetFiles(folder, pattern, everywhere);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return [];
        }
    }

    /// <summary>Whether a file has gone. What cannot be deleted stays.</summary>
    internal static bool DeleteStored(string path)
    {
        try
        {
            File.Delete(path);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{path} stays in the store: {error.Message}");
            return false;
        }
    }
}
