using Engine;

namespace Quarn;

/// <summary>A manifest with the archive that it came in.</summary>
internal sealed record LoadedManifest(AssetBundleManifestInfo Info, byte[] Archive)
{
    internal const string AssetName = nameof(AssetBundleManifestInfo);

    /// <summary>Null when this is no archive or its manifest is damaged.</summary>
    public static LoadedManifest? Open(byte[]? archive)
    {
        if (archive is null || Bundle.Open(archive) is not { } bundle)
            return null;
        var info = bundle.Load<AssetBundleManifestInfo>(AssetName);
        bundle.Close();
        return info == null ? null : new LoadedManifest(info, archive);
    }
}
