/*
 * Reads an enumeration from the words of a schema and writes a list of them as C# source. The two
 * halves meet only in Name and Members, where every member already has its final number.
 */
using System.Collections.Generic;

namespace Generators;

/// <summary>An enumeration of a schema file. A member without a number is one more than the one before it.</summary>
public sealed class Enumeration
{
    public string Name = "";
    public readonly List<(string Name, int Number)> Members = new();

    public static Enumeration Read(SchemaWords words)
    {
        // The next word must be the name, so the caller has already taken whatever stands before
        // it.
        var type = new Enumeration { Name = words.Next() };
        var number = 0;
        words.Expect("{");
        while (!words.Take("}"))
        {
            var name = words.Next();
            if (words.Take("="))
                number = int.Parse(words.Next());
            // The number is raised after use: A, B = 5, C gives 0, 5 and 6.
            type.Members.Add((name, number++));
            // The comma is optional, also after the last member.
            words.Take(",");
        }
        return type;
    }

    public static string Write(IEnumerable<Enumeration> types, string space = "Paperlight")
    {
        var text = new SourceText();
        text.Line($"namespace {space};").Line();
        foreach (var type in types)
        {
            using (text.Block($"public enum {type.Name}"))
            {
                // Writes each number out, so the result doesn't rely on C# counting the same way.
                foreach (var (name, number) in type.Members)
                    text.Line($"{name} = {number},");
            }
        }
        return text.ToString();
    }
}
