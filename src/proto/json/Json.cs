using System;
using System.Buffers;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace proto;

/// <summary>
/// Records to JSON and back. Keys are the field names, enumerations are numbers, unknown keys are passed over. A key that
/// is missing or null leaves its field as the constructor made it.
/// </summary>
public static class Json
{
    private static readonly JsonWriterOptions Plain = new()
    {
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        SkipValidation = true,
    };

    /// <summary>One line. An absent text or array is written as an empty one.</summary>
    public static string Write(IRecord record)
    {
        var buffer = new ArrayBufferWriter<byte>();
        using (var json = new Utf8JsonWriter(buffer, Plain))
            json.WriteRecord(record);
        return Encoding.UTF8.GetString(buffer.WrittenSpan);
    }

    /// <summary>Null for an empty text.</summary>
    /// <exception cref="JsonException">The text is no JSON, or not of this kind of record.</exception>
    public static T Read<T>(string text) where T : class, IRecord, new()
    {
        if (string.IsNullOrEmpty(text))
            return null;
        var bytes = ArrayPool<byte>.Shared.Rent(Encoding.UTF8.GetMaxByteCount(text.Length));
        try
        {
            return Read<T>(bytes.AsSpan(0, Encoding.UTF8.GetBytes(text, bytes)));
        }
        finally
        {
            ArrayPool<byte>.Shared.Return(bytes);
        }
    }

    /// <inheritdoc cref="Read{T}(string)"/>
    public static T Read<T>(ReadOnlySpan<byte> utf8) where T : class, IRecord, new()
    {
        if (utf8.IsEmpty)
            return null;
        var json = new Utf8JsonReader(utf8);
        try
        {
            json.Read();
            var record = json.TokenType == JsonTokenType.Null ? null : json.GetRecord<T>();
            json.Read();
            return record;
        }
        catch (Exception error) when (error is InvalidOperationException or FormatException or OverflowException)
        {
            throw new JsonException($"{typeof(T).Name}: {error.Message} (byte {json.TokenStartIndex})", error);
        }
    }
}
