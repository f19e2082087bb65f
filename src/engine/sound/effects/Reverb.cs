using System;

namespace Engine;

/// <summary>
/// The echoes of a room: the first ones from its walls, then a tail of eight delays that feed one another, each duller the longer it lasts.
/// </summary>
public sealed class Reverb : SoundEffect
{
    private const int LineCount = 8;
    private const int LongestPreDelay = Mixer.Rate / 4;
    private const float LargestSize = 1.5f;
    private const int MoveLength = 4 * Mixer.ShortestFade;

    /// <summary>What is worked on at once lies on the stack, and whole tunes may come.</summary>
    private const int BlockLength = 1024;

    /// <summary>In samples, without common factors, so that no echo falls on another.</summary>
    private static readonly int[] lengths = [1423, 1637, 1871, 2053, 2251, 2477, 2683, 2999];
    private static readonly int[] smears = [211, 337, 461, 569];

    private readonly DelayLine[] lines = new DelayLine[LineCount];
    private readonly DelayLine[] diffusers = new DelayLine[smears.Length];
    private readonly float[] dulled = new float[LineCount];
    private DelayLine before = new(LongestPreDelay + 1);
    private readonly Reflections reflections = new();
    private Glide wet = new();
    private Glide tail = new();
    private Glide early = new();
    private Glide scatter = new();
    private Glide dry = new();
    private Glide diffusion = new();

    // Another room takes the former one's place little by little.
    private Room room = new(0f, 0f, 1);
    private Room formerRoom;
    private Tap[] taps = new Tap[LineCount];
    private Tap[] formerTaps = new Tap[LineCount];
    private int toGo;

    public Reverb()
    {
        for (int i = 0; i < LineCount; i++)
            lines[i] = new DelayLine((int)(lengths[i] * LargestSize) + 1);
        for (int i = 0; i < smears.Length; i++)
            diffusers[i] = new DelayLine(smears[i] + 1);
    }

    /// <summary>How loud the room is.</summary>
    public float Wet { get; set; } = 0.25f;

    /// <summary>How loud the sound itself is.</summary>
    public float Dry { get; set; } = 1f;

    /// <summary>Seconds until the room is 60 dB softer.</summary>
    public float Time { get; set; } = 1.6f;

    /// <summary>Seconds before the room answers.</summary>
    public float PreDelay { get; set; } = 0.012f;

    /// <summary>From 0.1, a chest, to 1.5, a church.</summary>
    public float Size { get; set; } = 1f;

    /// <summary>From 0, tiles, to 1, curtains.</summary>
    public float Damping { get; set; } = 0.4f;

    /// <summary>From 0, single echoes, to 1, a smooth tail.</summary>
    public float Diffusion { get; set; } = 0.8f;

    /// <summary>How loud the tail is within the room's answer.</summary>
    public float TailVolume { get; set; } = 1f;

    /// <summary>How loud the first echoes are within it; 0 leaves them out.</summary>
    public float ReflectionVolume { get; set; }

    /// <summary>How much of the first echoes goes on into the tail.</summary>
    public float Scatter { get; set; }

    public RoomKind RoomKind { get; set; }

    public WallKind WallKind { get; set; }

    /// <summary>Colours the tail.</summary>
    public Equalizer TailTone { get; } = new();

    /// <summary>Colours the first echoes, as the walls do.</summary>
    public Equalizer WallTone { get; } = new();

    public override void Process(Span<float> left, Span<float> right)
    {
        for (int at = 0; at < left.Length; at += BlockLength)
        {
            int length = Math.Min(BlockLength, left.Length - at);
            ProcessBlock(left.Slice(at, length), right.Slice(at, length));
        }
    }

