using System;
using System.Numerics;
using Engine;

namespace Paperlight;

/// <summary>The road of a run's scenery: a few equal pieces that follow one another and seem never to end.</summary>
public class RunGameStage : Component
{
    /// <summary>Its pieces, from the runner's on: two or more.</summary>
    public Transform[] roadBlocks = [];

    /// <summary>How far the runner has come in the present stage.</summary>
    [NotAuthored]
    public float roadMove;

    /// <summary>What the road has moved before a stage begins.</summary>
    [NotAuthored]
    public float preRoadMove;

    public float roadBlockInitZ { get; private set; }

    public float roadBlockSizeZ { get; private set; }

    public void UpdateRoad()
    {
        if (roadBlocks.Length == 0)
            return;
        var first = roadBlocks[0].LocalPosition;
        float offset = roadBlockSizeZ > 0f ? (roadMove + preRoadMove) % roadBlockSizeZ : 0f;
        for (int i = 0; i < roadBlocks.Length; i++)
            roadBlocks[i].LocalPosition = first with { Z = roadBlockInitZ - roadBlockSizeZ * i + offset };
    }

    protected override void OnCreated()
    {
        if (roadBlocks.Length > 0)
            roadBlockInitZ = roadBlocks[0].LocalPosition.Z;
        if (roadBlocks.Length > 1)
            roadBlockSizeZ = MathF.Abs(roadBlocks[1].LocalPosition.Z - roadBlockInitZ);
        if (RunGameMainManager.isValid)
            RunGameMainManager.instance.SetStage(this);
    }
}
