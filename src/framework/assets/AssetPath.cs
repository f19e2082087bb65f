using System;

namespace Quarn;

/// <summary>How a bundle is stored.</summary>
public enum AssetEncrypt
{
    not,

    /// <summary>Behind filler bytes.</summary>
    off,

    /// <summary>Scrambled.</summary>
    xor,
}

/// <summary>What shares a bundle.</summary>
public enum AssetPacking
{
    /// <summary>Nothing: the bundle holds one asset.</summary>
    one,

    /// <summary>The assets of one folder.</summary>
    dir,

    /// <summary>The whole category.</summary>
    all,
}

/// <summary>
/// Names one asset, as in "xor/dir/bustup/000000001/character_bustup_000000001_01": the encryption word, the packing word and
/// the category, then the bundle, then the asset in it. About 200 bytes: pass it by <c>in</c>.
/// </summary>
public struct AssetPath : IEquatable<AssetPath>
{
    private const int PackingStart = 4;
    private const int NameStart = 8;
    internal static readonly string[] encryptNames = ["not", "off", "xor"];
    internal static readonly string[] packingNames = ["one", "dir", "all"];

    /// <summary>With its two words in front: "xor/one/card_icon".</summary>
    public AsciiString category;

    /// <summary>Empty for packing "all".</summary>
    public AsciiString bundle;

    /// <summary>Empty for packing "one".</summary>
    public AsciiString asset;

    public AssetPath(string? asset_path)
    {
        Set(asset_path);
    }

    public AssetPath(in AsciiString asset_path)
    {
        Set(asset_path);
    }

    /// <summary>Takes the parts as they are; the category carries its two words.</summary>
    public AssetPath(string _category, string _bundle, string _asset)
    {
        category = new AsciiString(_category);
        bundle = new AsciiString(_bundle);
        asset = new AsciiString(_asset);
    }

    /// <summary>An asset in the bundle of a folder.</summary>
    public AssetPath(AssetEncrypt encrypt_type, string _category, string _bundle, string _asset)
        : this("", _bundle, _asset)
    {
        SetCategory(encrypt_type, AssetPacking.dir, _category);
    }

    /// <summary>An asset with a bundle of its own, or in the bundle of its category.</summary>
    public AssetPath(AssetPacking packing_type, AssetEncrypt encrypt_type, string _category, string _asset)
        : this("", packing_type == AssetPacking.one ? _asset : "", packing_type == AssetPacking.one ? "" : _asset)
    {
        SetCategory(encrypt_type, packing_type, _category);
    }

    /// <summary>A bundle named by a plain number.</summary>
    public AssetPath(string _category, int id)
    {
        category = new AsciiString(_category);
        bundle = new AsciiString(id, 0, '0');
    }

    /// <summary>The packing word of the category; null when it has none.</summary>
    public readonly AssetPacking? packing => GetPacking(category);

    public readonly bool isEmpty => category.isEmpty && bundle.isEmpty && asset.isEmpty;

    /// <summary>What the asset is called in its bundle; empty when the path names only a bundle.</summary>
    public readonly AsciiString assetName => asset.isEmpty ? bundle : asset;

    public void Set(string? asset_path) => Set(new AsciiString(asset_path));

    /// <summary>Reads the text form. A text that names no asset leaves the path empty.</summary>
    public void Set(in AsciiString asset_path)
    {
        var text = asset_path;
        var packing = GetPacking(text);
        int end = text.IndexOf('/', NameStart);
        Clear();
        if (end < 0)
        {
            if (packing == AssetPacking.all)
                category = text;
            return;
        }

        text.Substring(0, end, out category);
        text.Substring(end + 1, out var rest);
        int folderEnd = rest.IndexOf('/');
        switch (packing)
        {
            case AssetPacking.dir when folderEnd >= 0:
                rest.Substring(0, folderEnd, out bundle);
                rest.Substring(folderEnd + 1, out asset);
                break;
            case AssetPacking.one or AssetPacking.dir:
                bundle = rest;
                break;
            case AssetPacking.all:
                asset = rest;
                break;
        }
    }

    public void Clear() => this = default;

    public readonly bool Equals(in AssetPath asset_path) =>
        asset.Equals(asset_path.asset) && bundle.Equals(asset_path.bundle) && category.Equals(asset_path.category);

    readonly bool IEquatable<AssetPath>.Equals(AssetPath other) => Equals(in other);

    public override readonly bool Equals(object? obj) => obj is AssetPath other && Equals(in other);

    public override readonly int GetHashCode() => HashCode.Combine(category, bundle, asset);

    /// <summary>The text that <see cref="Set(string)"/> reads.</summary>
    public override readonly string ToString() => GetPacking(category) switch
    {
        AssetPacking.one => $"{category}/{bundle}",
        AssetPacking.dir => $"{category}/{bundle}/{asset}",
        AssetPacking.all => $"{category}/{asset}",
        _ => $"{category}{(bundle.isEmpty ? "" : "/")}{bundle}{(asset.isEmpty ? "" : "/")}{asset}",
    };

    /// <summary>Appends every part that is not empty.</summary>
    public readonly void ToAsciiString(ref AsciiString str)
    {
        ToAssetBundleName(ref str);
        AppendPart(ref str, asset);
    }

    /// <summary>Appends the name of the bundle that holds the asset.</summary>
    public readonly void ToAssetBundleName(ref AsciiString name)
    {
        name.Append(category);
        AppendPart(ref name, bundle);
    }

    /// <summary>The encryption word that a category, or the name of a bundle, begins with.</summary>
    internal static AssetEncrypt GetEncrypt(in AsciiString name)
    {
        for (int i = encryptNames.Length - 1; i > 0; i--)
        {
            if (name.StartsWith(encryptNames[i]))
                return (AssetEncrypt)i;
        }

        return AssetEncrypt.not;
    }

    private static AssetPacking? GetPacking(in AsciiString category)
    {
        category.Substring(PackingStart, 3, out var word);
        for (int i = 0; i < packingNames.Length; i++)
        {
            if (word.Equals(packingNames[i]))
                return (AssetPacking)i;
        }

        return null;
    }

    private void SetCategory(AssetEncrypt encrypt, AssetPacking packing, string name)
    {
        category = new AsciiString(encryptNames[(int)encrypt]);
        category.Append('/');
        category.Append(packingNames[(int)packing]);
        category.Append('/');
        category.Append(name);
    }

    private static void AppendPart(ref AsciiString text, in AsciiString part)
    {
        if (part.isEmpty)
            return;
        text.Append('/');
        text.Append(part);
    }
}
