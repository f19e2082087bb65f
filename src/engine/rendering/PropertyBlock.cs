/*
 * Keeps shader values in three dictionaries keyed by the number of a PropertyName: vectors,
 * matrices and textures. Floats, ints and colours have no store of their own but are packed into
 * vectors, so they overwrite one another under the same name. Changes are reported through
 * Drawing.MarkStale, and nothing here takes a lock.
 */
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>Values for shaders by name. What was never set reads as 0, or as no texture.</summary>
public sealed class PropertyBlock
{
    private readonly Dictionary<int, Vector4> vectors = new();
    private readonly Dictionary<int, Matrix4x4> matrices = new();
    private readonly Dictionary<int, Texture?> textures = new();

    public bool Has(PropertyName name) =>
        vectors.ContainsKey(name.Id) || textures.ContainsKey(name.Id) || matrices.ContainsKey(name.Id);

    public float GetFloat(PropertyName name) => GetVector(name).X;

    public Vector4 GetVector(PropertyName name) => vectors.GetValueOrDefault(name.Id);

    public Color GetColor(PropertyName name)
    {
        var value = GetVector(name);
        return new Color(value.X, value.Y, value.Z, value.W);
    }

    public Texture? GetTexture(PropertyName name) => textures.GetValueOrDefault(name.Id);

    public void SetFloat(PropertyName name, float value) => SetVector(name, new Vector4(value, 0f, 0f, 0f));

    /// <summary>
    /// Passes through a float, so whole numbers beyond 16777216 may be rounded: 16777217 is stored
    /// as 16777216.
    /// </summary>
    public void SetInt(PropertyName name, int value) => SetFloat(name, value);

    public void SetColor(PropertyName name, Color value) => SetVector(name, value.ToVector());

    public void SetVector(PropertyName name, Vector4 value)
    {
        // A first zero is stored although it reads the same as an unset value, because Has and
        // TryGetVector tell the two apart.
        if (vectors.TryGetValue(name.Id, out var old) && old == value)
            return;
        vectors[name.Id] = value;
        Drawing.MarkStale();
    }

    public void SetMatrix(PropertyName name, Matrix4x4 value)
    {
        // Stored without a comparison, so even an equal matrix marks the drawing stale.
        matrices[name.Id] = value;
        Drawing.MarkStale();
    }

    public void SetTexture(PropertyName name, Texture? value)
    {
        // Null is a value too: once set, it counts for Has, and TryGetTexture returns true with
        // null.
        if (textures.TryGetValue(name.Id, out var old) && ReferenceEquals(old, value))
            return;
        textures[name.Id] = value;
        Drawing.MarkStale();
    }

    public void Clear()
    {
        vectors.Clear();
        matrices.Clear();
        textures.Clear();
        Drawing.MarkStale();
    }

    /// <summary>
    /// Merges rather than replaces: equal names are overwritten, and what only the other block
    /// holds stays.
    /// </summary>
    public void CopyTo(PropertyBlock other)
    {
        foreach (var (id, value) in vectors)
            other.vectors[id] = value;
        foreach (var (id, value) in matrices)
            other.matrices[id] = value;
        foreach (var (id, value) in textures)
            other.textures[id] = value;
        Drawing.MarkStale();
    }

    internal bool TryGetVector(int id, out Vector4 value) => vectors.TryGetValue(id, out value);

    internal bool TryGetMatrix(int id, out Matrix4x4 value) => matrices.TryGetValue(id, out value);

    internal bool TryGetTexture(int id, out Texture? value) => textures.TryGetValue(id, out value);
}
