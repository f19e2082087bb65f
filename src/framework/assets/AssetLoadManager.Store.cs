namespace Quarn;

public sealed partial class AssetLoadManager
{
    /// <summary>Deletes everything in the store. What cannot be deleted stays.</summary>
    public static void ClearStorageCaches()
    {
        foreach (string path in AssetBundleUtility.FindStored(AssetBundleUtility.GetStoragePath()))
            AssetBundleUtility.DeleteStored(path);
    }
}
