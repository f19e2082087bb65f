using System.Globalization;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Numbers as counters show them: of a fixed width, with leading zeros that stay in the background.</summary>
public static partial class PyxUIUtility
{
    private const string LeadingColor = "#525252";
    private const int PowerDigits = 7;
    private const int GaugeText = 10;
    private const int GrayText = 20;

    /// <summary>The number, and the zeros that it lacks. A sign counts as a digit.</summary>
    public static void GetStringPoint(long point, sbyte figure, out string fill, out string real)
    {
        real = point.ToString(CultureInfo.InvariantCulture);
        fill = Zeros(figure - real.Length);
    }

    /// <summary>The category chooses the colours; 0 has none.</summary>
    public static string GetStringPoint(long point, sbyte figure, int category = 1)
    {
        GetStringPoint(point, figure, out string fill, out string real);
        return category <= 0 ? fill + real : Utility.Text("point_num", category, fill, real);
    }

    public static string GetStringPointGray(long point, sbyte figure) => GetStringPoint(point, figure, GrayText);

    /// <summary>The colours for what is left after a cost: too much, too little, gained, as before, spent.</summary>
    public static int GetStringPointCategory(int point, int cost, int min, int max) => (point - cost, cost) switch
    {
        var (rest, _) when rest > max => 3,
        var (rest, _) when rest < min => 2,
        (_, < 0) => 5,
        (_, 0) => 1,
        _ => 4,
    };

    public static string GetStringPower(long power, int category = 1)
    {
        string real = power.ToString(CultureInfo.InvariantCulture);
        return Utility.Text("deck_power", category, Zeros(PowerDigits - real.Length), real);
    }

    public static string GetStringSpGauge(int sp_gauge) => Utility.Text("point_num", GaugeText, sp_gauge);

    /// <summary>As on a clock; negative parts are left out.</summary>
    public static string GetStringTime(int h, int m, int s)
    {
        string text = "";
        foreach (int part in (System.ReadOnlySpan<int>)[h, m, s])
        {
            if (part >= 0)
                text += text.Length == 0 ? $"{part}" : $":{part:D2}";
        }

        return text;
    }

    public static string GetStringTime(int s) =>
        GetStringTime(s / Utility.TIME_HOUR, s % Utility.TIME_HOUR / Utility.TIME_MIN, s % Utility.TIME_MIN);

    /// <summary>Puts a number in place of the last characters, as in "No.000".</summary>
    public static string GetStringReplaceNumber(string str, int num, int figure) =>
        str[..int.Max(0, str.Length - figure)] + num.ToString($"D{figure}", CultureInfo.InvariantCulture);

    /// <summary>A counter whose leading zeros have a colour of their own. A number that is too long gives nines.</summary>
    public static string CreateNumText(long num, int showDigit, string? colorStr = null)
    {
        string real = num.ToString(CultureInfo.InvariantCulture);
        int digits = num < 0 ? 1 : real.Length;
        if (digits > showDigit)
            return new string('9', int.Max(0, showDigit));
        string color = string.IsNullOrEmpty(colorStr) ? LeadingColor : colorStr;
        return $"<color={color}>{Zeros(showDigit - digits)}</color>{real}";
    }

    /// <summary>Gives every bare colour tag this colour.</summary>
    public static string ReplaceColorTagToColorCode(string str, Color color)
    {
        uint bytes = color.ToBytes();
        return str.Replace("<color>", $"<color=#{bytes & 255:X2}{bytes >> 8 & 255:X2}{bytes >> 16 & 255:X2}>");
    }

    public static void ReplaceColorTagToColorCode(TextEx text, Color color) =>
        text.Content = ReplaceColorTagToColorCode(text.Content, color);

    private static string Zeros(int count) => new('0', int.Max(0, count));
}
