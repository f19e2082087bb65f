using System.Numerics;

namespace Engine;

/// <summary>Moves its object by its velocity in every fixed step. Nothing pushes or stops it.</summary>
public sealed class RigidBody : Component
{
    public Vector3 Velocity { get; set; }

    public Vector3 Position
    {
        get => Transform.Position;
        set => Transform.Position = value;
    }

    public Quaternion Rotation
    {
        get => Transform.Rotation;
        set => Transform.Rotation = value;
    }

    protected internal override void OnFixedFrame()
    {
        if (Velocity != Vector3.Zero)
            Transform.Position += Velocity * Time.Delta;
    }
}
