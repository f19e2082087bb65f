using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>An object of a template that is being compiled.</summary>
internal sealed class ObjectNode
{
    internal readonly List<ValueNode> Components = new();
    internal readonly List<ObjectNode> Children = new();

    /// <summary>What was written about the object itself: its name, place and switches.</summary>
    internal readonly Dictionary<string, SourceText> Attributes = new(StringComparer.Ordinal);

    internal ObjectNode? Parent;

    /// <summary>Where the objects go that a user of this template adds.</summary>
    internal ObjectNode? Slot;

    internal bool IsRect;

    /// <summary>Its number in hierarchy order.</summary>
    internal int Index;

    internal string Name => Attributes.TryGetValue("name", out var name) ? name.Text : "";

    internal void Add(ObjectNode child)
    {
        child.Parent = this;
        Children.Add(child);
    }

    /// <summary>The object at a path that starts here; "." stands for this one and ".." for the one above.</summary>
    internal ObjectNode? Find(string path)
    {
        var at = this;
        foreach (var step in path.Split('/'))
        {
            at = step switch
            {
                "." => at,
                ".." => at.Parent,
                _ => at.Children.Find(child => child.Name == step),
            };
            if (at is null)
                return null;
        }

        return at;
    }
}

/// <summary>A component, a data asset or a record with the fields that are set.</summary>
internal sealed record ValueNode(Type Type, List<(AuthoredField Field, object? Value)> Fields);

/// <summary>A reference to something in the tree or to an asset, which is looked up when the whole tree is known.</summary>
internal sealed class Wire
{
    internal required SourceText Path;
    internal required Type Type;
    internal required string Field;
    internal required ObjectNode? Owner;

    internal ObjectNode? Target;

    /// <summary>Which component of the target is meant; the object itself when negative.</summary>
    internal int Component = -1;

    /// <summary>A component is found on a template, which is the asset then.</summary>
    internal Type AssetType => Type.IsAssignableTo(typeof(Component)) ? typeof(SceneObject) : Type;
}

/// <summary>A text with the place where it was written, from where its paths are seen.</summary>
internal readonly record struct SourceText(string Text, int Line, SourceScope Scope, SourceScope? SeenFrom = null);

/// <summary>One use of a template: its file, the texts that were handed in and the object that it has become.</summary>
internal sealed record SourceScope(string File, int Depth, string UsedAt)
{
    internal readonly Dictionary<string, SourceText> Arguments = new(StringComparer.Ordinal);
    internal readonly HashSet<string> Asked = new(StringComparer.Ordinal);
    internal ObjectNode? Root;
}
