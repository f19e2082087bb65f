/*
 * Walks the public instance fields of a record by reflection, either to give each a random value
 * or to compare two records. Make and AssertSameValue handle one value and call themselves for
 * list elements, while nested records go back through Fill and AssertSame. The caller owns the
 * Random, so one with a fixed seed gives the same values again.
 */
using System;
using System.Collections;
using System.Linq;
using System.Numerics;
using System.Reflection;
using System.Runtime.InteropServices;
using Qel;
using Xunit;

namespace Paperlight.Tests.Net;

/// <summary>Fills any record with values of its fields' whole range, and compares two of them field by field.</summary>
internal static class Samples
{
    private const int ListLength = 3;

    public static void Fill(object record, Random random)
    {
        foreach (var field in FieldsOf(record))
            field.SetValue(record, Make(field.FieldType, random));
    }

    public static void AssertSame(object expected, object actual)
    {
        foreach (var field in FieldsOf(expected))
            AssertSameValue(field, field.GetValue(expected), field.GetValue(actual));
    }

    private static FieldInfo[] FieldsOf(object record) => record.GetType().GetFields(BindingFlags.Public | BindingFlags.Instance);

    private static object Make(Type type, Random random)
    {
        // The shift of 0 to 63 places spreads the sizes, so that short and long number encodings
        // both turn up. Without it nearly all values would be huge.
        long bits = random.NextInt64() >> random.Next(64);
        if (random.Next(2) == 0)
            bits = -bits;
        if (type.IsEnum)
            return Enum.ToObject(type, (int)bits);
        // Each of these characters takes three bytes in UTF-8, so a string has 0 to 57 bytes and
        // its byte count differs from its length.
        if (type == typeof(string))
            return new string('す', random.Next(20));
        if (type == typeof(bool))
            return random.Next(2) == 0;
        if (type == typeof(float))
            return random.NextSingle();
        if (type == typeof(Vector3))
            return new Vector3(random.NextSingle(), random.NextSingle(), random.NextSingle());
        if (type.IsPrimitive)
            return Cut(bits, type);
        var made = type == typeof(byte[]) ? new byte[random.Next(50)] : Activator.CreateInstance(type)!;
        // Arrays are lists too, but of fixed size, and Add would throw on them. A byte array
        // therefore keeps its zeros and only its length varies.
        if (made is IList { IsFixedSize: false } list)
        {
            for (int i = 0; i < ListLength; i++)
                list.Add(Make(type.GenericTypeArguments[0], random));
        }
        else if (made is IMsgPackRecord)
        {
            Fill(made, random);
        }
        return made;
    }

    private static object Cut(long bits, Type type)
    {
        // Shifting up and back down keeps the low bytes and extends their sign: for an sbyte left
        // is 56, and 200 becomes -56. A uint is cast instead, because ChangeType throws on a
        // negative number.
        int left = 64 - 8 * Marshal.SizeOf(type);
        return Convert.ChangeType(type == typeof(uint) ? (uint)bits : bits << left >> left, type);
    }

    private static void AssertSameValue(FieldInfo field, object? expected, object? actual)
    {
        if (expected is IMsgPackRecord)
        {
            AssertSame(expected, actual!);
            return;
        }
        if (expected is IList list)
        {
            // Zip stops at the shorter list, so missing elements would go unnoticed without this
            // check.
            Assert.Equal(list.Count, ((IList)actual!).Count);
            foreach (var (one, other) in list.Cast<object>().Zip(((IList)actual).Cast<object>()))
                AssertSameValue(field, one, other);
            return;
        }
        Assert.True(Equals(expected, actual), $"{field.DeclaringType!.Name}.{field.Name}: {expected} came back as {actual}");
    }
}
