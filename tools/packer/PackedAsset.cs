/*
 * Joins a stored import to its source and derives from the source's path and the asset's suffix
 * which bundle it belongs to and what its entry there says.
 */
using Engine;

namespace Paperlight.Packer;

/// <summary>An imported asset at its place.</summary>
internal sealed class PackedAsset
{
    internal PackedAsset(Source source, StoredImport import)
    {
        var place = AssetPlace.Of(source.Path, import.Name.Suffix);
        (Source, Import, Bundle) = (source, import, place.Bundle);
        Entry = new AssetEntry(place.Name, place.Path, import.Name.Type, import.Needs);
    }

    internal Source Source { get; }

    internal StoredImport Import { get; }

    internal string Bundle { get; }

    internal AssetEntry Entry { get; }

    /// <summary>
    /// Has the form in which other assets name what they need.
    /// </summary>
    internal AssetNeed Key => new(Entry.Path, Entry.Type);
}
