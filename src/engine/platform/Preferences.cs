using System;
using System.Buffers;
using System.Collections.Generic;
using System.IO;
using System.Text;
using System.Text.Json;

namespace Engine;

/// <summary>
/// Small settings by name, numbers or texts. They reach the disk on <see cref="Flush()"/>, on quitting and when the
/// player turns to another window. What else the file has under a name, maybe from a newer version, counts as never set and stays there
/// until the name is set or deleted.
/// </summary>
public static class Preferences
{
    private const string Before = ".before";

    private static Dictionary<string, object> values = new();
    private static string? loadedFrom;
    private static bool changed;

    private static Dictionary<string, object> Values
    {
        get
        {
            Load();
            return values;
        }
    }

    /// <summary>
    /// Reads the file, unless that has been done. Everything else here does so too; a start calls it first, since it cannot go on
    /// without.
    /// </summary>
    /// <exception cref="IOException">The file cannot be read now. It stays as it is.</exception>
    /// <exception cref="UnauthorizedAccessException">The same.</exception>
    public static void Load()
    {
        if (loadedFrom is not null)
            return;
        string path = Path.Combine(Folders.Private, "preferences.json");
        values = SafeFile.Read(path, [path + Before], Parse) ?? new(StringComparer.Ordinal);
        loadedFrom = path;
    }

    public static bool Has(string name) => Values.GetValueOrDefault(name) is int or string;

    public static int GetInt(string name, int otherwise = 0) => Values.GetValueOrDefault(name) is int number ? number : otherwise;

    public static string GetText(string name, string otherwise = "") => Values.GetValueOrDefault(name) as string ?? otherwise;

    public static void Set(string name, int value) => Store(name, value);

    public static void Set(string name, string value) => Store(name, value);

    public static void Delete(string name) => changed |= Values.Remove(name);

    public static void DeleteAll()
    {
        changed |= Values.Count > 0;
        Values.Clear();
    }

    /// <summary>Writes what has changed. False when the disk would not take it; it is tried again next time.</summary>
    public static bool Flush() => Flush(out _);

    /// <inheritdoc cref="Flush()"/>
    /// <param name="refusal">Why the disk would not take it.</param>
    public static bool Flush(out Exception? refusal)
    {
        refusal = null;
        if (!changed)
            return true;
        try
        {
            SafeFile.Write(loadedFrom!, Serialise(), loadedFrom + Before);
            changed = false;
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The preferences could not be written: {error.Message}");
            refusal = error;
            return false;
        }
    }

    /// <summary>Drops what is in memory, to be read again from the folder now in use.</summary>
    internal static void Forget()
    {
        values.Clear();
        loadedFrom = null;
        changed = false;
    }

    private static void Store(string name, object value)
    {
        if (Values.TryGetValue(name, out var old) && old.Equals(value))
            return;
        values[name] = value;
        changed = true;
    }

    private static Dictionary<string, object> Parse(byte[] content)
    {
        var read = new Dictionary<string, object>(StringComparer.Ordinal);

        // Text editors may have put a mark in front, or written it in another encoding.
        using var text = new StreamReader(new MemoryStream(content), new UTF8Encoding(false, true));
        using var document = JsonDocument.Parse(text.ReadToEnd());
        foreach (var entry in document.RootElement.EnumerateObject())
        {
            read[entry.Name] = ReadValue(entry.Value);
            if (read[entry.Name] is JsonElement)
                Log.Warning($"The preference {entry.Name} is neither a whole number nor a text, and counts as never set.");
        }

        return read;
    }

    private static object ReadValue(JsonElement value)
    {
        try
        {
            if (value.ValueKind == JsonValueKind.String)
                return value.GetString()!;
        }
        catch (InvalidOperationException)
        {
            // Half a character.
        }

        return value.ValueKind == JsonValueKind.Number && value.TryGetInt32(out int number) ? number : value.Clone();
    }

    private static ReadOnlySpan<byte> Serialise()
    {
        var buffer = new ArrayBufferWriter<byte>();
        using (var writer = new Utf8JsonWriter(buffer, new JsonWriterOptions { Indented = true }))
        {
            writer.WriteStartObject();
            foreach (var (name, value) in values)
            {
                writer.WritePropertyName(name);
                if (value is int number)
                    writer.WriteNumberValue(number);
                else if (value is string text)
                    writer.WriteStringValue(text);
                else
                    writer.WriteRawValue(((JsonElement)value).GetRawText(), true);
            }

            writer.WriteEndObject();
        }

        return buffer.WrittenSpan;
    }
}
