using System;
using System.Globalization;

namespace Paperlight;

/// <summary>Formats texts whose places may say in brackets what belongs there, as in "{0:D3[items]} left".</summary>
public sealed class NamedFormatter : IFormatProvider, ICustomFormatter
{
    public static readonly NamedFormatter formatter = new();

    public static string Format(string format, params ReadOnlySpan<object?> args) => string.Format(formatter, format, args);

    public object GetFormat(Type? formatType) => this;

    public string Format(string? format, object? arg, IFormatProvider? formatProvider)
    {
        int name = format?.IndexOf('[') ?? -1;
        return arg is IFormattable value
            ? value.ToString(name < 0 ? format : format![..name], CultureInfo.CurrentCulture)
            : arg?.ToString() ?? "";
    }
}
