using System;
using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The structures that are nothing but a few floats in memory: vectors, colours and the like.</summary>
internal static class FloatValues
{
    private static readonly ConcurrentDictionary<Type, int> counts = new();

    /// <summary>How many floats a value of the type holds; 0 when it is something else.</summary>
    internal static int CountOf(Type type) => counts.GetOrAdd(type, static type =>
    {
        if (!type.IsValueType || type.IsPrimitive || type.IsEnum)
            return 0;
        var fields = type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic);
        return Array.TrueForAll(fields, static field => field.FieldType == typeof(float)) ? fields.Length : 0;
    });

    internal static float[]? Take(object value)
    {
        int count = CountOf(value.GetType());
        if (count == 0)
            return null;
        var numbers = new float[count];
        var handle = GCHandle.Alloc(value, GCHandleType.Pinned);
        Marshal.Copy(handle.AddrOfPinnedObject(), numbers, 0, count);
        handle.Free();
        return numbers;
    }

    /// <summary>Numbers that are missing at the end are 0.</summary>
    internal static object? Make(Type type, float[] numbers)
    {
        int count = CountOf(type);
        if (count == 0)
            return null;
        object value = RuntimeHelpers.GetUninitializedObject(type);
        var handle = GCHandle.Alloc(value, GCHandleType.Pinned);
        Marshal.Copy(numbers, 0, handle.AddrOfPinnedObject(), Math.Min(count, numbers.Length));
        handle.Free();
        return value;
    }
}
