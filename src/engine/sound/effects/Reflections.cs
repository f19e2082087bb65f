using System;

namespace Engine;

/// <summary>The first answers of a room, one from each wall, before they run together.</summary>
internal sealed class Reflections
{
    private const int MoveLength = 4 * Mixer.ShortestFade;

    /// <summary>Seconds to each wall and back, and how much of the sound returns; left and right take turns.</summary>
    private static readonly (float Late, float Level)[][] walls =
    [
        [(0.0043f, 0.84f), (0.0051f, 0.80f), (0.0117f, 0.62f), (0.0131f, 0.58f), (0.0213f, 0.40f), (0.0237f, 0.37f)],
        [(0.0191f, 0.72f), (0.0223f, 0.70f), (0.0371f, 0.60f), (0.0417f, 0.56f), (0.0613f, 0.44f), (0.0689f, 0.40f)],
        [(0.0037f, 0.90f), (0.0041f, 0.88f), (0.0079f, 0.78f), (0.0083f, 0.76f), (0.0731f, 0.52f), (0.0797f, 0.50f)],
        [(0.0471f, 0.50f), (0.0593f, 0.48f), (0.0887f, 0.34f), (0.1031f, 0.30f), (0.1373f, 0.20f), (0.1499f, 0.18f)],
    ];

    private (RoomKind Kind, float Size) room;
    private (RoomKind Kind, float Size) former;
    private int toGo;
    private (float Left, float Right) dulled;

    /// <summary>Takes up another room at the next chance: one passes into the other.</summary>
    internal void Follow(RoomKind kind, float size)
    {
        if (toGo == 0 && room != (kind, size))
            (former, room, toGo) = (room.Size == 0f ? (kind, size) : room, (kind, size), MoveLength);
    }

    internal (float Left, float Right) Next(in DelayLine sound, float dullness)
    {
        var heard = Hear(sound, room);
        if (toGo > 0)
        {
            var before = Hear(sound, former);
            float share = --toGo / (float)MoveLength;
            heard = (float.Lerp(heard.Left, before.Left, share), float.Lerp(heard.Right, before.Right, share));
        }

        dulled.Left += (1f - dullness) * (heard.Left - dulled.Left);
        dulled.Right += (1f - dullness) * (heard.Right - dulled.Right);
        return dulled;
    }

    private static (float Left, float Right) Hear(in DelayLine sound, (RoomKind Kind, float Size) room)
    {
        var (left, right) = (0f, 0f);
        var around = walls[Math.Clamp((int)room.Kind, 0, walls.Length - 1)];
        for (int i = 0; i < around.Length; i += 2)
        {
            left += sound[1 + (int)(around[i].Late * room.Size * Mixer.Rate)] * around[i].Level;
            right += sound[1 + (int)(around[i + 1].Late * room.Size * Mixer.Rate)] * around[i + 1].Level;
        }

        return (left * 0.5f, right * 0.5f);
    }
}
