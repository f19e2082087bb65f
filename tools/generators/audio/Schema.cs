/*
 * Holds what the audio schema declares and reads it from words. Parse goes by the first word of
 * each declaration: enumerations read themselves, while the groups "static", "running" and "of"
 * with a class share ReadEntryPoints. Each entry is a result, a name and arguments up to a
 * semicolon. Member is worked out from these when the source is written.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Generators.Audio;

public sealed class Argument
{
    /// <summary>out, ref, in or nothing.</summary>
    public string Way = "";

    public string Type = "";
    public string Name = "";
    public string Default = "";
}

public sealed class EntryPoint
{
    /// <summary>What is asked: "static", "running" or the class of the object that is named first.</summary>
    public string Owner = "";

    /// <summary>
    /// Either "read" or "write" for access to a property, "result" for a code, "void", or the type
    /// of a returned value.
    /// </summary>
    public string Result = "";
    public string Name = "";
    public List<Argument> Arguments = new();

    public bool IsOfObject => Owner is not ("static" or "running");

    /// <summary>The member of the owner's class that does the work.</summary>
    public string Member
    {
        get
        {
            // With the owner Source and the result "read", dwalSourceGetVolume loses "dwal", then
            // "Source", then "Get", and gives Volume.
            var name = Name.Substring("dwal".Length);
            if (IsOfObject && name.StartsWith(Owner, StringComparison.Ordinal))
                name = name.Substring(Owner.Length);
            // Only properties lose their verb. An entry that takes arguments and returns a value
            // is a method and keeps its Get.
            var isProperty = Result is "read" or "write" || (Arguments.Count == 0 && Result is not ("result" or "void"));
            var verb = isProperty ? new[] { "Get", "Set", "Calc" }.FirstOrDefault(name.StartsWith) : null;
            return verb is null ? name : name.Substring(verb.Length);
        }
    }
}

/// <summary>What dwal.schema declares. Its head explains the notation.</summary>
public sealed class Schema
{
    public readonly List<Enumeration> Enumerations = new();
    public readonly List<EntryPoint> EntryPoints = new();

    public static Schema Parse(string text)
    {
        var schema = new Schema();
        var words = new SchemaWords(text);
        while (!words.IsEnd)
        {
            switch (words.Next())
            {
                case "enum": schema.Enumerations.Add(Enumeration.Read(words)); break;
                case "of": schema.ReadEntryPoints(words, words.Next()); break;
                case var owner and ("static" or "running"): schema.ReadEntryPoints(words, owner); break;
                case var word: throw new FormatException($"{word} begins no declaration");
            }
        }
        return schema;
    }

    private void ReadEntryPoints(SchemaWords words, string owner)
    {
        words.Expect("{");
        while (!words.Take("}"))
        {
            var entry = new EntryPoint { Owner = owner, Result = words.Next(), Name = words.Next() };
            // Commas may be left out, since Take passes over one only if it is there. If the text
            // ends before the semicolon, ReadArgument throws through Next.
            while (!words.Take(";"))
            {
                entry.Arguments.Add(ReadArgument(words));
                words.Take(",");
            }
            EntryPoints.Add(entry);
        }
    }

    private static Argument ReadArgument(SchemaWords words)
    {
        var argument = new Argument { Type = words.Next() };
        // The space at the end lets writers set Way directly before a type or a name; comparisons
        // have to include it, as in "out ".
        if (argument.Type is "out" or "ref" or "in")
            (argument.Way, argument.Type) = (argument.Type + " ", words.Next());
        argument.Name = words.Next();
        // The default is a single word. "=" is a mark, so it needs no spaces around it.
        if (words.Take("="))
            argument.Default = words.Next();
        return argument;
    }
}
