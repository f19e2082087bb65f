using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Engine;

namespace Quarn;

public sealed partial class AssetLoadManager
{
    /// <summary>Deletes everything in the store. What cannot be deleted stays.</summary>
    public static void ClearStorageCaches()
    {
        var folder = new DirectoryInfo(AssetBundleUtility.GetStoragePath());
        if (!folder.Exists)
            return;
        foreach (var file in folder.GetFiles("*", SearchOption.AllDirectories))
            Delete(file);
    }

    /// <summary>Deletes what nobody asks the store for any more.</summary>
    /// <param name="is_complete">
    /// Nothing more will come from a server, so that only what the main manifest lists is of use. Else what came with the application goes,
    /// and newer builds stay that a manifest to come may list.
    /// </param>
    public void RemoveUnusedStorage(bool is_complete)
    {
        var folder = new DirectoryInfo(AssetBundleUtility.GetStoragePath());
        if (!isLoadedMainManifest || !folder.Exists)
            return;
        var listed = GetFileNames(GetManifestData(ManifestID.Main));
        var shipped = GetFileNames(GetManifestData(ManifestID.Internal));
        listed.Add(AssetBundleUtility.GetManifestFileName().ToString());
        foreach (var file in folder.GetFiles("*", SearchOption.AllDirectories))
        {
            string name = Path.GetRelativePath(folder.FullName, file.FullName).Replace('\\', '/');
            if (!shipped.Contains(name) && (!is_complete || listed.Contains(name)))
                continue;
            Delete(file);
            if (!file.Directory!.EnumerateFileSystemInfos().Any())
                Delete(file.Directory);
        }
    }

    private static HashSet<string> GetFileNames(AssetBundleData data)
    {
        var names = new HashSet<string>(StringComparer.Ordinal);
        for (var file = data.begin; file.isValid; file = file.next)
        {
            file.GetFileName(out var name);
            names.Add(name.ToString());
        }

        return names;
    }

    private static void Delete(FileSystemInfo file)
    {
        try
        {
            file.Delete();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{file} stays in the store: {error.Message}");
        }
    }
}
