using System;
using System.Buffers;
using System.Collections.Generic;
using System.IO;
using System.Text.Json;

namespace Engine;

/// <summary>
/// Small settings by name, numbers or texts. They reach the disk on <see cref="Flush"/>, on quitting and when the
/// window is minimised.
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

    public static bool Has(string name) => Values.ContainsKey(name);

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
    public static bool Flush()
    {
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
        using var document = JsonDocument.Parse(content);
        foreach (var entry in document.RootElement.EnumerateObject())
            read[entry.Name] = entry.Value.ValueKind == JsonValueKind.Number ? entry.Value.GetInt32() : entry.Value.GetString() ?? "";
        return read;
    }

    private static ReadOnlySpan<byte> Serialise()
    {
        var buffer = new ArrayBufferWriter<byte>();
        using (var writer = new Utf8JsonWriter(buffer, new JsonWriterOptions { Indented = true }))
        {
            writer.WriteStartObject();
            foreach (var (name, value) in values)
            {
                if (value is int number)
                    writer.WriteNumber(name, number);
                else
                    writer.WriteString(name, (string)value);
            }

            writer.WriteEndObject();
        }

        return buffer.WrittenSpan;
    }
}
