/*
 * Reads the XML of a template or data asset into nodes, checks them and hands them to a
 * TemplateWriter. Compile picks the form by the root element. For a tree, ReadObject, ReadPart and
 * ReadUse call each other, and each Use is replaced by the objects of the template it names. Every
 * text passes through Substitute, which fills in the arguments held by the current SourceScope.
 * Wires and faults gather in two lists that belong to the instance, so it can run only one Compile
 * at a time.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>
/// Checks templates and data assets written in XML and packs them. Everything is looked up here: classes, fields,
/// wired objects and assets. All faults of a source come in one <see cref="TemplateException"/>.
/// </summary>
public sealed partial class TemplateCompiler
{
    /// <summary>
    /// Recursion is stopped by depth alone. The outermost source has depth 0, and a Use written at
    /// depth 32 is refused.
    /// </summary>
    private const int DeepestUse = 32;

    /// <summary>
    /// These belong to the object even when it is written as a named component, so they hide
    /// component fields of the same name there. On a Use they replace what the template's root
    /// says.
    /// </summary>
    private static readonly HashSet<string> objectAttributes = new(StringComparer.Ordinal)
    {
        "name", "active", "layer", "rect", "anchor", "at", "size", "pivot", "margin", "scale", "turn",
    };

    private readonly Func<string, TemplateSource?> findTemplate;
    private readonly Func<string, Type, bool> hasAsset;
    private readonly List<string> faults = new();
    private readonly List<Wire> wires = new();

    /// <param name="findTemplate">Gives the template that a <c>Use</c> names, or null.</param>
    /// <param name="hasAsset">Whether there is an asset at a path that can be had as a type.</param>
    public TemplateCompiler(Func<string, TemplateSource?> findTemplate, Func<string, Type, bool> hasAsset)
    {
        this.findTemplate = findTemplate;
        this.hasAsset = hasAsset;
    }

    public PackedTemplate Compile(TemplateSource source)
    {
        // Both lists outlive a call, so leftovers from an earlier source would otherwise fail this
        // one.
        faults.Clear();
        wires.Clear();
        var scope = new SourceScope(source.File, 0, "");
        var writer = new TemplateWriter();
        PackedTemplate? packed = null;
        if (TypeRegistry.Find<DataAsset>(source.Root.Name.LocalName) is { } type)
        {
            var data = ReadRecord(type, source.Root, scope, null, false);
            // Parts set fields on the same record. A list element in a later file adds to the
            // list, while a single value written in two files is reported. Each part has its own
            // scope, so faults name the right file.
            foreach (var part in source.Parts)
                SetFields(data, part.Root, new SourceScope(part.File, 0, ""), null, false);
            ConnectWires();
            if (faults.Count == 0)
                packed = writer.WriteData(data);
        }
        else if (ReadObject(source.Root, scope) is { } tree)
        {
            int count = 0;
            // The order matters: FindRects carries the need for a rectangle upwards, then Settle
            // carries it down and gives out the numbers. ConnectWires needs the final IsRect to
            // tell which transform an object has, and the writer needs the numbers.
            FindRects(tree);
            Settle(tree, ref count);
            ConnectWires();
            if (faults.Count == 0)
                packed = writer.WriteTree(tree, Report);
        }

        // The faults are checked again because WriteTree reports bad places, switches and layers
        // while it writes.
        return packed is null || faults.Count > 0 ? throw new TemplateException(faults.ToArray()) : packed;
    }

    /// <summary>
    /// The numbers are there because TemplateSource.Parse loads with SetLineInfo; without that they
    /// would be 0.
    /// </summary>
    private static int LineOf(XObject node) => ((IXmlLineInfo)node).LineNumber;

    /// <summary>A component with a name is an object that carries it. Records may have names too, but are no components.</summary>
    private static bool IsObject(XElement element) =>
        element.Name.LocalName is "Object" or "Use"
        || (element.Attribute("name") is not null && TypeRegistry.Find<Component>(element.Name.LocalName) is not null);

    /// <summary>
    /// The scope is the one where the text was written, so a bad argument is reported at the Use
    /// that handed it in and not inside the template.
    /// </summary>
    private void Report(SourceText at, string field, string problem) => Report(at.Scope.File, at.Line, field, problem);

    private void Report(string file, int line, string field, string problem) => faults.Add($"{file}({line}): {field}: {problem}");

    private ObjectNode? ReadObject(XElement element, SourceScope scope)
    {
        if (element.Name.LocalName == "Use")
            return ReadUse(element, scope);

        var node = new ObjectNode();
        // The first object read in a scope becomes its root. This comes before the children,
        // because a Slot among them is stored on the root.
        scope.Root ??= node;
        var component = element.Name.LocalName == "Object" ? null : AddComponent(element, node, scope);
        foreach (var attribute in element.Attributes())
        {
            string name = attribute.Name.LocalName;
            if (Substitute(attribute.Value, LineOf(attribute), scope, name) is not { } text)
                continue;
            if (objectAttributes.Contains(name))
                node.Attributes[name] = text;
            else if (component is not null)
                SetField(component, name, text, node);
            else if (element.Name.LocalName == "Object")
                Report(text, element.Name.LocalName, $"an object has no \"{name}\"");
        }

        foreach (var child in element.Elements())
        {
            // A field of the component comes before a component class of the same name, but a
            // child that IsObject accepts is never taken as a field.
            if (component is not null && !IsObject(child) && FindField(component.Type, child.Name.LocalName) is not null)
                SetField(component, child, scope, node);
            else
                ReadPart(child, scope, node, node);
        }

        return node;
    }

    /// <summary>Reads what stands inside an object: a component of it, or an object below it.</summary>
    private void ReadPart(XElement element, SourceScope scope, ObjectNode owner, ObjectNode slot)
    {
        if (element.Name.LocalName == "Slot")
        {
            scope.Root!.Slot = owner;
        }
        else if (IsObject(element))
        {
            if (ReadObject(element, scope) is { } child)
                slot.Add(child);
        }
        else if (AddComponent(element, owner, scope) is { } component)
        {
            foreach (var attribute in element.Attributes())
            {
                string name = attribute.Name.LocalName;
                if (Substitute(attribute.Value, LineOf(attribute), scope, name) is { } text)
                    SetField(component, name, text, owner);
            }

            foreach (var child in element.Elements())
                SetField(component, child, scope, owner);
        }
    }

    private ValueNode? AddComponent(XElement element, ObjectNode node, SourceScope scope)
    {
        string name = element.Name.LocalName;
        if (TypeRegistry.Find<Component>(name) is not { } type)
        {
            Report(scope.File, LineOf(element), name, TypeRegistry.ExplainMissing<Component>(name));
            return null;
        }

        var component = new ValueNode(type, new());
        node.Components.Add(component);
        return component;
    }

    private ObjectNode? ReadUse(XElement element, SourceScope scope)
    {
        int line = LineOf(element);
        // Without the attribute an empty name is looked up.
        string name = element.Attribute("template")?.Value ?? "";
        if (findTemplate(name) is not { } source)
        {
            Report(scope.File, line, "Use", $"there is no template \"{name}\"");
            return null;
        }

        if (scope.Depth >= DeepestUse)
        {
            Report(scope.File, line, "Use", $"template \"{name}\" uses itself");
            return null;
        }

        var inner = new SourceScope(source.File, scope.Depth + 1, $"{scope.File}({line})");
        foreach (var attribute in element.Attributes().Where(static attribute => attribute.Name.LocalName != "template"))
        {
            // The text is filled in from the outer scope first, so a template can hand on its own
            // arguments. SeenFrom is set once: a path handed on unchanged through several uses is
            // still seen from the first one.
            if (Substitute(attribute.Value, LineOf(attribute), scope, attribute.Name.LocalName) is { } text)
                inner.Arguments[attribute.Name.LocalName] = text.SeenFrom is null ? text with { SeenFrom = inner } : text;
        }

        if (ReadObject(source.Root, inner) is not { } node)
            return null;
        // When a Use is itself the root of a template, its object serves as the root of both
        // scopes.
        scope.Root ??= node;
        // This waits until the template has been read, as only then is Asked complete.
        foreach (var (argument, text) in inner.Arguments)
        {
            if (objectAttributes.Contains(argument))
                node.Attributes[argument] = text;
            else if (!inner.Asked.Contains(argument))
                Report(text, "Use", $"template \"{name}\" takes no \"{argument}\"");
        }

        // These children are written in the outer file, so their placeholders and line numbers
        // belong to the outer scope.
        foreach (var child in element.Elements())
            ReadPart(child, scope, node, node.Slot ?? node);
        return node;
    }

    /// <summary>
    /// Puts in what was handed to the template: "{name}", "{name:otherwise}", or "{name?}", which leaves the whole
    /// attribute out when nothing was. "{0}" and the like are plain text.
    /// </summary>
    private SourceText? Substitute(string text, int line, SourceScope scope, string field)
    {
        var result = new SourceText(text, line, scope);
        for (int open = text.IndexOf('{'); open >= 0; open = text.IndexOf('{', open + 1))
        {
            int close = text.IndexOf('}', open);
            if (close < 0)
                break;
            if (!char.IsAsciiLetter(text[open + 1]))
                continue;
            string name = text[(open + 1)..close];
            int colon = name.IndexOf(':');
            string? otherwise = colon < 0 ? null : name[(colon + 1)..];
            bool isOptional = name.EndsWith('?') && colon < 0;
            name = isOptional ? name[..^1] : colon < 0 ? name : name[..colon];
            // The name is noted even when nothing was given, so ReadUse knows which arguments the
            // template takes.
            scope.Asked.Add(name);
            if (scope.Arguments.TryGetValue(name, out var argument))
            {
                // A path that was handed in is seen from where it was written.
                if (open == 0 && close == text.Length - 1)
                    return argument;
                otherwise = argument.Text;
            }
            else if (isOptional)
            {
                return null;
            }
            else if (otherwise is null)
            {
                Report(result, field, $"\"{name}\" is not given{(scope.Depth > 0 ? " at " + scope.UsedAt : "")}");
                return null;
            }

            text = text[..open] + otherwise + text[(close + 1)..];
            result = result with { Text = text };
            // Moves to the last inserted character, so braces in an inserted text are not read
            // again. In "Hi {who:you}!" without an argument, open is 3, the text becomes "Hi
            // you!", open becomes 5 and the search goes on at 6.
            open += otherwise.Length - 1;
        }

        return result;
    }
}
