/*
 * Writes the class API with one static method for each entry point of the schema. The second Write
 * puts together the head, the call, the owner's lookup and the failure, then picks a body by the
 * entry's result and owner. Static entries go straight to Library; the others first look for an
 * object and answer with a failure code, a default value or nothing when there is none.
 * EntryPoint.Member supplies the name that is called.
 */
using System.Collections.Generic;
using System.Linq;

namespace Generators.Audio;

/// <summary>Writes the entry points. Each finds whom it asks, and answers with a failure when there is nobody.</summary>
internal static class EntryPointsSource
{
    /// <summary>
    /// Schema types that differ from their C# names. Others, such as int, pass through TypeOf
    /// unchanged. The last three are results, and each returns a code as an int.
    /// </summary>
    private static readonly Dictionary<string, string> types = new()
    {
        ["handle"] = "ulong",
        ["id"] = "ulong",
        ["image"] = "ReadOnlyMemory<byte>",
        ["text"] = "string?",
        ["floats"] = "Span<float>",
        ["bytes"] = "Span<byte>",
        ["result"] = "int",
        ["read"] = "int",
        ["write"] = "int",
    };

    public static string Write(Schema schema)
    {
        var text = new SourceText();
        text.Line("#nullable enable").Line("using System;").Line("using System.Text;").Line().Line("namespace DWAL;").Line();
        using (text.Block("public static partial class API"))
        {
            foreach (var entry in schema.EntryPoints)
                Write(text, entry);
        }
        return text.ToString();
    }

    private static void Write(SourceText text, EntryPoint entry)
    {
        // A read entry hands its value out, so its arguments are declared as out whatever the
        // schema says.
        var parameters = entry.Arguments.Select(argument => Declare(argument, entry.Result == "read"));
        if (entry.IsOfObject)
            parameters = parameters.Prepend("ulong h");
        var head = $"public static {TypeOf(entry.Result)} {entry.Name}({string.Join(", ", parameters)})";
        var call = $"{entry.Member}({string.Join(", ", entry.Arguments.Select(argument => argument.Way + argument.Name))})";
        // Without arguments a value is read as a property, so the brackets go; a "result" or
        // "void" member remains a method call. EntryPoint.Member strips the verb by the same rule,
        // and the two have to change together.
        var member = call.EndsWith("()") && entry.Result is not ("result" or "void") ? entry.Member : call;
        // The h in this text is the parameter put before the others above.
        var owner = entry.IsOfObject ? $"Library.Find<{entry.Owner}>(h)" : "Library.Current";
        var failure = entry.IsOfObject ? "Result.NoObject" : "Result.NotActive";
        // Order matters: a static owner is tested before the general case of the same result, as
        // Library itself is never looked up and needs no null check.
        switch (entry.Result)
        {
            case "read" or "write":
                WriteAccess(text, head, entry, owner, failure);
                break;
            case "result" when entry.Owner == "static":
                text.Line($"{head} => (int)Library.{member};");
                break;
            case "result":
                WriteCall(text, head, entry, $"return (int)({owner} is {{ }} it ? it.{member} : {failure});");
                break;
            case var _ when entry.Owner == "static":
                text.Line($"{head} => Library.{member};");
                break;
            case "void":
                text.Line($"{head} => {owner}?.{member};");
                break;
            default:
                text.Line($"{head} => {owner} is {{ }} it ? it.{member} : default;");
                break;
        }
    }

    /// <summary>What is handed out is empty when there is nobody to ask.</summary>
    private static void WriteCall(SourceText text, string head, EntryPoint entry, string body)
    {
        using (text.Block(head))
        {
            // C# wants out parameters set on every path, and the member that would set them is not
            // called when the owner is null.
            foreach (var result in entry.Arguments.Where(argument => argument.Way == "out "))
                text.Line($"{result.Name} = default;");
            text.Line(body);
        }
    }

    private static void WriteAccess(SourceText text, string head, EntryPoint entry, string owner, string failure)
    {
        // An access uses the first argument as the value, so a read or write entry must declare
        // one. A read of Volume into value becomes: value = default, the null check, value =
        // it.Volume, and Result.Done.
        var value = entry.Arguments[0].Name;
        using (text.Block(head))
        {
            if (entry.Result == "read")
                text.Line($"{value} = default;");
            // The variable it can be used after this block because the block returns.
            using (text.Block($"if ({owner} is not {{ }} it)"))
                text.Line($"return (int){failure};");
            text.Line(entry.Result == "read" ? $"{value} = it.{entry.Member};" : $"it.{entry.Member} = {value};");
            text.Line("return (int)Result.Done;");
        }
    }

    private static string Declare(Argument argument, bool isRead)
    {
        // An id has the invalid id as its default even where the schema gives none. Otherwise 0.5
        // for a float becomes 0.5f, and Loop for a type Mode becomes Mode.Loop.
        var value = argument.Type switch
        {
            "id" => "Define.DWAL_INVALID_EXTERNAL_ID",
            _ when argument.Default == "" => "",
            "float" => argument.Default + "f",
            "int" or "bool" => argument.Default,
            _ => argument.Type + "." + argument.Default,
        };
        var way = isRead ? "out " : argument.Way;
        return $"{way}{TypeOf(argument.Type)} {argument.Name}{(value == "" ? "" : " = " + value)}";
    }

    private static string TypeOf(string type) => types.TryGetValue(type, out var known) ? known : type;
}
