using System.Buffers;
using Engine;

namespace Quarn;

public static partial class AssetBundleUtility
{
    /// <summary>The name of the folder on the asset server and among what came with the application.</summary>
    private const string PlatformName = "and";

    public static string GetActivePlatformName() => PlatformName;

    /// <summary>The file of the manifest: the one in use, or the one that lists what came with the application.</summary>
    public static AsciiString GetManifestFileName(bool is_internal = false)
    {
        var name = new AsciiString((uint)Hash.GetHashCode(PlatformName, 1), 8, '0');
        name.Append(is_internal ? "_internal" : "");
        return name;
    }

    /// <summary>Where a bundle of encryption "off" begins in its file; before it stand filler bytes.</summary>
    public static int GetLoadAssetBundleOffset(in AsciiString file_name)
    {
        int hash = Hash.GetHashCode(file_name);
        int offset = 129 + (hash >> 4 & 127);
        for (int k = 1; k <= (hash & 3); k++)
            offset += 128 + (hash >> (4 + 4 * k) & 127);
        return offset;
    }

    /// <summary>Makes the file that a bundle is stored in. Its name takes part: it sets the key or the place.</summary>
    public static byte[] ToFile(AssetEncrypt encrypt, in AsciiString file_name, byte[] archive)
    {
        int start = encrypt == AssetEncrypt.off ? GetLoadAssetBundleOffset(file_name) : 0;
        byte[] file = new byte[start + archive.Length];
        archive.CopyTo(file, start);
        if (encrypt == AssetEncrypt.xor)
            Encrypt(file, Hash.GetHashCode(file_name));
        return file;
    }

    /// <summary>Makes the file of a manifest: the one of a server, or the one that lists what comes with the application.</summary>
    public static byte[] ToFile(AssetBundleManifestInfo manifest, bool is_internal)
    {
        var content = new ArrayBufferWriter<byte>();
        manifest.Pack(content);
        const string Name = LoadedManifest.AssetName;
        var writer = new BundleWriter(Name);
        writer.Add(new AssetEntry(Name, Name, Name, []), content.WrittenSpan.ToArray());
        return ToFile(AssetEncrypt.xor, GetManifestFileName(is_internal), writer.ToArray());
    }
}
