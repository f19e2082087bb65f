using System.Collections.Generic;
using System.Linq;

namespace Generators.Wire;

/// <summary>Writes records with their JSON readers and writers.</summary>
internal static class RecordsSource
{
    public static string Records(Schema schema, string space, IEnumerable<RecordType> records)
    {
        var text = new SourceText();
        text.Line("using System.Text.Json;").Line("using Paperlight;").Line("using cache;").Line("using proto;").Line();
        text.Line($"namespace {space};").Line();
        foreach (var record in records)
            Write(text, schema, record);
        foreach (var type in schema.Interfaces.Where(type => type.Namespace == space))
            WriteInterface(text, schema, type);
        return text.ToString();
    }

    /// <summary>Its properties are the fields themselves, to be read and changed.</summary>
    private static void WriteInterface(SourceText text, Schema schema, Interface type)
    {
        var fields = schema.FieldsOf(type);
        text.Line($"/// <summary>What {string.Join(" and ", type.Records)} have in common.</summary>");
        using (text.Block($"public interface {type.Name}"))
        {
            foreach (var field in fields)
                text.Line($"ref {TypeOf(field)} {field.Name} {{ get; }}");
            foreach (var (first, stem, _) in Numbered(fields))
                text.Line($"ref {first.Type} {stem}(int place);");
        }
    }

    private static void Write(SourceText text, Schema schema, RecordType record)
    {
        var fields = record.Fields;
        var interfaces = schema.Interfaces.Where(type => type.Records.Contains(record.Name)).ToList();
        using (text.Block($"public class {record.Name} : {string.Join(", ", interfaces.Select(type => type.Name).Prepend("IRecord"))}"))
        {
            foreach (var field in fields)
                text.Line($"public {TypeOf(field)} {field.Name}{(IsNested(schema, field) ? " = new()" : "")};");
            foreach (var type in interfaces)
            {
                foreach (var field in schema.FieldsOf(type))
                    text.Line($"ref {TypeOf(field)} {type.Name}.{field.Name} => ref {field.Name};");
            }
            WriteNumbered(text, fields);
            text.Line($"private static readonly FieldNames wireNames = new(\"{string.Join(" ", fields.Select(field => field.Name))}\");");
            text.Line("FieldNames IRecord.Names => wireNames;");
            using (text.Block("void IRecord.Read(int field, ref Utf8JsonReader json)"))
            {
                if (fields.Count > 0)
                    WriteReader(text, schema, fields);
            }
            using (text.Block("void IRecord.Write(Utf8JsonWriter json)"))
            {
                for (var number = 0; number < fields.Count; number++)
                    text.Line($"json.{Writing(schema, fields[number], $"wireNames[{number}]")};");
            }
        }
    }

    private static string TypeOf(Field field) => field.Type + (field.IsArray ? "[]" : "");

    private static void WriteNumbered(SourceText text, List<Field> fields)
    {
        foreach (var (first, stem, count) in Numbered(fields))
        {
            text.Line("/// <summary>The field whose number is one higher.</summary>");
            using (text.Block($"public ref {first.Type} {stem}(int place)"))
            using (text.Block("switch (place)"))
            {
                for (var number = 1; number <= count; number++)
                    text.Line($"case {number - 1}: return ref {stem}{number};");
                text.Line("default: throw new System.ArgumentOutOfRangeException(nameof(place));");
            }
        }
    }

    /// <summary>Fields that only differ in their number, from 1 on, are also reached by their place among them.</summary>
    private static IEnumerable<(Field First, string Stem, int Count)> Numbered(List<Field> fields)
    {
        var names = new HashSet<string>(fields.Select(field => field.Name));
        foreach (var first in fields.Where(field => field.Name.EndsWith("1", System.StringComparison.Ordinal)))
        {
            var stem = first.Name.Substring(0, first.Name.Length - 1);
            var count = Enumerable.Range(1, fields.Count).TakeWhile(number => fields.Contains(new Field(first.Type, stem + number)))
                .Count();
            if (count >= 2 && !names.Contains(stem))
                yield return (first, stem, count);
        }
    }

    private static void WriteReader(SourceText text, Schema schema, List<Field> fields)
    {
        using (text.Block("switch (field)"))
        {
            for (var number = 0; number < fields.Count; number++)
                text.Line($"case {number}: {Reading(schema, fields[number])}; break;");
        }
    }

    private static bool IsNested(Schema schema, Field field) => !field.IsArray && schema.IsRecord(field.Type);

    private static string Reading(Schema schema, Field field)
    {
        if (IsNested(schema, field))
            return $"json.Fill({field.Name})";
        var kind = (schema.IsRecord(field.Type), schema.IsEnum(field.Type), field.IsArray);
        return field.Name + " = " + kind switch
        {
            (true, _, _) => $"json.GetRecords<{field.Type}>()",
            (_, true, true) => $"json.GetEnums<{field.Type}>()",
            (_, true, false) => $"({field.Type})json.GetInt32()",
            (_, _, true) when field.Type == "string" => "json.GetStrings()",
            (_, _, true) => $"json.GetNumbers<{field.Type}>()",
            _ => $"json.{Getters[field.Type]}()",
        };
    }

    private static string Writing(Schema schema, Field field, string name)
    {
        var kind = (schema.IsRecord(field.Type), schema.IsEnum(field.Type), field.IsArray);
        return kind switch
        {
            (true, _, true) => $"WriteRecords({name}, {field.Name})",
            (true, _, false) => $"WriteRecord({name}, {field.Name})",
            (_, true, true) => $"WriteEnums({name}, {field.Name})",
            (_, true, false) => $"WriteNumber({name}, (int){field.Name})",
            (_, _, true) when field.Type == "string" => $"WriteStrings({name}, {field.Name})",
            (_, _, true) => $"WriteNumbers<{field.Type}>({name}, {field.Name})",
            (_, _, false) when field.Type == "string" => $"WriteString({name}, {field.Name} ?? \"\")",
            _ => $"WriteNumber({name}, {field.Name})",
        };
    }

    private static readonly Dictionary<string, string> Getters = new()
    {
        ["int"] = "GetInt32",
        ["uint"] = "GetUInt32",
        ["long"] = "GetInt64",
        ["ulong"] = "GetUInt64",
        ["ushort"] = "GetUInt16",
        ["byte"] = "GetByte",
        ["sbyte"] = "GetSByte",
        ["string"] = "GetString",
    };
}
