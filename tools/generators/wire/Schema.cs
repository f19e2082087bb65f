using System;
using System.Collections.Generic;
using System.Linq;

namespace Generators.Wire;

public sealed class RecordType
{
    public string Namespace = "";
    public string Name = "";
    public List<Field> Fields = new();
}

/// <summary>What some records have in common.</summary>
public sealed class Interface
{
    public string Namespace = "";
    public string Name = "";
    public readonly List<string> Records = new();
}

public sealed class Server
{
    public string Name = "";
    public readonly List<Call> Calls = new();
}

public sealed class Call
{
    public int Number;
    public string Name = "";
    public bool IsFrame;
}

/// <summary>A table of the player's data. Without keys it holds one record.</summary>
public sealed class Table
{
    public string Name = "";
    public string Row = "";
    public List<string> Keys = new();

    /// <summary>user_battle_bstg gives UserBattleBstg.</summary>
    public string Title => string.Concat(Name.Split('_').Select(word => char.ToUpperInvariant(word[0]) + word.Substring(1)));

    public string Delete => Title + "Delete";
}

/// <summary>What a schema file declares. Its head explains the notation.</summary>
public sealed class Schema
{
    public readonly List<Enumeration> Enums = new();
    public readonly List<RecordType> Records = new();
    public readonly List<Interface> Interfaces = new();
    public readonly List<Server> Servers = new();
    public readonly List<Table> Tables = new();

    private readonly Dictionary<string, RecordType> recordsByName = new();
    private readonly HashSet<string> enumNames = new();

    public bool IsEnum(string type) => enumNames.Contains(type);

    public bool IsRecord(string type) => recordsByName.ContainsKey(type);

    public RecordType Record(string name) =>
        recordsByName.TryGetValue(name, out var record) ? record : throw new FormatException($"no record is called {name}");

    /// <summary>The fields that all of its records have.</summary>
    public List<Field> FieldsOf(Interface type) =>
        type.Records.Select(name => Record(name).Fields.AsEnumerable()).Aggregate((all, fields) => all.Intersect(fields)).ToList();

    public string KeyType(Table table, string key) => Record(table.Row).Fields.First(field => field.Name == key).Type;

    public static Schema Parse(string text)
    {
        var schema = new Schema();
        new Parser(schema, text).Run();
        foreach (var table in schema.Tables)
            schema.AddDifference(table);
        schema.CheckTypes();
        return schema;
    }

    private void Add(RecordType record)
    {
        Records.Add(record);
        recordsByName.Add(record.Name, record);
    }

    private void AddDifference(Table table)
    {
        var row = Record(table.Row);
        var difference = new RecordType { Namespace = row.Namespace, Name = "Diff" + table.Title };
        difference.Fields.Add(new Field(table.Row + "[]", "modify"));
        if (table.Keys.Count == 1)
            difference.Fields.Add(new Field(KeyType(table, table.Keys[0]) + "[]", "del"));
        if (table.Keys.Count > 1)
        {
            difference.Fields.Add(new Field(table.Delete + "[]", "del"));
            var keys = table.Keys.Select(key => new Field(KeyType(table, key), key)).ToList();
            Add(new RecordType { Namespace = row.Namespace, Name = table.Delete, Fields = keys });
        }
        Add(difference);
    }

    private void CheckTypes()
    {
        foreach (var record in Records)
        {
            foreach (var field in record.Fields)
            {
                if (!Scalars.Contains(field.Type) && !IsEnum(field.Type) && !IsRecord(field.Type))
                    throw new FormatException($"{record.Name}.{field.Name} has the unknown type {field.Type}");
            }
        }
    }

    private static readonly HashSet<string> Scalars = new() { "int", "uint", "long", "ulong", "ushort", "byte", "sbyte", "string" };

    private sealed class Parser
    {
        private readonly Schema schema;
        private readonly SchemaWords words;
        private string currentNamespace = "";

        public Parser(Schema schema, string text)
        {
            this.schema = schema;
            words = new SchemaWords(text);
        }

        public void Run()
        {
            while (!words.IsEnd)
            {
                switch (words.Next())
                {
                    case "namespace": currentNamespace = words.Next(); break;
                    case "enum": ReadEnum(); break;
                    case "record": ReadRecord(words.Next()); break;
                    case "interface": ReadInterface(); break;
                    case "server": schema.Servers.Add(new Server { Name = words.Next() }); break;
                    case "call": ReadCall(isFrame: false); break;
                    case "frame": ReadCall(isFrame: true); break;
                    case "table": ReadTable(); break;
                    case var word: throw new FormatException($"{word} begins no declaration");
                }
            }
        }

        private void ReadEnum()
        {
            var type = Enumeration.Read(words);
            schema.Enums.Add(type);
            schema.enumNames.Add(type.Name);
        }

        private void ReadRecord(string name, bool hasFields = true)
        {
            var record = new RecordType { Namespace = currentNamespace, Name = name };
            if (hasFields)
                record.Fields = Field.ReadAll(words);
            schema.Add(record);
        }

        private void ReadInterface()
        {
            var type = new Interface { Namespace = currentNamespace, Name = words.Next() };
            words.Expect("{");
            while (!words.Take("}"))
                type.Records.Add(words.Next());
            schema.Interfaces.Add(type);
        }

        private void ReadCall(bool isFrame)
        {
            var call = new Call { Number = int.Parse(words.Next()), Name = words.Next(), IsFrame = isFrame };
            ReadRecord(call.Name + "SendData", words.Take("send"));
            ReadRecord(call.Name + "ReceiveData", words.Take("receive"));
            schema.Servers.Last().Calls.Add(call);
        }

        private void ReadTable()
        {
            var table = new Table { Name = words.Next() };
            words.Expect("of");
            table.Row = words.Next();
            if (words.Take("by"))
            {
                while (!words.IsEnd && !words.IsNext("table") && !words.IsNext("record"))
                    table.Keys.Add(words.Next());
            }
            schema.Tables.Add(table);
        }
    }
}
