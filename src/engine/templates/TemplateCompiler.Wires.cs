using System;
using System.Linq;
using System.Reflection;

namespace Engine;

/// <summary>What is known only when the whole tree is there: numbers, rectangles and where the wires lead.</summary>
public sealed partial class TemplateCompiler
{
    private static readonly string[] rectAttributes = ["rect", "anchor", "size", "pivot", "margin"];

    /// <summary>
    /// An object is a rectangle when something is said about its size, when a component needs it, or when one below
    /// it is, unless that is an outermost one.
    /// </summary>
    private static bool FindRects(ObjectNode node)
    {
        bool isOutermost = false;
        node.IsRect = rectAttributes.Any(node.Attributes.ContainsKey);
        foreach (var component in node.Components)
        {
            if (component.Type.GetCustomAttribute<UsesRectAttribute>() is not { } use)
                continue;
            node.IsRect = true;
            isOutermost |= use.IsOutermost;
        }

        foreach (var child in node.Children)
            node.IsRect |= FindRects(child);
        node.IsRect &= !IsPlain(node);
        return node.IsRect && !isOutermost;
    }

    /// <summary>Numbers the tree in hierarchy order; what lies on a rectangle is one too.</summary>
    private static void Settle(ObjectNode node, ref int count)
    {
        node.Index = count++;
        node.IsRect |= node.Parent is { IsRect: true } && !IsPlain(node);
        foreach (var child in node.Children)
            Settle(child, ref count);
    }

    private static bool IsPlain(ObjectNode node) => node.Attributes.TryGetValue("rect", out var rect) && rect.Text == "none";

    private void ConnectWires()
    {
        foreach (var wire in wires)
        {
            if (Connect(wire) is { } problem)
                Report(wire.Path, wire.Field, problem);
        }
    }

    /// <summary>Looks from the wired component's own object, then from the root of its template, then among the assets.</summary>
    private string? Connect(Wire wire)
    {
        string path = wire.Path.Text;
        bool isObject = wire.Type.IsAssignableFrom(typeof(SceneObject));
        bool isInTree = isObject || wire.Type.IsAssignableTo(typeof(Component));
        if (isInTree)
        {
            var from = wire.Path.SeenFrom is { } scope ? scope.Root : wire.Owner;
            wire.Target = from?.Find(path) ?? wire.Path.Scope.Root?.Find(path);
        }

        if (wire.Target is null)
        {
            return hasAsset(path, wire.AssetType) ? null : $"\"{path}\" leads nowhere";
        }

        if (isObject)
            return null;
        wire.Component = ComponentOf(wire.Target, wire.Type);
        return wire.Component >= 0 ? null : $"\"{path}\" has no {wire.Type.Name}";
    }

    private static int ComponentOf(ObjectNode node, Type type)
    {
        if ((node.IsRect ? typeof(RectTransform) : typeof(Transform)).IsAssignableTo(type))
            return 0;
        int index = node.Components.FindIndex(part => part.Type.IsAssignableTo(type));
        return index < 0 ? -1 : index + 1;
    }
}
