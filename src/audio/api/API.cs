using System;
using System.Buffers.Binary;
using System.Collections.Generic;
using System.Text;

namespace DWAL;

/// <summary>The audio library as the game calls it. Its entry points are declared in <c>dwal.schema</c>.</summary>
public static partial class API
{
    public const string PluginName = "dwal";

    /// <summary>The room of a name in the library's records.</summary>
    public const int DWAL_NAME_MAX_LENGTH = 256;

    private const int RecordLength = sizeof(int) + DWAL_NAME_MAX_LENGTH;
    private const int MostEvents = 128;
    private const int MostOthers = 64;

    /// <summary>Told when a sound starts and when it has ended.</summary>
    public delegate void SoundCallback(SoundCallbackType callbackType, nint userData);

    /// <summary>
    /// <paramref name="Args"/> leads to the new section's number, or to a <see cref="MarkerInfo"/>, and is gone after the call.
    /// </summary>
    public delegate void MusicCallback(MusicCallbackType callbackType, nint Args, nint userData);

    private delegate int TableReader(Span<byte> records, ref int count);

    public enum SoundCallbackType : uint
    {
        None = 0,
        Start = 1,
        Finish = 2,
    }

    public enum MusicCallbackType : uint
    {
        None = 0,
        OnStart = 1,
        OnFinish = 2,
        OnSectionChanged = 3,
        OnMarker = 4,
    }

    public static List<EventInfo> GetEventInfo() =>
        ReadTable(MostEvents, dwalGetEventInfo, static (number, name) => new EventInfo(number, name));

    public static List<CategoryInfo> GetCategoryInfo() =>
        ReadTable(MostOthers, dwalGetCategoryInfo, static (number, name) => new CategoryInfo(number, name));

    public static List<EffectPresetInfo> GetEffectPresetInfo() =>
        ReadTable(MostOthers, dwalGetEffectPresetInfo, static (number, name) => new EffectPresetInfo(number, name));

    /// <summary>Fills a table: each record has a number and a name, of which one byte is one character.</summary>
    internal static int WriteTable(Span<byte> records, IReadOnlyList<string> names)
    {
        int count = Math.Min(records.Length / RecordLength, names.Count);
        records[..(count * RecordLength)].Clear();
        for (int i = 0; i < count; i++)
        {
            var record = records.Slice(i * RecordLength, RecordLength);
            BinaryPrimitives.WriteInt32LittleEndian(record, i);
            string name = names[i][..Math.Min(names[i].Length, DWAL_NAME_MAX_LENGTH)];
            Encoding.Latin1.GetBytes(name, record[sizeof(int)..]);
        }

        return count;
    }

    private static List<T> ReadTable<T>(int capacity, TableReader read, Func<int, string, T> make)
    {
        byte[] records = new byte[capacity * RecordLength];
        int count = capacity;
        if (dwalResultFailed(read(records, ref count)))
            count = 0;
        count = Math.Clamp(count, 0, capacity);
        var table = new List<T>(count);
        for (int i = 0; i < count; i++)
        {
            var record = records.AsSpan(i * RecordLength, RecordLength);
            var name = record[sizeof(int)..];
            int length = name.IndexOf((byte)0);
            table.Add(make(BinaryPrimitives.ReadInt32LittleEndian(record), Encoding.Latin1.GetString(length < 0 ? name : name[..length])));
        }

        return table;
    }

    public readonly record struct EventInfo(int Number, string Name);

    public readonly record struct CategoryInfo(int Number, string Name);

    public readonly record struct EffectPresetInfo(int Number, string Name);

    /// <summary>A marker of a piece of music that was passed, and which of its places that was.</summary>
    public readonly record struct MarkerInfo(int markerIndex, int pointIndex, int pointNum);
}
