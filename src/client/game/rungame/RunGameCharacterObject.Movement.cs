using System.Numerics;
using Engine;

namespace Paperlight;

/// <summary>Its way up and down. All lengths are those of one frame.</summary>
public partial class RunGameCharacterObject
{
    private float jumpProgressTime;
    private float jumpPower;
    private float jumpPos;
    private bool isFalling;

    /// <summary>Where it was before this frame.</summary>
    public Vector3 lastPos { get; set; }

    /// <summary>What it will move by.</summary>
    public Vector3 move { get; set; }

    /// <summary>What it has moved by, as far as the ground let it.</summary>
    public Vector3 lastMove { get; private set; }

    /// <summary>The whole way of this frame, along the road too.</summary>
    public Vector3 frameMove => _position - lastPos;

    public void Gravity() => move -= Vector3.UnitY * (settings.common.gravity * Time.Delta);

    /// <summary>Follows the arc of a jump until it is over or cut short.</summary>
    public void Jump()
    {
        if (!IsJump() || isFalling)
            return;
        jumpProgressTime += Time.Delta;
        float height = jumpPos + jumpPower * jumpProgressTime - 0.5f * settings.common.gravityJump * jumpProgressTime * jumpProgressTime;
        move = move with { Y = float.Max(height, 0f) - _position.Y };
    }

    public void Move()
    {
        var next = _position + move;
        if (next.Y < 0f)
        {
            if (move.Y < 0f)
                move -= Vector3.UnitY * next.Y;
            next.Y = 0f;
        }

        _position = next;
        lastMove = move;
        SetActionStartTransform(_position, _rotation);
    }

    /// <summary>Breaks a jump off.</summary>
    public void ActFalling()
    {
        isFalling = true;
        move = move with { Y = -settings.common.fallSpeed };
    }

    /// <returns>Whether it was in the air already.</returns>
    private bool StartJump()
    {
        float[] powers = settings.character.jumpPowers;
        bool isInAir = _position.Y > 0f;
        jumpProgressTime = 0f;
        jumpPos = isInAir ? _position.Y : 0f;
        jumpPower = !isInAir ? powers[0] : move.Y > 0f ? powers[1] : powers[2];
        return isInAir;
    }
}
