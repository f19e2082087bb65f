using System;

namespace Quarn;

/// <summary>A number that moves to its target at a steady speed.</summary>
public struct MoveFloat(float _now, float _target, float _speed)
{
    public float now = _now;
    public float target = _target;

    /// <summary>Change for each unit of time; positive.</summary>
    public float speed = _speed;

    public readonly bool isMoving => now != target;

    /// <summary>Moves on, never past the target, and gives the new value.</summary>
    public float Update(float dt)
    {
        if (!isMoving)
            return now;
        float step = speed * dt;
        return now = now < target ? MathF.Min(now + step, target) : MathF.Max(now - step, target);
    }
}
