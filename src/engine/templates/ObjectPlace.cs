using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>Where an object of a template lies, worked out from what is written about it.</summary>
internal struct ObjectPlace
{
    private static readonly Dictionary<string, Vector4> anchors = new(StringComparer.Ordinal)
    {
        ["stretch"] = new(0f, 0f, 1f, 1f),
        ["center"] = new(0.5f, 0.5f, 0.5f, 0.5f),
        ["left"] = new(0f, 0.5f, 0f, 0.5f),
        ["right"] = new(1f, 0.5f, 1f, 0.5f),
        ["top"] = new(0.5f, 1f, 0.5f, 1f),
        ["bottom"] = new(0.5f, 0f, 0.5f, 0f),
        ["top-left"] = new(0f, 1f, 0f, 1f),
        ["top-right"] = new(1f, 1f, 1f, 1f),
        ["bottom-left"] = new(0f, 0f, 0f, 0f),
        ["bottom-right"] = new(1f, 0f, 1f, 0f),
        ["top-wide"] = new(0f, 1f, 1f, 1f),
        ["middle-wide"] = new(0f, 0.5f, 1f, 0.5f),
        ["bottom-wide"] = new(0f, 0f, 1f, 0f),
        ["left-tall"] = new(0f, 0f, 0f, 1f),
        ["center-tall"] = new(0.5f, 0f, 0.5f, 1f),
        ["right-tall"] = new(1f, 0f, 1f, 1f),
    };

    internal Vector3 Position;
    internal Quaternion Rotation = Quaternion.Identity;
    internal Vector3 Scale = Vector3.One;
    internal Vector2 AnchorMin;
    internal Vector2 AnchorMax = Vector2.One;
    internal Vector2 Pivot = new(0.5f);
    internal Vector2 Size;

    public ObjectPlace()
    {
    }

    internal void SetPosition(string text)
    {
        var at = ValueText.ReadNumbers(text, 2, 3);
        Position = new Vector3(at[0], at[1], at.Length > 2 ? at[2] : 0f);
    }

    internal void SetScale(string text)
    {
        var scale = ValueText.ReadNumbers(text, 1, 3);
        Scale = scale.Length switch
        {
            1 => new Vector3(scale[0]),
            2 => new Vector3(scale[0], scale[1], 1f),
            _ => new Vector3(scale[0], scale[1], scale[2]),
        };
    }

    /// <summary>
    /// A corner, an edge or the whole of the parent; "0,0,1,1" gives the two anchors by hand. The pivot lies there too,
    /// so that a distance from a corner is one from the object's own corner.
    /// </summary>
    internal void SetAnchor(string text)
    {
        if (!anchors.TryGetValue(text, out var both))
        {
            var numbers = ValueText.ReadNumbers(text, 2, 4);
            both = new Vector4(numbers[0], numbers[1], numbers[^2], numbers[^1]);
        }

        AnchorMin = new Vector2(both.X, both.Y);
        AnchorMax = new Vector2(both.Z, both.W);
        Pivot = (AnchorMin + AnchorMax) * 0.5f;
    }

    internal void SetPivot(string text)
    {
        var pivot = ValueText.ReadNumbers(text, 2);
        Pivot = new Vector2(pivot[0], pivot[1]);
    }

    internal void SetSize(string text)
    {
        var size = ValueText.ReadNumbers(text, 2);
        Size = new Vector2(size[0], size[1]);
    }

    /// <summary>The distance to the edges that the object keeps to: one for all, or left, bottom, right and top.</summary>
    internal void SetMargin(string text)
    {
        var margin = ValueText.ReadNumbers(text, 1, 4);
        var near = margin.Length == 4 ? new Vector2(margin[0], margin[1]) : new Vector2(margin[0]);
        var far = margin.Length == 4 ? new Vector2(margin[2], margin[3]) : new Vector2(margin[0]);
        var stretched = AnchorMax - AnchorMin;
        Size -= (near + far) * stretched;
        Position += new Vector3((near * (Vector2.One - Pivot) - far * Pivot) * stretched, 0f);
    }
}
