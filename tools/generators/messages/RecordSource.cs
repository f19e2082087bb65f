/*
 * Writes the members that headers, records and messages have in common, one instance for each
 * record. Write emits the fields, Clear, the packing, the unpacking and ToString, each by going
 * through record.Fields in order. That order is the layout on the wire, so moving a field in the
 * schema changes the format. The helpers tell lists, records and plain values apart, and ask the
 * schema which types are records, so it must have been read to its end.
 */
using System.Collections.Generic;
using System.Linq;

namespace Generators.Messages;

/// <summary>
/// Writes the inside of a record: its fields, and how it is packed, unpacked, cleared and shown. A record is an array of its
/// fields. Where the data ends between two values, the fields that are left keep theirs.
/// </summary>
internal sealed class RecordSource
{
    /// <summary>
    /// A string in code and on the wire whose value ToString does not show.
    /// </summary>
    private const string Secret = "secret";

    /// <summary>
    /// The reader's call for each plain type. The table also decides how values are packed: a type
    /// that is neither here nor a record is taken for an enumeration and travels as an int.
    /// </summary>
    private static readonly Dictionary<string, string> Readers = new()
    {
        ["int"] = "ReadInt32()",
        ["short"] = "ReadInt16()",
        ["sbyte"] = "ReadSByte()",
        ["long"] = "ReadInt64()",
        ["uint"] = "ReadUInt32()",
        ["bool"] = "ReadBoolean()",
        ["float"] = "ReadSingle()",
        ["string"] = "ReadString()",
        [Secret] = "ReadString()",
        ["bytes"] = "ReadByteArray()",
    };

    private readonly SourceText text;
    private readonly Schema schema;
    private readonly Record record;

    public RecordSource(SourceText text, Schema schema, Record record)
    {
        this.text = text;
        this.schema = schema;
        this.record = record;
    }

    /// <summary>
    /// The access goes before the two packing methods only: "public override" under a pooled base,
    /// "public" in a plain record.
    /// </summary>
    public void Write(string access)
    {
        foreach (var field in record.Fields)
            text.Line($"public {ClassOf(field)} {field.Name}{Start(field)};");
        using (text.Block("public void Clear()"))
        {
            // Lists and records are emptied in place and stay the same objects. Strings become
            // empty and not null, while bytes, like numbers, go back to their default.
            foreach (var field in record.Fields)
                text.Line(IsObject(field) ? $"{field.Name}.Clear();" : $"{field.Name} = {(IsText(field.Type) ? "\"\"" : "default")};");
        }
        using (text.Block($"{access} void PackToMessage(ref MessagePackWriter packer)"))
        {
            text.Line($"packer.WriteArrayHeader({record.Fields.Count});");
            foreach (var field in record.Fields)
                WritePacking(field);
        }
        using (text.Block($"{access} void UnpackFromMessage(ref MessagePackReader unpacker, bool isNew = false)"))
        {
            // The head is read before the fields because packing starts with an array header.
            text.Line("if (unpacker.End)").Line("    return;").Line("unpacker.ReadHead();");
            foreach (var field in record.Fields)
                WriteUnpacking(field);
        }
        text.Line($"public override string ToString() => $\"{record.Name}: {string.Concat(record.Fields.Select(Show))}\";");
    }

    private void WritePacking(Field field)
    {
        if (!field.IsArray)
        {
            text.Line(Packing(field.Type, field.Name));
            return;
        }
        // A list is an array within the record's array: its count, then its items. An empty list
        // still writes a count of 0, which keeps the later fields in their places.
        text.Line($"packer.WriteArrayHeader({field.Name}.Count);");
        text.Line($"foreach (var item in {field.Name})").Line("    " + Packing(field.Type, "item"));
    }

    /// <summary>
    /// Records come first, as they pack themselves. Signed numbers go through WriteSigned, the
    /// remaining types of Readers through Write, and enumerations are cast to int, which Unpacking
    /// reverses.
    /// </summary>
    private string Packing(string type, string value) => type switch
    {
        _ when schema.RecordClass(type) is not null => $"{value}.PackToMessage(ref packer);",
        "int" or "short" or "sbyte" or "long" => $"packer.WriteSigned({value});",
        _ when Readers.ContainsKey(type) => $"packer.Write({value});",
        _ => $"packer.WriteSigned((int){value});",
    };

    private void WriteUnpacking(Field field)
    {
        if (field.IsArray)
        {
            // Each item of a list of records is read into a new object. ReadList gives the number
            // of items to read and takes the list by reference.
            var item = schema.RecordClass(field.Type) is { } name ? $"unpacker.ReadRecord(new {name}())" : Unpacking(field.Type);
            text.Line($"for (int left = unpacker.ReadList(ref {field.Name}, isNew); left > 0; left--)")
                .Line($"    {field.Name}.Add({item});");
        }
        else if (IsObject(field))
        {
            // No check for the end is written here, since the unpacking that this class writes for
            // a record begins with one.
            text.Line($"{field.Name}.UnpackFromMessage(ref unpacker, isNew);");
        }
        else
        {
            // Guards each value by itself, so a shorter array from the other side still fills the
            // fields it has.
            text.Line("if (!unpacker.End)").Line($"    {field.Name} = {Unpacking(field.Type)};");
        }
    }

    private static string Unpacking(string type) =>
        Readers.TryGetValue(type, out var reader) ? "unpacker." + reader : $"({type})unpacker.ReadInt32()";

    /// <summary>NAME={value},  with braces around records.</summary>
    private string Show(Field field)
    {
        if (field.Type == Secret)
            return field.Name + "=***,";
        return schema.RecordClass(field.Type) is null ? $"{field.Name}={{{field.Name}}}," : $"{field.Name}={{{{ {{{field.Name}}} }}}},";
    }

    /// <summary>
    /// Turns a schema type into C#: secret becomes string, bytes becomes byte[], a record gets its
    /// full name, and an array of any of them becomes a List.
    /// </summary>
    private string ClassOf(Field field)
    {
        var type = field.Type switch
        {
            Secret => "string",
            "bytes" => "byte[]",
            _ => schema.RecordClass(field.Type) ?? field.Type,
        };
        return field.IsArray ? $"List<{type}>" : type;
    }

    /// <summary>
    /// Lists and records are created with their owner because Clear and the unpacking call methods
    /// on them without a null check. A bytes field starts as null.
    /// </summary>
    private string Start(Field field) => IsObject(field) ? " = new()" : IsText(field.Type) ? " = \"\"" : "";

    /// <summary>
    /// A list counts as an object whatever its items are, since it too is cleared by its own Clear.
    /// </summary>
    private bool IsObject(Field field) => field.IsArray || schema.RecordClass(field.Type) is not null;

    private static bool IsText(string type) => type is "string" or Secret;
}
