using System;
using System.Numerics;

namespace Engine;

/// <summary>Something that a portrait can look at.</summary>
public interface ILookTarget
{
    /// <summary>In the world.</summary>
    Vector3 GetPosition();

    bool IsActive();
}

/// <summary>Turns the eyes of the <see cref="Portrait"/> on the same object to a target, and then the head after them.</summary>
public sealed class PortraitGaze : Component, IPortraitDriver
{
    private Vector2 eyes;
    private Vector2 head;

    /// <summary>A component beside this one unless set.</summary>
    public ILookTarget? Target { get; set; }

    /// <summary>How far away, in the portrait's own space, a target has to be for the eyes to turn as far as they can.</summary>
    [Authored]
    public float Reach { get; set; } = 1f;

    /// <summary>How much of the way the head goes too.</summary>
    [Authored]
    public float HeadShare { get; set; } = 0.7f;

    void IPortraitDriver.Drive(Portrait portrait, Span<float> values)
    {
        var wanted = FindDirection();
        eyes = Follow(eyes, wanted, 0.06f);
        head = Follow(head, wanted * HeadShare, 0.22f);
        Add(portrait, values, "EyesX", eyes.X);
        Add(portrait, values, "EyesY", eyes.Y);
        Add(portrait, values, "HeadX", head.X);
        Add(portrait, values, "HeadY", head.Y);
        Add(portrait, values, "HeadTilt", head.X * 0.3f);
    }

    protected internal override void OnDisabled() => eyes = head = Vector2.Zero;

    private static void Add(Portrait portrait, Span<float> values, string parameter, float value)
    {
        if (portrait.FindParameter(parameter) is >= 0 and var index)
            values[index] += value;
    }

    /// <summary>Moves towards a point, as fast at every frame rate.</summary>
    private static Vector2 Follow(Vector2 from, Vector2 to, float slowness)
    {
        var next = Vector2.Lerp(from, to, 1f - MathF.Exp(-Time.Delta / slowness));
        return (next - to).LengthSquared() < 1e-8f ? to : next;
    }

    private Vector2 FindDirection()
    {
        var target = Target ?? SceneObject.Get<ILookTarget>();
        if (target is null || (target is EngineObject owner && owner == null) || !target.IsActive())
            return Vector2.Zero;
        var place = Transform.InverseTransformPoint(target.GetPosition()) / Reach;
        var direction = new Vector2(place.X, place.Y);
        return direction.LengthSquared() > 1f ? Vector2.Normalize(direction) : direction;
    }
}
