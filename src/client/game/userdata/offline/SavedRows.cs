using System.Text.Json;
using proto;

namespace Paperlight;

/// <summary>The rows of one table, as a file of their own.</summary>
internal sealed class SavedRows<T> : IRecord
    where T : class, IRecord, new()
{
    private static readonly FieldNames names = new("datas");

    public T[] datas = [];

    FieldNames IRecord.Names => names;

    void IRecord.Read(int field, ref Utf8JsonReader json) => datas = json.GetRecords<T>();

    void IRecord.Write(Utf8JsonWriter json) => json.WriteRecords(names[0], datas);
}
