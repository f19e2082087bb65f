/*
 * Holds what the message schema declares and reads it in one pass. Records, headers and messages
 * belong to the family declared last, so a family has to come before them. A "line" declaration
 * sets the line and attribute for the messages after it. The names of records are collected on the
 * way, for the writers to tell records from other types once Parse has returned.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Generators.Messages;

public sealed class Record
{
    public string Name = "";

    /// <summary>The class that does its work, where that is written by hand.</summary>
    public string? Base;

    /// <summary>
    /// Stays empty for a record with a base and for a message without a body.
    /// </summary>
    public List<Field> Fields = new();
}

/// <summary>A record that travels on its own.</summary>
public sealed class Message
{
    public uint Number;
    public string Kind = "";
    public string Line = "";
    public string Attribute = "";
    public Record Record = new();

    /// <summary>The class with its family, as other classes name it.</summary>
    public string FullName = "";
}

public sealed class Family
{
    public string Name = "";
    /// <summary>
    /// Makes the family's look-ups cover the messages of all families.
    /// </summary>
    public bool IsCatalogue;
    public readonly List<Record> Records = new();
    public readonly List<Message> Messages = new();

    /// <summary>What stands before each message; only one family has it.</summary>
    public Record? Header;
}

/// <summary>What messages.schema declares. Its head explains the notation.</summary>
public sealed class Schema
{
    public readonly List<Enumeration> Enumerations = new();
    public readonly List<Family> Families = new();

    /// <summary>
    /// Holds declared records only. Headers and messages are not entered, so their names do not
    /// count as records when used as a field's type.
    /// </summary>
    private readonly Dictionary<string, string> recordNames = new();

    public IEnumerable<Message> AllMessages => Families.SelectMany(family => family.Messages);

    /// <summary>The class of a record as every family can name it; null for other types.</summary>
    public string? RecordClass(string type) => recordNames.TryGetValue(type, out var name) ? name : null;

    public static Schema Parse(string text)
    {
        var schema = new Schema();
        var words = new SchemaWords(text);
        // Both stay in force until the next "line", even across a new family.
        var (line, attribute) = ("", "");
        while (!words.IsEnd)
        {
            switch (words.Next())
            {
                case "enum": schema.Enumerations.Add(Enumeration.Read(words)); break;
                case "family": schema.Families.Add(new Family { Name = words.Next() }); break;
                case "catalogue": schema.Families.Add(new Family { Name = words.Next(), IsCatalogue = true }); break;
                case "header": schema.Families.Last().Header = new Record { Name = words.Next(), Fields = Field.ReadAll(words) }; break;
                case "record": schema.ReadRecord(words); break;
                case "line": (line, attribute) = (words.Next(), words.Next()); break;
                // Any other word is taken for the kind of a message. A misspelt keyword therefore
                // ends up in ReadMessage, which refuses it unless a number follows.
                case var kind: schema.ReadMessage(words, kind, line, attribute); break;
            }
        }
        // Runs last because it compares the messages of all families.
        schema.CheckNumbers();
        return schema;
    }

    private void ReadRecord(SchemaWords words)
    {
        var record = new Record { Name = words.Next() };
        // "record A is B" ends after B, with neither braces nor a semicolon.
        if (words.Take("is"))
            record.Base = words.Next();
        else
            record.Fields = Field.ReadAll(words);
        var family = Families.Last();
        family.Records.Add(record);
        // Names must be unique across families, because a field names its record without the
        // family.
        if (recordNames.ContainsKey(record.Name))
            throw new FormatException($"two records are called {record.Name}");
        recordNames.Add(record.Name, $"{family.Name}.{record.Name}");
    }

    private void ReadMessage(SchemaWords words, string kind, string line, string attribute)
    {
        // A message reads as kind, number, name and perhaps a body: "Notify 12 Joined { int id; }"
        // has the number 12.
        if (!uint.TryParse(words.Next(), out var number))
            throw new FormatException($"{kind} begins no declaration");
        var record = new Record { Name = words.Next() };
        // The brace is only looked at, since Field.ReadAll expects to take it itself. Without one
        // the message has no fields.
        if (words.IsNext("{"))
            record.Fields = Field.ReadAll(words);
        var family = Families.Last();
        family.Messages.Add(new Message
        {
            Number = number,
            Kind = kind,
            Line = line,
            Attribute = attribute,
            Record = record,
            FullName = $"{family.Name}.{record.Name}",
        });
    }

    private void CheckNumbers()
    {
        // Numbers must differ across families and not just within one, as a catalogue puts them
        // all into one switch.
        var twice = AllMessages.GroupBy(message => message.Number).FirstOrDefault(group => group.Count() > 1);
        if (twice is not null)
            throw new FormatException($"two messages have the number {twice.Key}");
    }
}
