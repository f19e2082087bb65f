using System;
using System.Globalization;
using System.Numerics;
using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Odds and ends that pages and managers share.</summary>
public static partial class Utility
{
    /// <summary>For work inside one call.</summary>
    public static readonly Lenient.EquatableValueList<int> tempIntList = new();

    private static readonly Regex vector = VectorPattern();

    /// <summary>The length of a frame at full rate, whatever this one took.</summary>
    public static float GetDeltaTime() => 1f / Time.TargetFrameRate;

    /// <summary>Ends the program after this frame.</summary>
    public static void QuitApplication() => EngineHost.Current?.Quit();

    /// <summary>Whether a finger went down in this frame.</summary>
    public static bool IsTouchBegan()
    {
        foreach (var pointer in Input.Pointers)
        {
            if (pointer.Phase == PointerPhase.Pressed)
                return true;
        }

        return false;
    }

    public static Vector3 GetLossyScale(Vector3 scale, Vector3 parent_scale) => scale / parent_scale;

    /// <summary>Reads "1,2" from anywhere in a text. A part that is no number counts as 0.</summary>
    public static bool TryParseVector(string s, out Vector2 v)
    {
        bool found = TryParseVector(s, out Vector3 parsed);
        v = new Vector2(parsed.X, parsed.Y);
        return found;
    }

    /// <summary>Reads "1,2,3" or "1,2" from anywhere in a text. A part that is no number counts as 0.</summary>
    public static bool TryParseVector(string s, out Vector3 v)
    {
        var match = vector.Match(s);
        v = match.Success ? new Vector3(ReadFloat(match.Groups[1]), ReadFloat(match.Groups[2]), ReadFloat(match.Groups[3])) : Vector3.Zero;
        return match.Success;
    }

    /// <summary>From 0 up to, and without, the argument.</summary>
    public static int Random(int max = 100) => System.Random.Shared.Next(int.MaxValue) % max;

    /// <summary>True in so many cases of all.</summary>
    public static bool RandomBranch(int per, int max = 100) => Random(max) < per;

    /// <summary>Sets or clears bits.</summary>
    public static int GetFlags(int flags1, int flags2, bool is_on) => is_on ? flags1 | flags2 : flags1 & ~flags2;

    public static uint GetFlags(uint flags1, uint flags2, bool is_on) => is_on ? flags1 | flags2 : flags1 & ~flags2;

    /// <summary>Sorts in place; elements that compare equal keep their order.</summary>
    public static void StableSort<T>(Lenient.List<T> list, System.Collections.Generic.IComparer<T> comparer) => list.Sort(comparer.Compare);

    /// <summary>Where the value stands first; -1 when it does not.</summary>
    public static int ArrayIndexOf<T>(T[] ary, T value) => Array.IndexOf(ary, value);

    /// <summary>Reads "7.0.1". What is missing or no number counts as 0.</summary>
    public static void ConvAppVersionStr2Num(string? ver, out int x, out int y, out int z)
    {
        string[] parts = (ver ?? "").Split('.');
        (x, y, z) = (Part(0), Part(1), Part(2));

        int Part(int index) => index < parts.Length ? ReadInt(parts[index]) : 0;
    }

    /// <summary>1 when the first version is the older one, -1 when it is the newer one, 0 when they are the same.</summary>
    public static int CompAppVersion(int x1, int y1, int z1, int x2, int y2, int z2) => (x2, y2, z2).CompareTo((x1, y1, z1));

    /// <summary>In lower case.</summary>
    public static string GetStringMD5(string str) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(str)));

    /// <summary>What was never stored reads as a single 0.</summary>
    public static int[] GetIntArrayPrefs(string key) => Array.ConvertAll(Preferences.GetText(key).Split(','), ReadInt);

    public static void SetIntArrayPrefs(string key, int[] values) => Preferences.Set(key, string.Join(',', values));

    [GeneratedRegex(@"([-.\d]+),([-.\d]+),?([-.\d]*)")]
    private static partial Regex VectorPattern();

    private static int ReadInt(string text) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int value) ? value : 0;

    private static float ReadFloat(Group group) =>
        float.TryParse(group.ValueSpan, NumberStyles.Float, CultureInfo.InvariantCulture, out float value) ? value : 0f;
}
