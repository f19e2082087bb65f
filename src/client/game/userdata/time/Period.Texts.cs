using System;

namespace Paperlight;

/// <summary>The texts of a period. Dates without and with the year are two formats of the text table.</summary>
internal readonly partial record struct Period
{
    private const string Template = "event_deadline";

    /// <summary>Start and end in the same format, or each in its own.</summary>
    public string ToString(string format, string startFormat, string? endFormat) =>
        string.Format(DateTimeEx.CultureInfo, format, DateTimeEx.GetString(StartTime, startFormat),
            DateTimeEx.GetString(EndTime, string.IsNullOrEmpty(endFormat) ? startFormat : endFormat));

    public string TermString(int startFormat, int endFormat, int template = 1) =>
        Utility.Text(Template, template, DateTimeEx.GetString(StartTime, startFormat), DateTimeEx.GetString(EndTime, endFormat));

    public string EventTermString(bool isYear) => TermString(DateFormat(isYear), DateFormat(isYear), template: 2);

    /// <summary>Only when it begins, with or without colour.</summary>
    public string NoticeTermString(bool isYear, bool isColor) =>
        Utility.Text(Template, isColor ? 4 : 5, DateTimeEx.GetString(StartTime, DateFormat(isYear)));

    public static int DateFormat(bool isYear) => isYear ? 2 : 1;
}
