/*
 * Extension methods that put records, strings, integers and enums into a Utf8JsonWriter as JSON
 * objects and arrays. A null record, string or array comes out as an empty one, so none of them
 * writes a JSON null of its own.
 */
using System;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Text.Json;

namespace proto;

/// <summary>How a writer takes records and arrays.</summary>
public static class RecordWriter
{
    /// <summary>
    /// The braces are written here, so a record's Write adds only properties to the open object; a
    /// null record gives {}.
    /// </summary>
    public static void WriteRecord(this Utf8JsonWriter json, IRecord record)
    {
        json.WriteStartObject();
        record?.Write(json);
        json.WriteEndObject();
    }

    public static void WriteRecord(this Utf8JsonWriter json, JsonEncodedText name, IRecord record)
    {
        json.WritePropertyName(name);
        json.WriteRecord(record);
    }

    public static void WriteRecords(this Utf8JsonWriter json, JsonEncodedText name, IRecord[] records)
    {
        json.WriteStartArray(name);
        foreach (var record in records ?? [])
            json.WriteRecord(record);
        json.WriteEndArray();
    }

    public static void WriteStrings(this Utf8JsonWriter json, JsonEncodedText name, string[] texts)
    {
        json.WriteStartArray(name);
        foreach (var text in texts ?? [])
            json.WriteStringValue(text ?? "");
        json.WriteEndArray();
    }

    /// <summary>
    /// A number beyond the range of long, such as a ulong above long.MaxValue, throws an
    /// OverflowException.
    /// </summary>
    public static void WriteNumbers<T>(this Utf8JsonWriter json, JsonEncodedText name, ReadOnlySpan<T> numbers)
        where T : struct, IBinaryInteger<T>
    {
        json.WriteStartArray(name);
        foreach (var number in numbers)
            json.WriteNumberValue(long.CreateChecked(number));
        json.WriteEndArray();
    }

    /// <summary>
    /// Reads the array's memory as ints without converting each value, so T must have a four-byte
    /// underlying type: four values of a byte enum would come out as one number.
    /// </summary>
    public static void WriteEnums<T>(this Utf8JsonWriter json, JsonEncodedText name, T[] values) where T : struct, Enum =>
        json.WriteNumbers(name, MemoryMarshal.Cast<T, int>(values.AsSpan()));
}
