using System;
using Engine;
using Quarn.Collections;

namespace Quarn;

/// <summary>Events that belong to the states of an animator, or to the clips that it plays.</summary>
public class AnimEventData : ProceduralEventData
{
    public StateInfo[] stateInfos = [];
    public ClipInfo[] clipInfos = [];

    public static int baseLayerHash { get; } = TextHash.Of("Base Layer");

    public override void Initialize()
    {
        base.Initialize();
        InitializeProceduralInfos(stateInfos);
        InitializeProceduralInfos(clipInfos);
    }

    /// <summary>The events of "layer.state"; without a layer they belong to the base layer.</summary>
    [Authored]
    public abstract class AnimInfo : ProceduralInfo
    {
        public int nameHash { get; private set; }

        public int layerHash { get; private set; }

        public abstract int GetHashCode(string text);

        public override void Initialize()
        {
            if (string.IsNullOrEmpty(name))
            {
                (nameHash, layerHash) = (0, 0);
                return;
            }

            int layerEnd = name.IndexOf('.', StringComparison.Ordinal);
            layerHash = layerEnd < 0 ? baseLayerHash : TextHash.Of(name.AsSpan(0, layerEnd));
            nameHash = GetHashCode(name[(name.LastIndexOf('.') + 1)..]);
        }
    }

    [Authored]
    public class StateInfo : AnimInfo
    {
        /// <summary>The hash by which the animator knows its states.</summary>
        public override int GetHashCode(string text) => StableHash.Of(text);
    }

    [Authored]
    public class ClipInfo : AnimInfo
    {
        public override int GetHashCode(string text) => TextHash.Of(text);
    }
}
