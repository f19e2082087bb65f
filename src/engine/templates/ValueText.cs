/*
 * Turns the text of an attribute into a value of a wanted type. Read looks for a reader of exactly
 * that type, then tries enumerations, the other primitive types and at last the types that
 * FloatValues builds from a row of floats. Numbers are parsed with the invariant culture, so the
 * decimal mark is a point whatever the machine's settings.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Numerics;

namespace Engine;

/// <summary>Reads the values that one attribute can hold.</summary>
internal static class ValueText
{
    /// <summary>
    /// The pattern "is var n" matches whatever it is given and only names the array inside the
    /// expression, so the default branches are never taken.
    /// </summary>
    private static readonly Dictionary<Type, Func<string, object>> readers = new()
    {
        [typeof(string)] = static text => text,
        [typeof(char)] = static text => char.Parse(text),
        [typeof(bool)] = ReadSwitch,
        [typeof(float)] = static text => ReadNumber(text),
        [typeof(double)] = static text => double.Parse(text, CultureInfo.InvariantCulture),
        [typeof(Vector2)] = static text => ReadNumbers(text, 2) is var n ? new Vector2(n[0], n[1]) : default,
        [typeof(Vector3)] = static text => ReadNumbers(text, 3) is var n ? new Vector3(n[0], n[1], n[2]) : default,
        [typeof(Vector4)] = static text => ReadNumbers(text, 4) is var n ? new Vector4(n[0], n[1], n[2], n[3]) : default,
        [typeof(Rect)] = static text => ReadNumbers(text, 4) is var n ? new Rect(n[0], n[1], n[2], n[3]) : default,
        [typeof(Quaternion)] = static text => ReadRotation(text),
        [typeof(Color)] = text => ReadColor(text),
        [typeof(Color32)] = text => (Color32)ReadColor(text),
    };

    /// <summary>Gives a value of the type, or throws a <see cref="FormatException"/>.</summary>
    internal static object Read(Type type, string text)
    {
        // A nullable type is read as the type beneath it; boxed, the two are the same.
        type = Nullable.GetUnderlyingType(type) ?? type;
        try
        {
            if (readers.TryGetValue(type, out var reader))
                return reader(text);
            if (type.IsEnum)
                return Enum.Parse(type, text, true);
            // The conversion from long checks the range: "300" for a byte overflows and ends as a
            // FormatException below.
            if (type.IsPrimitive)
                return ((IConvertible)long.Parse(text, CultureInfo.InvariantCulture)).ToType(type, CultureInfo.InvariantCulture);
            if (FloatValues.CountOf(type) is > 0 and var count)
                return FloatValues.Make(type, ReadNumbers(text, 1, count))!;
        }
        catch (Exception error) when (error is FormatException or OverflowException or ArgumentException)
        {
            // Keeps the cause as the inner exception and names the text and the type.
            throw new FormatException($"\"{text}\" is no {type.Name}", error);
        }

        // Reached only when no branch above took the type, so the text itself is not to blame.
        throw new FormatException($"a {type.Name} is written as an element of its own");
    }

    internal static float ReadNumber(string text) => float.Parse(text, CultureInfo.InvariantCulture);

    /// <summary>Reads numbers with commas between them.</summary>
    internal static float[] ReadNumbers(string text, int least, int most = 0)
    {
        // Left at 0, most gives way to least, so (text, 2) takes exactly two numbers, while (text,
        // 3, 4) takes three or four. Empty text still splits into one part, which the parser
        // refuses.
        var numbers = Array.ConvertAll(text.Split(','), ReadNumber);
        if (numbers.Length < least || numbers.Length > Math.Max(least, most))
            throw new FormatException();
        return numbers;
    }

    /// <summary>Degrees about the three axes, or about z alone.</summary>
    internal static Quaternion ReadRotation(string text)
    {
        var degrees = ReadNumbers(text, 1, 3);
        return degrees.Length == 1 ? Euler.ToRotation(0f, 0f, degrees[0]) : Euler.ToRotation(degrees[0], degrees[1], degrees[2]);
    }

    /// <summary>
    /// Only these exact spellings count; "True" is refused.
    /// </summary>
    private static object ReadSwitch(string text) => text switch
    {
        "true" or "1" => true,
        "false" or "0" => false,
        _ => throw new FormatException(),
    };

    private static Color ReadColor(string text)
    {
        if (Color.TryParse(text, out var color))
            return color;
        // Text that Color.TryParse refuses must be three or four numbers; with three, alpha is 1.
        var parts = ReadNumbers(text, 3, 4);
        return new Color(parts[0], parts[1], parts[2], parts.Length > 3 ? parts[3] : 1f);
    }
}
