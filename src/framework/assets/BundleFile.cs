using System;
using System.IO;
using Engine;

namespace Quarn;

/// <summary>What has become of a file that was fetched.</summary>
internal enum Receipt
{
    Good,

    /// <summary>It is not what the manifest expects.</summary>
    Damaged,
    NotStored,
}

/// <summary>
/// The file of one bundle on its way between the network, the store and the engine; one that came with the application is read where it
/// lies. All but <see cref="Open"/> may be done beside the frames.
/// </summary>
/// <param name="name">Its name, which is also its place in a folder.</param>
/// <param name="encrypt">The form that the bundle has in it.</param>
/// <param name="record">What the manifest knows of it.</param>
/// <param name="shipped">Where it lies among what came with the application; null when it belongs into the store.</param>
internal sealed class BundleFile(AsciiString name, AssetEncrypt encrypt, AssetBundleData.File record = default, string? shipped = null)
{
    private readonly string path = shipped ?? $"{AssetBundleUtility.GetStoragePath()}/{name}";
    private Func<Bundle?>? opening;

    /// <summary>The file belongs to a manifest that is not in use yet: until then the older builds are needed.</summary>
    public bool KeepsOlderBuilds { get; init; }

    /// <summary>The bundle as the engine reads it; none while it stays in its file.</summary>
    public byte[]? Archive { get; private set; }

    public bool IsShipped => shipped is not null;

    public bool IsStored => !IsShipped && File.Exists(path);

    private int Start => encrypt == AssetEncrypt.off ? AssetBundleUtility.GetLoadAssetBundleOffset(name) : 0;

    /// <summary>Takes the file that was fetched, and may keep it in the store.</summary>
    public Receipt Take(byte[] file, bool isKept)
    {
        if (!IsExpected(record.Verify(bytes: file)))
            return Receipt.Damaged;
        if (isKept && !Save(file))
            return Receipt.NotStored;
        Unpack(file);
        return Receipt.Good;
    }

    /// <summary>Stores the file in place of older builds, which stay when that fails.</summary>
    public bool Save(ReadOnlySpan<byte> file)
    {
        try
        {
            SafeFile.Write(path, file);
            if (record.isValid && !KeepsOlderBuilds)
                record.RemoveEveryBuild(exceptThis: true);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The bundle {name} cannot be stored: {error.Message}");
            return false;
        }
    }

    /// <summary>
    /// Checks what is on the disk, and reads it where it may be replaced while it is open. False when it is damaged or missing.
    /// </summary>
    public bool Read()
    {
        byte[]? file = null;
        bool isRead = encrypt == AssetEncrypt.xor && !IsShipped;
        if (isRead)
            Hash.FromFile(path, out file);
        bool isWhole = isRead ? file is not null && Take(file, false) == Receipt.Good : IsExpected(record.Verify(path));
        if (!isWhole)
            Log.Warning($"{path} is missing or damaged.");
        else if (!isRead)
            opening = Bundle.Prepare(
                path, Start, encrypt == AssetEncrypt.xor ? file => new ScrambledStream(file, Hash.GetHashCode(name)) : null);
        return isWhole;
    }

    /// <summary>Once it was taken or read.</summary>
    public Bundle? Open() => Archive is not null ? Bundle.Open(Archive) : opening?.Invoke();

    public void Delete()
    {
        if (IsStored)
            record.Remove(path);
    }

    /// <summary>What the manifest does not list cannot be checked.</summary>
    private static bool IsExpected(FileCheck check) => check is FileCheck.Same or FileCheck.NoRecord;

    private void Unpack(byte[] file)
    {
        if (encrypt == AssetEncrypt.xor)
            AssetBundleUtility.Decrypt(file, Hash.GetHashCode(name));
        Archive = Start > 0 ? file[int.Min(Start, file.Length)..] : file;
    }
}
