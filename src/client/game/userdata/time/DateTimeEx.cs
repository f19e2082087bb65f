using System;
using System.Globalization;

namespace Paperlight;

/// <summary>Dates as the game writes them, the same on every machine.</summary>
public static class DateTimeEx
{
    private static CultureInfo? cacheCultureInfo;

    /// <summary>Japanese names of days and halves of the day, on the plain calendar.</summary>
    public static CultureInfo CultureInfo => cacheCultureInfo ??= MakeCulture();

    public static string GetString(DateTime date, string format) => date.ToString(format, CultureInfo);

    /// <summary>With one of the text table's formats.</summary>
    public static string GetString(DateTime date, int format_no) =>
        StringContainer.instance == null ? "" : GetString(date, StringContainer.instance.Get("event_deadline_format", format_no));

    /// <summary>Reads a date and time as servers write them.</summary>
    internal static bool TryRead(string? text, out DateTime time) =>
        DateTime.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.None, out time);

    private static CultureInfo MakeCulture()
    {
        var culture = (CultureInfo)CultureInfo.InvariantCulture.Clone();
        var names = culture.DateTimeFormat;
        string[] days = ["日", "月", "火", "水", "木", "金", "土"];
        (names.AMDesignator, names.PMDesignator) = ("午前", "午後");
        names.AbbreviatedDayNames = days;
        names.DayNames = Array.ConvertAll(days, day => day + "曜日");
        names.AbbreviatedMonthNames = names.AbbreviatedMonthGenitiveNames = Months("");
        names.MonthNames = names.MonthGenitiveNames = Months("月");
        names.ShortDatePattern = "yyyy/MM/dd";
        names.LongDatePattern = "yyyy年M月d日";
        names.ShortTimePattern = "H:mm";
        names.LongTimePattern = "H:mm:ss";
        return CultureInfo.ReadOnly(culture);
    }

    /// <summary>Twelve months and the thirteenth that other calendars have.</summary>
    private static string[] Months(string ending)
    {
        var months = new string[13];
        for (var month = 0; month < 12; month++)
            months[month] = month + 1 + ending;
        months[12] = "";
        return months;
    }
}
