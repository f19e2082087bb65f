using System;
using System.IO;
using System.Numerics;

namespace Engine;

/// <summary>One part of a portrait as it lies at rest, and how parameters bend it or let it vanish.</summary>
/// <param name="Uv">For each vertex; empty for a part that is only touched.</param>
internal sealed record PortraitForm(string Name, Vector2[] Vertices, Vector2[] Uv, ushort[] Triangles, PortraitKeys[] Keys)
{
    internal bool IsTouchArea => Uv.Length == 0;

    internal void Write(BinaryWriter writer)
    {
        writer.Write(Name);
        writer.WriteArray<Vector2>(Vertices);
        writer.WriteArray<Vector2>(Uv);
        writer.WriteArray<ushort>(Triangles);
        writer.Write(Keys.Length);
        foreach (var keys in Keys)
        {
            writer.Write(keys.Parameter);
            writer.WriteArray<float>(keys.At);
            writer.WriteArray<Vector2>(keys.Moves);
            writer.WriteArray<float>(keys.Opacity);
        }
    }

    internal static PortraitForm Read(BinaryReader reader, int parameters)
    {
        var form = new PortraitForm(
            reader.ReadString(), reader.ReadArray<Vector2>(), reader.ReadArray<Vector2>(),
            reader.ReadArray<ushort>(), new PortraitKeys[reader.ReadCount(16)]);
        for (int i = 0; i < form.Keys.Length; i++)
        {
            form.Keys[i] = new PortraitKeys(
                reader.ReadInt32(), reader.ReadArray<float>(), reader.ReadArray<Vector2>(), reader.ReadArray<float>());
        }

        bool isWhole = form.Uv.Length is 0 || form.Uv.Length == form.Vertices.Length;
        isWhole &= Array.TrueForAll(form.Triangles, index => index < form.Vertices.Length);
        isWhole &= Array.TrueForAll(form.Keys, keys => (uint)keys.Parameter < (uint)parameters && keys.Fits(form.Vertices.Length));
        return isWhole ? form : throw new InvalidDataException($"The part {form.Name} is damaged.");
    }
}

/// <summary>Key shapes of a part along one parameter. Between two of them it is in between.</summary>
/// <param name="At">Where on the parameter each lies, ascending.</param>
/// <param name="Moves">For each key, how far every vertex is from rest; or nothing.</param>
/// <param name="Opacity">For each key; or nothing.</param>
internal sealed record PortraitKeys(int Parameter, float[] At, Vector2[] Moves, float[] Opacity)
{
    internal bool Fits(int vertices) =>
        At.Length > 0 && IsAscending() && (Moves.Length == 0 || Moves.Length == At.Length * vertices)
            && (Opacity.Length == 0 || Opacity.Length == At.Length);

    internal (int Key, int Next, float Share) Find(float value)
    {
        int next = 0;
        while (next < At.Length && At[next] <= value)
            next++;
        if (next == 0 || next == At.Length)
            return (Math.Max(next - 1, 0), Math.Max(next - 1, 0), 0f);
        return (next - 1, next, (value - At[next - 1]) / (At[next] - At[next - 1]));
    }

    private bool IsAscending()
    {
        for (int i = 1; i < At.Length; i++)
        {
            if (!(At[i - 1] < At[i]))
                return false;
        }

        return true;
    }
}