    private void ProcessBlock(Span<float> left, Span<float> right)
    {
        wet.Follow(Wet);
        dry.Follow(Dry);
        tail.Follow(TailVolume);
        early.Follow(ReflectionVolume);
        scatter.Follow(Scatter);
        diffusion.Follow(Math.Clamp(Diffusion, 0f, 1f) * 0.7f);
        float damping = Math.Clamp(Damping, 0f, 1f) * 0.8f;
        float size = Math.Clamp(Size, 0.1f, LargestSize);
        float dullness = Math.Clamp((int)WallKind, 0, 3) * 0.25f;
        bool hasReflections = ReflectionVolume != 0f || early.Now != 0f || Scatter != 0f || scatter.Now != 0f;
        reflections.Follow(RoomKind, size);
        if (toGo == 0)
            MoveTo(new Room(size, MathF.Max(Time, 0.05f), 1 + (int)(Math.Clamp(PreDelay, 0f, 0.24f) * Mixer.Rate)));

        Span<float> tailLeft = stackalloc float[left.Length];
        Span<float> tailRight = stackalloc float[left.Length];
        Span<float> earlyLeft = stackalloc float[hasReflections ? left.Length : 0];
        Span<float> earlyRight = stackalloc float[earlyLeft.Length];
        for (int i = 0; i < left.Length; i++)
        {
            float former = toGo > 0 ? --toGo / (float)MoveLength : 0f;
            before.Put((left[i] + right[i]) * 0.5f + Samples.Whisper);
            float sound = before[room.PreDelay];
            if (former > 0f)
                sound = float.Lerp(sound, before[formerRoom.PreDelay], former);
            if (hasReflections)
            {
                (earlyLeft[i], earlyRight[i]) = reflections.Next(before, dullness);
                sound += (earlyLeft[i] + earlyRight[i]) * 0.5f * scatter.Next();
            }

            float smear = diffusion.Next();
            for (int d = 0; d < diffusers.Length; d++)
                sound = diffusers[d].Diffuse(sound, smears[d], smear);
            (tailLeft[i], tailRight[i]) = Echo(sound, damping, former);
        }

        TailTone.Process(tailLeft, tailRight);
        if (hasReflections)
            WallTone.Process(earlyLeft, earlyRight);
        for (int i = 0; i < left.Length; i++)
        {
            float dryLevel = dry.Next();
            float wetLevel = wet.Next();
            float tailLevel = wetLevel * tail.Next();
            left[i] = left[i] * dryLevel + tailLeft[i] * tailLevel;
            right[i] = right[i] * dryLevel + tailRight[i] * tailLevel;
            if (!hasReflections)
                continue;
            float earlyLevel = wetLevel * early.Next();
            left[i] += earlyLeft[i] * earlyLevel;
            right[i] += earlyRight[i] * earlyLevel;
        }
    }

    private void MoveTo(Room next)
    {
        if (next == room)
            return;
        (formerRoom, room, toGo) = (room, next, MoveLength);
        (formerTaps, taps) = (taps, formerTaps);
        for (int i = 0; i < LineCount; i++)
            taps[i] = new Tap((int)(lengths[i] * room.Size), MathF.Pow(10f, -3f * lengths[i] * room.Size / (Mixer.Rate * room.Time)));
    }

    private (float Left, float Right) Echo(float sound, float damping, float former)
    {
        Span<float> heard = stackalloc float[LineCount];
        float sum = 0f;
        for (int i = 0; i < LineCount; i++)
        {
            float late = taps[i].Read(lines[i]);
            if (former > 0f)
                late = float.Lerp(late, formerTaps[i].Read(lines[i]), former);
            dulled[i] += (1f - damping) * (late - dulled[i]);
            heard[i] = dulled[i];
            sum += heard[i];
        }

        // Each line gets what all others give; nothing is lost or won by that.
        sum *= 2f / LineCount;
        for (int i = 0; i < LineCount; i++)
            lines[i].Put(sound + heard[i] - sum);
        return (heard[0] - heard[2] + heard[4] - heard[6], heard[1] - heard[3] + heard[5] - heard[7]);
    }

    private readonly record struct Room(float Size, float Time, int PreDelay);

    /// <summary>Where a delay is heard, and how much of it goes round once more.</summary>
    private readonly record struct Tap(int Delay, float Feedback)
    {
        internal float Read(in DelayLine line) => Delay > 0 ? line[Delay] * Feedback : 0f;
    }
}
