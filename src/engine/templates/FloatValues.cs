using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The structures that are nothing but a few floats in memory.</summary>
internal static class FloatValues
{
    private static readonly Dictionary<Type, Func<float[], object>> makers = new()
    {
        [typeof(Vector2)] = Make<Vector2>,
        [typeof(Vector3)] = Make<Vector3>,
        [typeof(Vector4)] = Make<Vector4>,
        [typeof(Quaternion)] = Make<Quaternion>,
        [typeof(Color)] = Make<Color>,
        [typeof(Rect)] = Make<Rect>,
    };

    internal static float[]? Take(object value) => value switch
    {
        Vector2 vector => Take(vector),
        Vector3 vector => Take(vector),
        Vector4 vector => Take(vector),
        Quaternion rotation => Take(rotation),
        Color color => Take(color),
        Rect rect => Take(rect),
        _ => null,
    };

    internal static object? Make(Type type, float[] numbers) => makers.TryGetValue(type, out var maker) ? maker(numbers) : null;

    private static float[] Take<T>(T value) where T : unmanaged => MemoryMarshal.Cast<T, float>(new ReadOnlySpan<T>(in value)).ToArray();

    private static object Make<T>(float[] numbers) where T : unmanaged => MemoryMarshal.Read<T>(MemoryMarshal.AsBytes(numbers.AsSpan()));
}
