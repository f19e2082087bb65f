using System;
using System.Collections.Generic;
using SkiaSharp;

namespace Paperlight.Packer;

/// <summary>What a portrait's parameters do to each point of a puppet: how paper would move if it hung on a real neck.</summary>
internal sealed class PortraitBends(Puppet puppet, Pose pose)
{
    private const float HalfHead = 230;

    private static readonly HashSet<string> bodyJoints =
        ["Spine", "Head", "ArmR", "ForearmR", "HandR", "ArmL", "ForearmL", "HandL", "LegR", "ShinR", "LegL", "ShinL"];

    private readonly SKPoint neck = At(puppet, pose, "Head");
    private readonly SKPoint hip = At(puppet, pose, "Spine");

    /// <summary>Each parameter that moves points, with the values at which its shapes are kept besides rest.</summary>
    internal static readonly IReadOnlyDictionary<string, float[]> Keys = new Dictionary<string, float[]>
    {
        ["HeadX"] = [-1, 1],
        ["HeadY"] = [-1, 1],
        ["HeadTilt"] = [-1, 1],
        ["BodyTilt"] = [-1, 1],
        ["Rise"] = [-1, 1],
        ["Breath"] = [1],
        ["ArmR"] = [-1, 1],
        ["ArmL"] = [-1, 1],
        ["Hair"] = [-1, 1],
        ["Swing"] = [-1, 1],
        ["EyesX"] = [-1, 1],
        ["EyesY"] = [-1, 1],
    };

    internal SKPoint Neck => neck;

    internal SKPoint Hip => hip;

    /// <summary>Where a point of a part goes when one parameter has a value and all others rest.</summary>
    /// <param name="area">That of the part.</param>
    internal SKPoint Bend(string parameter, float value, string group, string? joint, SKRect area, SKPoint point) => parameter switch
    {
        "HeadX" when HangsOn(joint, "Head") => Turn(group, value, point),
        "HeadX" => new SKPoint(point.X + 5 * value * Height(point), point.Y),
        "HeadY" when HangsOn(joint, "Head") => new SKPoint(point.X, point.Y - value * (4 + 14 * Depth(group))),
        "HeadTilt" when HangsOn(joint, "Head") => Rotate(point, neck, 7 * value),
        "BodyTilt" when !IsLeg(joint) => Rotate(point, hip, 3.2f * value),
        "Rise" => new SKPoint(point.X, point.Y - 42 * value * (IsLeg(joint) ? .6f : 1)),
        "Breath" => Breathe(joint, point),
        "ArmR" when HangsOn(joint, "ArmR") => Rotate(point, At(puppet, pose, "ArmR"), 14 * value),
        "ArmL" when HangsOn(joint, "ArmL") => Rotate(point, At(puppet, pose, "ArmL"), -14 * value),
        "Hair" when Softness(group) is > 0 and var softness => Hang(point, area, softness * value),
        "Swing" when joint is not null && !bodyJoints.Contains(joint) => Rotate(point, At(puppet, pose, joint), -12 * value),
        "EyesX" when group.StartsWith("eye_", StringComparison.Ordinal) => Look(point, area, new SKPoint(7.5f * value, 0)),
        "EyesY" when group.StartsWith("eye_", StringComparison.Ordinal) => Look(point, area, new SKPoint(0, -4.5f * value)),
        _ => point,
    };

    private static SKPoint At(Puppet puppet, Pose pose, string joint) => puppet.Place(joint, pose).MapPoint(puppet.Joints[joint].At);

    private static bool IsLeg(string? joint) =>
        joint is not null && (joint.StartsWith("Leg", StringComparison.Ordinal) || joint.StartsWith("Shin", StringComparison.Ordinal));

    private static SKPoint Rotate(SKPoint point, SKPoint center, float degrees) =>
        SKMatrix.CreateRotationDegrees(degrees, center.X, center.Y).MapPoint(point);

    /// <summary>How far a part lies before the middle of the head.</summary>
    private static float Depth(string group) => group switch
    {
        "nose" => 1.25f,
        "mouth" => 1.05f,
        "cheeks" => .95f,
        "head" => .35f,
        "ears" or "earring" => -.1f,
        "hair-front" or "band" or "beret" => .6f,
        "hair-back" or "tail" => -.7f,
        "bell-ribbon" => .3f,
        _ => 1f,
    };

    /// <summary>How far the lower end of a part swings, in the puppet's units.</summary>
    private static float Softness(string group) => group switch
    {
        "hair-back" => 30,
        "tail" => 46,
        "hair-front" => 12,
        "bell-ribbon" or "earring" => 14,
        "scarf" => 10,
        _ => 0,
    };

    private bool HangsOn(string? joint, string ancestor)
    {
        for (Joint? at = joint is null ? null : puppet.Joints[joint]; at is not null; at = at.Parent)
        {
            if (at.Name == ancestor)
                return true;
        }

        return false;
    }

    /// <summary>0 at the hip and 1 at the neck.</summary>
    private float Height(SKPoint point) => Math.Clamp((hip.Y - point.Y) / (hip.Y - neck.Y), 0, 1);

    /// <summary>What is in front goes the way of the nose, and what lies on the far side comes closer together.</summary>
    private SKPoint Turn(string group, float value, SKPoint point)
    {
        float side = Math.Clamp((point.X - neck.X) / HalfHead, -1, 1);
        float depth = Depth(group);
        float round = depth > 0 ? 1 - .35f * side * side : 1;
        return new SKPoint(point.X + value * (5 + 24 * depth * round), point.Y + MathF.Abs(value) * 2 * depth);
    }

    /// <summary>The chest widens and lifts what stands on it.</summary>
    private SKPoint Breathe(string? joint, SKPoint point)
    {
        if (IsLeg(joint))
            return point;
        float height = Height(point);
        float chest = HangsOn(joint, "Head") ? 0 : MathF.Sin(height * MathF.PI);
        return new SKPoint(point.X + (point.X - hip.X) * .022f * chest, point.Y - 8 * height);
    }

    private static SKPoint Hang(SKPoint point, SKRect area, float swing)
    {
        float length = Math.Clamp((point.Y - area.Top) / area.Height, 0, 1);
        return new SKPoint(point.X + swing * length * length, point.Y - MathF.Abs(swing) * .12f * length * length);
    }

    /// <summary>The iris slides under the lids: the middle of the eye moves and its rim stays.</summary>
    private static SKPoint Look(SKPoint point, SKRect area, SKPoint move)
    {
        float x = (point.X - area.MidX) / (area.Width / 2);
        float y = (point.Y - area.MidY) / (area.Height / 2);
        float share = Math.Clamp((.92f - MathF.Max(MathF.Abs(x), MathF.Abs(y))) / .4f, 0, 1);
        return new SKPoint(point.X + move.X * share, point.Y + move.Y * share);
    }
}
