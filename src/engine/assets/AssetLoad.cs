using System.Collections.Generic;

namespace Engine;

/// <summary>
/// What one load works on: the assets that are asked for and those that they refer to, as found among the bundles that are
/// open when it begins.
/// </summary>
internal sealed class AssetLoad
{
    private readonly Dictionary<StoredAsset, StoredAsset?[]> needs = new();
    private readonly List<StoredAsset> reading = new();

    /// <summary>Whether only work for the main thread is left.</summary>
    internal bool IsRead
    {
        get
        {
            while (reading.Count > 0 && reading[^1].IsRead)
                reading.RemoveAt(reading.Count - 1);
            return reading.Count == 0;
        }
    }

    /// <summary>Begins to read an asset and all that it refers to on other threads.</summary>
    internal void BeginReading(StoredAsset asked)
    {
        int next = reading.Count;
        Begin(asked);
        for (; next < reading.Count; next++)
        {
            foreach (var need in NeedsOf(reading[next]))
                Begin(need);
        }
    }

    internal StoredAsset? Find(StoredAsset from, AssetLink link)
    {
        foreach (var need in NeedsOf(from))
        {
            if (need is not null && need.Entry.Path == link.Path && need.Is(link.Type))
                return need;
        }

        return null;
    }

    private void Begin(StoredAsset? asset)
    {
        if (asset is null || needs.ContainsKey(asset) || asset.Made != null)
            return;
        NeedsOf(asset);
        asset.BeginReading();
        reading.Add(asset);
    }

    private StoredAsset?[] NeedsOf(StoredAsset asset)
    {
        if (needs.TryGetValue(asset, out var known))
            return known;
        var found = new StoredAsset?[asset.Entry.Needs.Count];
        for (int i = 0; i < found.Length; i++)
            found[i] = Bundle.FindOpen(asset.Entry.Needs[i]);
        return needs[asset] = found;
    }
}
