/*
 * Checks small helpers for parsing, stored numbers, game days and the texts of counters. Each test
 * stands alone; the host is created for every case and disposed of after it, and the stored
 * numbers go through Preferences.
 */
using System;
using System.Numerics;
using Engine;
using Engine.Testing;
using Xunit;

namespace Paperlight.Tests.Common;

public sealed class UtilityTests : IDisposable
{
    private readonly TestHost host = new();

    public void Dispose() => host.Dispose();

    /// <summary>
    /// A comma is what makes a vector. A part that is no number, like 1.2.3, becomes 0 and the rest
    /// is kept; a missing z is 0 too.
    /// </summary>
    [Theory]
    [InlineData("3,4,5", true, 3f, 4f, 5f)]
    [InlineData("at 1.5,-2 then", true, 1.5f, -2f, 0f)]
    [InlineData("1.2.3,4", true, 0f, 4f, 0f)]
    [InlineData("3 4", false, 0f, 0f, 0f)]
    public void VectorsAreFoundInTexts(string text, bool found, float x, float y, float z)
    {
        Assert.Equal(found, Utility.TryParseVector(text, out Vector3 v));
        Assert.Equal(new Vector3(x, y, z), v);
    }

    /// <summary>
    /// The result is 1 when the left version is older. A part such as x counts as 0, and a fourth
    /// part is ignored.
    /// </summary>
    [Theory]
    [InlineData("7.0.1", "7.1.0", 1)]
    [InlineData("7.1", "7.0.9", -1)]
    [InlineData("7.x.2", " 7.0.2.5", 0)]
    [InlineData("", "0", 0)]
    public void VersionsCompareTheOlderOneAsGreater(string left, string right, int expected)
    {
        Utility.ConvAppVersionStr2Num(left, out int x1, out int y1, out int z1);
        Utility.ConvAppVersionStr2Num(right, out int x2, out int y2, out int z2);
        Assert.Equal(expected, Utility.CompAppVersion(x1, y1, z1, x2, y2, z2));
    }

    [Fact]
    public void StoredNumbersComeBackAndWhatIsNoNumberIsZero()
    {
        Utility.SetIntArrayPrefs("key", [3, -1, 20]);
        Assert.Equal("3,-1,20", Preferences.GetText("key"));
        Assert.Equal([3, -1, 20], Utility.GetIntArrayPrefs("key"));
        Preferences.Set("key", "1,2,,x");
        Assert.Equal([1, 2, 0, 0], Utility.GetIntArrayPrefs("key"));
        // A key that was never stored gives one zero, not an empty array.
        Assert.Equal([0], Utility.GetIntArrayPrefs("never stored"));
    }

    /// <summary>
    /// Minutes are relative to the daily change. From -1 to three days later passes four changes,
    /// at 0, 1, 2 and 3 days; going backwards gives 0.
    /// </summary>
    [Theory]
    [InlineData(-1, 0, 1)]
    [InlineData(0, 24 * 60 - 1, 0)]
    [InlineData(0, 24 * 60, 1)]
    [InlineData(5, -5, 0)]
    [InlineData(-1, 3 * 24 * 60, 4)]
    public void GameDaysAreCountedByTheirChange(int from, int to, int days)
    {
        SvTime.GetLocalDateChangeTime(out int h, out int m);
        var change = new DateTime(2024, 2, 28, h, m, 0);
        Assert.Equal(days, Utility.GetProgressDay(change.AddMinutes(from), change.AddMinutes(to)));
    }

    [Fact]
    public void CountersKeepTheirWidth()
    {
        // The filling zeros are coloured apart from the number, and 1234 is capped at 999 for
        // three digits. The minus sign of -5 takes a place, which leaves one zero.
        Assert.Equal("<color=#525252>00</color>7", PyxUIUtility.CreateNumText(7, 3));
        Assert.Equal("999", PyxUIUtility.CreateNumText(1234, 3));
        PyxUIUtility.GetStringPoint(-5, 3, out string fill, out string real);
        Assert.Equal(("0", "-5"), (fill, real));
        Assert.Equal(["1:02:05", "0:00:59", "5:03", "7"], [
            PyxUIUtility.GetStringTime(3725), PyxUIUtility.GetStringTime(59), PyxUIUtility.GetStringTime(-1, 5, 3),
            PyxUIUtility.GetStringTime(-1, -1, 7)]);
        Assert.Equal("No.1234", PyxUIUtility.GetStringReplaceNumber("No.000", 1234, 3));
        Assert.Equal("<color=#FF8000>a</color>", PyxUIUtility.ReplaceColorTagToColorCode("<color>a</color>", new Color(1f, 0.5f, 0f)));
        Assert.Equal("007 left", NamedFormatter.Format("{0:D3[items]} left", 7));
    }

    /// <summary>
    /// The cost is taken off first: 10 - 3 = 7 is above max 5, below min 8, or within 0 to 20. A
    /// cost of zero or less has its own category.
    /// </summary>
    [Theory]
    [InlineData(10, 3, 0, 5, 3)]
    [InlineData(10, 0, 0, 20, 1)]
    [InlineData(10, -2, 0, 20, 5)]
    [InlineData(10, 3, 8, 20, 2)]
    [InlineData(10, 3, 0, 20, 4)]
    public void TheColourTellsWhatACostLeaves(int point, int cost, int min, int max, int category) =>
        Assert.Equal(category, PyxUIUtility.GetStringPointCategory(point, cost, min, max));
}
