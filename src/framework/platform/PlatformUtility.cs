using Engine;

namespace Quarn;

public static class PlatformUtility
{
    /// <summary>Where the application keeps the files that it can get again.</summary>
    public static string GetStoragePath() => Folders.Persistent;

    /// <summary>Bytes that can still be stored.</summary>
    public static long GetStorageFreeSize() => Folders.FreeSpace;
}
