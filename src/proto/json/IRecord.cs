using System.Text.Json;

namespace proto;

/// <summary>What every record offers to <see cref="Json"/>, and to nobody else.</summary>
public interface IRecord
{
    FieldNames Names { get; }

    void Read(int field, ref Utf8JsonReader json);

    void Write(Utf8JsonWriter json);
}
