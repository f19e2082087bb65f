using System;
using System.Text.Json;

namespace proto;

/// <summary>The fields of one kind of record in wire order.</summary>
public sealed class FieldNames
{
    private readonly JsonEncodedText[] names;

    public FieldNames(string fields) => names = Array.ConvertAll(
        fields.Split(' ', StringSplitOptions.RemoveEmptyEntries), name => JsonEncodedText.Encode(name));

    public int Count => names.Length;

    public JsonEncodedText this[int field] => names[field];

    /// <summary>The field that the reader stands on, or -1. Starts at the likely one, since fields mostly come in order.</summary>
    internal int Find(ref Utf8JsonReader json, int likely)
    {
        for (var field = likely; field < names.Length; field++)
        {
            if (json.ValueTextEquals(names[field].EncodedUtf8Bytes))
                return field;
        }
        for (var field = 0; field < likely; field++)
        {
            if (json.ValueTextEquals(names[field].EncodedUtf8Bytes))
                return field;
        }
        return -1;
    }
}
