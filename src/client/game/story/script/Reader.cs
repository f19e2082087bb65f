using System;
using System.Globalization;
using System.Numerics;
using Engine;
using Paperlight;

namespace Skit;

/// <summary>
/// Reads the arguments of a line, one after the other. A cell that does not hold what was asked for is passed over all the same, and
/// the default stands in for it.
/// </summary>
public class Reader(string[] items)
{
    private const NumberStyles Decimal = NumberStyles.AllowLeadingSign | NumberStyles.AllowDecimalPoint;

    public string[] items { get; } = items;

    /// <summary>The cell that is read next.</summary>
    public int index { get; private set; }

    /// <summary>Takes the next cell; empty when there is none.</summary>
    public string current => index < items.Length ? items[index++] : "";

    /// <summary>True when there was a cell, though it may be empty.</summary>
    public bool Pop(out string v, string def = "")
    {
        bool isThere = index < items.Length;
        v = isThere ? current : def;
        return isThere;
    }

    public bool Pop(out int v, int def = 0)
    {
        bool isNumber = int.TryParse(current, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out v);
        if (!isNumber)
            v = def;
        return isNumber;
    }

    public bool Pop(out long v, long def = 0)
    {
        bool isNumber = long.TryParse(current, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out v);
        if (!isNumber)
            v = def;
        return isNumber;
    }

    public bool Pop(out float v, float def = 0f)
    {
        bool isNumber = float.TryParse(current, Decimal, CultureInfo.InvariantCulture, out v) && float.IsFinite(v);
        if (!isNumber)
            v = def;
        return isNumber;
    }

    /// <summary>Reads one cell that holds "1,2,3", or three cells with a number each.</summary>
    public bool Pop(out Vector3 v)
    {
        v = Vector3.Zero;
        if (TryPopWhole(ref v, out bool isVector))
            return isVector;
        return Pop(out v.Y) & Pop(out v.Z);
    }

    /// <summary>Reads one cell that holds "1,2", or two cells with a number each.</summary>
    public bool Pop(out Vector2 v)
    {
        var read = Vector3.Zero;
        bool isWhole = TryPopWhole(ref read, out bool isVector);
        v = new Vector2(read.X, read.Y);
        return isWhole ? isVector : Pop(out v.Y);
    }

    /// <summary>True when there was a cell. One that names no colour gives none at all: black, and fully transparent.</summary>
    public bool Pop(out Color v)
    {
        v = default;
        if (index >= items.Length)
            return false;
        if (!Color.TryParse(current, out v))
            v = default;
        return true;
    }

    /// <summary>Takes all that is left, empty cells too; null when there is nothing but those.</summary>
    public Lenient.List<string>? PopNames()
    {
        string[] rest = items[index..];
        index = items.Length;
        return Array.Exists(rest, static name => name.Length > 0) ? new Lenient.List<string>(rest) : null;
    }

    /// <summary>Reads a cell as a whole vector, or as the first number of one. False when the other numbers are still to be read.</summary>
    private bool TryPopWhole(ref Vector3 v, out bool isVector)
    {
        isVector = false;
        if (index >= items.Length)
            return true;
        isVector = Utility.TryParseVector(items[index], out v);
        if (!isVector)
            return !Pop(out v.X);
        index++;
        return true;
    }
}
