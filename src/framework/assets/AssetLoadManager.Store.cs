using System;
using System.IO;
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
}
