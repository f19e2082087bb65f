/*
 * Turns the attributes and child elements of a component, record or data asset into the field
 * values of a ValueNode. SetFields and the two SetField methods match names to fields; ReadText
 * and ReadElement then convert what is written by the kind of the field's type, recursing for
 * lists and records. References come out as Wire objects, which also go into the compiler's shared
 * list and get their targets later in ConnectWires. Faults go to Report and reading carries on, so
 * one run can gather many.
 */
using System;
using System.Collections.Generic;
using System.Xml.Linq;

namespace Engine;

/// <summary>Fields and the values written for them.</summary>
public sealed partial class TemplateCompiler
{
    /// <summary>Finds a field by its exact name, or "font-size" for <c>FontSize</c>.</summary>
    private static AuthoredField? FindField(Type type, string name)
    {
        var known = AuthoredClass.Of(type);
        return known.Find(name) ?? known.Find(ToPascalCase(name));
    }

    /// <summary>
    /// A dash is dropped and raises the letter after it. Other letters stay as they are, so
    /// "fontSize" becomes "FontSize" too.
    /// </summary>
    private static string ToPascalCase(string name)
    {
        var letters = new List<char>(name.Length);
        bool starts = true;
        foreach (char letter in name)
        {
            if (letter != '-')
                letters.Add(starts ? char.ToUpperInvariant(letter) : letter);
            starts = letter == '-';
        }

        return new string(letters.ToArray());
    }

    /// <summary>
    /// Fields are compared after the lookup, so "font-size" and "FontSize" count as the same one. A
    /// second value is reported without being read, so it leaves no wire behind.
    /// </summary>
    private void SetField(ValueNode target, string name, SourceText text, ObjectNode? owner)
    {
        string label = $"{target.Type.Name}.{name}";
        if (FindField(target.Type, name) is not { } field)
            Report(text, label, "there is no such field");
        else if (target.Fields.Exists(set => set.Field == field))
            Report(text, label, "is set twice");
        else
            target.Fields.Add((field, ReadText(field.Type, text, label, owner)));
    }

    private void SetField(ValueNode target, XElement element, SourceScope scope, ObjectNode? owner)
    {
        string label = $"{target.Type.Name}.{element.Name.LocalName}";
        if (FindField(target.Type, element.Name.LocalName) is not { } field)
        {
            Report(scope.File, LineOf(element), label, "there is no such field");
            return;
        }

        int index = target.Fields.FindIndex(set => set.Field == field);
        // Each repeated element adds one item to a list. SetFields reads attributes first, so
        // elements also continue a list that an attribute has begun. Fields of other kinds take a
        // single value.
        if (field.Kind is AuthoredKind.List or AuthoredKind.Array)
        {
            if (index < 0)
            {
                index = target.Fields.Count;
                target.Fields.Add((field, new List<object?>()));
            }

            var list = (List<object?>)target.Fields[index].Value!;
            list.Add(ReadElement(AuthoredKinds.ElementOf(field.Type)!, element, scope, label, owner));
        }
        else if (index >= 0)
        {
            Report(scope.File, LineOf(element), label, "is set twice");
        }
        else
        {
            target.Fields.Add((field, ReadElement(field.Type, element, scope, label, owner)));
        }
    }

    private object? ReadText(Type type, SourceText text, string label, ObjectNode? owner)
    {
        switch (AuthoredKinds.Of(type))
        {
            case AuthoredKind.Reference when text.Text.Length == 0:
                return null;
            case AuthoredKind.Reference:
                // The same Wire is put in the list and returned as the value, so the target that
                // ConnectWires finds is there when the field is written.
                var wire = new Wire { Path = text, Type = type, Field = label, Owner = owner };
                wires.Add(wire);
                return wire;
            case AuthoredKind.List or AuthoredKind.Array:
                var list = new List<object?>();
                var element = AuthoredKinds.ElementOf(type)!;
                // An empty text keeps its place among others. It stands for none, as where a sound could be.
                bool hasGaps = element == typeof(string) && text.Text.Length > 0;
                // For strings, "a;;b" gives three items with an empty one in the middle; for
                // numbers, "1;;2" gives two. A wholly empty text gives an empty list for both.
                var without = hasGaps ? StringSplitOptions.None : StringSplitOptions.RemoveEmptyEntries;
                foreach (var part in text.Text.Split(';', StringSplitOptions.TrimEntries | without))
                    list.Add(ReadText(element, text with { Text = part }, label, owner));
                return list;
            case AuthoredKind.Plain:
                try
                {
                    return ValueText.Read(type, text.Text);
                }
                catch (FormatException error)
                {
                    Report(text, label, error.Message);
                    // The null only lets reading go on, since the reported fault keeps Compile
                    // from returning a result.
                    return null;
                }

            default:
                Report(text, label, $"a {type.Name} is written as an element of its own");
                return null;
        }
    }

    private object? ReadElement(Type type, XElement element, SourceScope scope, string label, ObjectNode? owner)
    {
        var kind = AuthoredKinds.Of(type);
        // A plain type can be written as one text or field by field; attributes or child elements
        // decide for the latter.
        if (kind == AuthoredKind.Record || (kind == AuthoredKind.Plain && (element.HasAttributes || element.HasElements)))
            return ReadRecord(type, element, scope, owner, true);
        if (element.HasAttributes || element.HasElements)
            Report(scope.File, LineOf(element), label, "only a text can stand here");
        // When an optional argument is missing, the field is still set, to null, or the list gets
        // a null item. An attribute in the same case is left out altogether.
        return Substitute(element.Value.Trim(), LineOf(element), scope, label) is { } text ? ReadText(type, text, label, owner) : null;
    }

    /// <summary>Reads the fields of a record. Where subclasses are possible, "class" names the one that is meant.</summary>
    private ValueNode ReadRecord(Type type, XElement element, SourceScope scope, ObjectNode? owner, bool mayNameClass)
    {
        var meant = type;
        if (mayNameClass && element.Attribute("class") is { } className)
            meant = TypeRegistry.Find(className.Value, type) ?? type;
        // An unknown class has fallen back to the declared type above, so its name differs from
        // the written one and is caught here. An abstract type without a "class" is caught as
        // well.
        if (meant.IsAbstract || (mayNameClass && element.Attribute("class") is { } named && meant.Name != named.Value))
            Report(scope.File, LineOf(element), element.Name.LocalName, $"\"class\" has to name a kind of {type.Name}");

        var record = new ValueNode(meant, new());
        SetFields(record, element, scope, owner, mayNameClass);
        return record;
    }

    /// <summary>
    /// The root of a data asset passes false for mayNameClass, so there "class" is looked up like
    /// any other field.
    /// </summary>
    private void SetFields(ValueNode record, XElement element, SourceScope scope, ObjectNode? owner, bool mayNameClass)
    {
        foreach (var attribute in element.Attributes())
        {
            string name = attribute.Name.LocalName;
            if ((mayNameClass && name == "class") || Substitute(attribute.Value, LineOf(attribute), scope, name) is not { } text)
                continue;
            SetField(record, name, text, owner);
        }

        foreach (var child in element.Elements())
            SetField(record, child, scope, owner);
    }
}
