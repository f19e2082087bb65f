using System;
using System.Buffers;
using System.IO;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;

namespace Engine;

/// <summary>
/// Movement of the objects below an animator, and of other values there. It is kept as frames, evenly spread from the start to the
/// end; make one with a <see cref="ClipBuilder"/>.
/// </summary>
public sealed class AnimationClip : DataAsset, IPackedAsset
{
    private const int Version = 1;

    // A frame is much longer.
    private const float ShortestLength = 0.01f;

    internal AnimationClip()
    {
    }

    /// <summary>Seconds from the start to the end.</summary>
    public float Length { get; internal set; } = 1f;

    public bool Loops { get; internal set; }

    internal int FrameCount { get; set; } = 1;

    internal ClipChannel<string, Vector3> Positions { get; set; } = new();

    internal ClipChannel<string, Quaternion> Rotations { get; set; } = new();

    internal ClipChannel<string, Vector3> Scales { get; set; } = new();

    internal ClipChannel<ValueTarget, float> Values { get; set; } = new();

    /// <summary>How the figure as a whole moves and turns, seen from where it started; empty when it stays.</summary>
    internal Vector3[] Steps { get; set; } = [];

    internal Quaternion[] Turns { get; set; } = [];

    void IPackedAsset.Pack(IBufferWriter<byte> to)
    {
        using var stream = new MemoryStream();
        using (var writer = new BinaryWriter(stream, Encoding.UTF8, true))
        {
            writer.Write(Version);
            writer.Write(Length);
            writer.Write(Loops);
            writer.Write(FrameCount);
            Write(writer, Positions, static (writer, path) => writer.Write(path));
            Write(writer, Rotations, static (writer, path) => writer.Write(path));
            Write(writer, Scales, static (writer, path) => writer.Write(path));
            Write(writer, Values, static (writer, target) => target.Write(writer));
            WriteFrames(writer, Steps);
            WriteFrames(writer, Turns);
        }

        to.Write(stream.ToArray());
    }

    void IPackedAsset.Unpack(byte[] from)
    {
        using var reader = new BinaryReader(new MemoryStream(from));
        try
        {
            if (reader.ReadInt32() != Version)
                throw new InvalidDataException("It was made for another version.");
            Length = reader.ReadSingle();
            Loops = reader.ReadBoolean();
            FrameCount = reader.ReadInt32();
            Positions = Read<string, Vector3>(reader, static reader => reader.ReadString());
            Rotations = Read<string, Quaternion>(reader, static reader => reader.ReadString());
            Scales = Read<string, Vector3>(reader, static reader => reader.ReadString());
            Values = Read<ValueTarget, float>(reader, ValueTarget.Read);
            Steps = reader.ReadArray<Vector3>();
            Turns = reader.ReadArray<Quaternion>();
        }
        catch (Exception error) when (error is IOException or FormatException)
        {
            throw new InvalidDataException("It is cut short or damaged.", error);
        }

        if (!(Length >= ShortestLength) || FrameCount < 1
            || (Steps.Length > 0 && (Steps.Length != FrameCount || Turns.Length != FrameCount)))
            throw new InvalidDataException("It is damaged.");
    }

    /// <summary>How the figure as a whole moves from one time to another. They may lie beyond the end, or run backwards.</summary>
    internal RootMotion MotionBetween(double from, double to)
    {
        if (Steps.Length == 0)
            return RootMotion.None;
        double rounds = Loops ? Math.Floor(Math.Min(from, to)) : 0.0;
        return MotionAt(from - rounds).To(MotionAt(to - rounds));
    }

    /// <summary>Between which frames a time falls: 1 is the end, and more goes on from the start or stays there.</summary>
    internal FramePlace FrameAt(double time)
    {
        double part = Loops ? time - Math.Floor(time) : Math.Clamp(time, 0.0, 1.0);
        double place = part * (FrameCount - 1);
        int frame = (int)place;
        return new FramePlace(frame, Math.Min(frame + 1, FrameCount - 1), (float)(place - frame));
    }

    private RootMotion MotionAt(double time)
    {
        var motion = RootMotion.None;
        var part = new RootMotion(Steps[^1], Turns[^1]);
        // Each part is twice as many rounds as the one before, so that it takes no time however fast the clip is played.
        for (ulong rounds = Loops ? (ulong)Math.Floor(time) : 0; rounds > 0; rounds >>= 1)
        {
            if ((rounds & 1) != 0)
                motion = motion.Then(part);
            part = part.Then(part);
        }

        var at = FrameAt(time);
        return motion.Then(new RootMotion(
            Vector3.Lerp(Steps[at.Frame], Steps[at.Next], at.Share), Quaternion.Lerp(Turns[at.Frame], Turns[at.Next], at.Share)));
    }

    private static void Write<TTarget, T>(BinaryWriter writer, ClipChannel<TTarget, T> channel, Action<BinaryWriter, TTarget> write)
        where T : unmanaged
    {
        writer.Write(channel.Targets.Length);
        foreach (var target in channel.Targets)
            write(writer, target);
        WriteFrames(writer, channel.Frames);
    }

    private static void WriteFrames<T>(BinaryWriter writer, T[] frames) where T : unmanaged
    {
        writer.Write(frames.Length);
        writer.Write(MemoryMarshal.AsBytes(frames.AsSpan()));
    }

    private ClipChannel<TTarget, T> Read<TTarget, T>(BinaryReader reader, Func<BinaryReader, TTarget> read) where T : unmanaged
    {
        var targets = new TTarget[reader.ReadCount(1)];
        for (int i = 0; i < targets.Length; i++)
            targets[i] = read(reader);
        var frames = reader.ReadArray<T>();
        return frames.Length == (long)targets.Length * FrameCount
            ? new ClipChannel<TTarget, T>(targets, frames)
            : throw new InvalidDataException("Frames are missing.");
    }
}
