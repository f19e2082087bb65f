namespace Paperlight;

/// <summary>Small things that many screens do with their texts and controls.</summary>
public static class PyxUIUtility
{
    /// <summary>A counter of a fixed width, its leading zeros in another colour. One that is too large stops at the largest.</summary>
    public static string CreateNumText(long num, int showDigit, string? colorStr = null)
    {
        string digits = num.ToString(System.Globalization.CultureInfo.InvariantCulture);
        int count = num < 0 ? 1 : digits.Length;
        if (count > showDigit)
            return new string('9', showDigit);
        return $"<color={(string.IsNullOrEmpty(colorStr) ? "#525252" : colorStr)}>{new string('0', showDigit - count)}</color>{digits}";
    }
}
