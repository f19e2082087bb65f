using System;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Paperlight.Packer;

/// <summary>What refers to what.</summary>
internal sealed class AssetGraph
{
    private readonly Dictionary<AssetNeed, PackedAsset> assets;

    internal AssetGraph(IEnumerable<PackedAsset> all)
    {
        assets = all.ToDictionary(static asset => asset.Key);
    }

    /// <summary>Reports what could never be loaded: assets that need themselves, and built-in ones that need a bundle.</summary>
    internal void Check(SourceErrors errors)
    {
        var done = new HashSet<AssetNeed>();
        foreach (var asset in assets.Values)
        {
            Follow(asset, new List<PackedAsset>(), done, errors);
            foreach (var need in asset.Entry.Needs)
            {
                if (asset.Bundle == AssetPlace.BuiltIn && assets[need].Bundle != AssetPlace.BuiltIn)
                    errors.Add(asset.Source.File, 0, $"what is built in cannot use \"{need.Path}\", which lies in a bundle");
            }
        }
    }

    /// <summary>
    /// The bundles that have to be open while one is loaded from: also those that its dependencies need, since these bring nothing
    /// with them.
    /// </summary>
    internal string[] DependenciesOf(string bundle, IEnumerable<PackedAsset> held)
    {
        var found = new SortedSet<string>(StringComparer.Ordinal);
        var seen = new HashSet<AssetNeed>();
        var waiting = new Stack<PackedAsset>(held);
        while (waiting.TryPop(out var asset))
        {
            found.Add(asset.Bundle);
            foreach (var need in asset.Entry.Needs)
            {
                if (seen.Add(need))
                    waiting.Push(assets[need]);
            }
        }

        found.Remove(bundle);
        found.Remove(AssetPlace.BuiltIn);
        return found.ToArray();
    }

    private void Follow(PackedAsset asset, List<PackedAsset> way, HashSet<AssetNeed> done, SourceErrors errors)
    {
        int start = way.IndexOf(asset);
        if (start >= 0)
        {
            errors.Add(asset.Source.File, 0,
                "needs itself: " + string.Join(" > ", way.Skip(start).Append(asset).Select(step => step.Entry.Path)));
            return;
        }

        if (!done.Add(asset.Key))
            return;
        way.Add(asset);
        foreach (var need in asset.Entry.Needs)
            Follow(assets[need], way, done, errors);
        way.RemoveAt(way.Count - 1);
    }
}
