/*
 * Reads what swings on a puppet and the balls, looking up joints and parts by name, so both must
 * have been read before. Problems go to Fail and give null here; Read drops the nulls and returns
 * no puppet once anything has failed.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Xml.Linq;
using SkiaSharp;

namespace Paperlight.Packer;

/// <summary>What swings on a puppet's figure, and what it stays out of.</summary>
public sealed partial class PuppetSource
{
    private Chain? ReadChain(XElement element)
    {
        string name = Name(element);
        string[] parts = ((string?)element.Attribute("parts") ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries);
        foreach (string part in parts.Where(part => !_parts.Exists(known => known.Name == part)))
            Fail(element, $"there is no part \"{part}\"");
        // A comma ends a point and spaces part its numbers: "10 20, 10 40, 12 60" gives three
        // pairs. A missing attribute gives one empty point, which the count below rejects.
        float[][] points = [.. ((string?)element.Attribute("at") ?? "").Split(',').Select(ReadNumbers)];
        if (points.Length < 3 || points.Any(point => point.Length != 2 || point.Any(float.IsNaN)))
            Fail(element, "at names where the chain hangs and then its bones: \"x y, x y, x y\"");
        SKRect? area = element.Attribute("area") != null && Numbers(element, "area", 4) is { } rect
            ? SKRect.Create(rect[0], rect[1], rect[2], rect[3])
            : null;
        // Stops after a failure anywhere in the puppet, since the points are indexed as pairs
        // below and only an unset flag proves that they are.
        if (ReadCarrier(element) is not { } joint || _failed)
            return null;
        Chain chain = new(
            name, joint, [.. points.Select(point => new SKPoint(point[0], point[1]))], new HashSet<string>(parts), area,
            ReadShare(element, "stiffness", .6f), ReadShare(element, "drag", .2f), ReadShare(element, "weight", .2f));
        // Bones share their names with the joints and with the bones of other chains, so _bones is
        // kept across calls.
        for (int i = 0; i < points.Length; i++)
            if (!_bones.Add(chain.BoneAt(i)) || _joints.ContainsKey(chain.BoneAt(i)))
                Fail(element, $"the joint \"{chain.BoneAt(i)}\" is there twice");
        return chain;
    }

    private Ball? ReadBall(XElement element) =>
        ReadCarrier(element) is { } joint && Numbers(element, "at", 2) is { } at && Numbers(element, "radius", 1) is { } radius
            ? new Ball(joint, new SKPoint(at[0], at[1]), radius[0])
            : null;

    private string? ReadCarrier(XElement element)
    {
        string joint = (string?)element.Attribute("joint") ?? "";
        if (_joints.ContainsKey(joint))
            return joint;
        Fail(element, $"there is no joint \"{joint}\"");
        return null;
    }

    /// <summary>
    /// Numbers reports a missing attribute as an error, so an optional one is tested for first.
    /// </summary>
    private float ReadShare(XElement element, string attribute, float usual) =>
        element.Attribute(attribute) == null ? usual : Numbers(element, attribute, 1)?[0] ?? usual;
}
