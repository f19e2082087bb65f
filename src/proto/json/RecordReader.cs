/*
 * Reads records and arrays from a reader that already stands on the first token of the value, and
 * leaves it on the last one. This lets Fill and GetArray nest, as each moves on with its own Read.
 * Json.Read turns the exceptions for a wrong token or number into a JsonException.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Text.Json;

namespace proto;

/// <summary>How a reader gives records and arrays.</summary>
public static class RecordReader
{
    private delegate T Element<out T>(ref Utf8JsonReader json);

    public static T GetRecord<T>(this ref Utf8JsonReader json) where T : class, IRecord, new()
    {
        var record = new T();
        json.Fill(record);
        return record;
    }

    public static void Fill(this ref Utf8JsonReader json, IRecord record)
    {
        Expect(ref json, JsonTokenType.StartObject);
        var names = record.Names;
        var likely = 0;
        while (json.Read() && json.TokenType == JsonTokenType.PropertyName)
        {
            // Has to come before the next Read, while the reader still stands on the name. After
            // the last field likely equals names.Count, and Find then searches from 0.
            var field = names.Find(ref json, likely);
            json.Read();
            if (field < 0)
            {
                // Passes over a whole object or array; on a plain value it does not move, and the
                // loop's Read goes on from there.
                json.Skip();
                continue;
            }
            likely = field + 1;
            if (json.TokenType != JsonTokenType.Null)
                record.Read(field, ref json);
        }
    }

    public static T[] GetRecords<T>(this ref Utf8JsonReader json) where T : class, IRecord, new() =>
        GetArray(ref json, static (ref Utf8JsonReader item) => item.GetRecord<T>());

    public static string[] GetStrings(this ref Utf8JsonReader json) =>
        GetArray(ref json, static (ref Utf8JsonReader item) => item.GetString());

    /// <summary>
    /// Each number goes through long and is then checked, so 300 for a byte throws instead of
    /// wrapping.
    /// </summary>
    public static T[] GetNumbers<T>(this ref Utf8JsonReader json) where T : struct, IBinaryInteger<T> =>
        GetArray(ref json, static (ref Utf8JsonReader item) => T.CreateChecked(item.GetInt64()));

    public static T[] GetEnums<T>(this ref Utf8JsonReader json) where T : struct, Enum =>
        GetArray(ref json, static (ref Utf8JsonReader item) =>
        {
            // The bits are taken as T unchecked, so T must be an enum over int, and a number
            // without a member gets through.
            var number = item.GetInt32();
            return Unsafe.As<int, T>(ref number);
        });

    /// <summary>An element that is null counts as one that is not there.</summary>
    private static T[] GetArray<T>(ref Utf8JsonReader json, Element<T> read)
    {
        Expect(ref json, JsonTokenType.StartArray);
        var values = new List<T>();
        while (json.Read() && json.TokenType != JsonTokenType.EndArray)
        {
            // [1, null, 2] gives two values, so those after a null move down an index.
            if (json.TokenType != JsonTokenType.Null)
                values.Add(read(ref json));
        }
        return values.ToArray();
    }

    private static void Expect(ref Utf8JsonReader json, JsonTokenType type)
    {
        if (json.TokenType != type)
            throw new FormatException($"{type} was expected, not {json.TokenType}.");
    }
}
