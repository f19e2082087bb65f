/*
 * Reads the braced field lists of a schema, where one type stands before one or more names, and
 * each name, once expanded, becomes a Field of its own.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Generators;

/// <summary>A field of a record that crosses a wire.</summary>
public readonly struct Field
{
    public readonly string Name;
    public readonly string Type;
    public readonly bool IsArray;

    public Field(string type, string name)
    {
        // Takes off one pair of brackets: "int[]" gives Type "int" with IsArray set.
        IsArray = type.EndsWith("[]", StringComparison.Ordinal);
        Type = IsArray ? type.Substring(0, type.Length - 2) : type;
        Name = name;
    }

    /// <summary>Reads { TYPE FIELD FIELD; TYPE FIELD; ... }.</summary>
    public static List<Field> ReadAll(SchemaWords words)
    {
        var fields = new List<Field>();
        words.Expect("{");
        while (!words.Take("}"))
        {
            var type = words.Next();
            // The closing brace is only looked at, so the outer loop can still take it and the
            // last semicolon may be left out.
            while (!words.Take(";") && !words.IsNext("}"))
                fields.AddRange(SchemaWords.Expand(words.Next()).Select(name => new Field(type, name)));
        }
        return fields;
    }
}
