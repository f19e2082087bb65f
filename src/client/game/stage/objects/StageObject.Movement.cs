using System;
using System.Numerics;
using Engine;

namespace Paperlight;

/// <summary>Where it stands, and how it walks and turns.</summary>
public partial class StageObject
{
    /// <summary>Below this, squared, two places are the same.</summary>
    protected const float SamePlace = 1e-10f;

    private const float SameRotation = 0.999999f;

    private RotationSmooth rotationSmooth = RotationSmooth.None;
    private RotateAngleInfo rotateAngleInfo;
    private MoveToTargetInfo moveToTargetInfo;

    /// <summary>What it is moved by, where its velocity moves it.</summary>
    public RigidBody? _rigidbody { get; set; }

    /// <summary>What the frame has gathered of movement, in metres a second. Only a <see cref="_rigidbody"/> follows it.</summary>
    public Vector3 _velocity { get; set; }

    /// <summary>Keeps <see cref="_velocity"/> from one frame to the next.</summary>
    public bool disableVelocityReset { get; set; }

    /// <summary>Someone else looks after <see cref="_velocity"/>.</summary>
    public bool disableManagementPhysics { get; set; }

    public Vector3 _position
    {
        get => _rigidbody != null ? _rigidbody.Position : _transform.Position;
        set
        {
            if (_rigidbody != null)
                _rigidbody.Position = value;
            else
                _transform.Position = value;
        }
    }

    /// <summary>How it stands at this moment. Setting it ends a smooth turn.</summary>
    public Quaternion _rotationOrigin
    {
        get => _rigidbody != null ? _rigidbody.Rotation : _transform.Rotation;
        set
        {
            rotationSmooth = RotationSmooth.None;
            SetRotation(value);
        }
    }

    /// <summary>How it will stand when its smooth turn is over.</summary>
    public Quaternion _rotation
    {
        get => rotationSmooth.enabled ? rotationSmooth.rotation : _rotationOrigin;
        set => _rotationOrigin = value;
    }

    public Vector3 _forward
    {
        get => Vector3.Transform(Vector3.UnitZ, _rotation);
        set => _rotationOrigin = Euler.Looking(value, Vector3.UnitY);
    }

    protected bool isMovingToTarget => moveToTargetInfo.enabled;

    protected bool isRotatingAngle => rotateAngleInfo.enabled;

    protected float yaw => Euler.FromRotation(_rotationOrigin).Y;

    /// <summary>Turns there at the speed that the settings allow.</summary>
    public virtual void SetRotationSmooth(Quaternion rotation)
    {
        if (Quaternion.Dot(rotation, _rotation) <= SameRotation)
            rotationSmooth = new RotationSmooth(true, rotation);
    }

    /// <summary>Is there after so many seconds.</summary>
    public virtual void MoveToTarget(Vector3 target, float time)
    {
        EndMove();
        moveToTargetInfo = new MoveToTargetInfo(true, target, time);
        if (time > 0f && Vector3.DistanceSquared(target, _position) >= SamePlace)
            return;
        _position = target;
        EndMove();
    }

    public virtual void EndMove()
    {
        _velocity = Vector3.Zero;
        moveToTargetInfo = default;
    }

    /// <summary>Turns by an angle at so many degrees a second: at once with a speed of 0, the other way with a negative one.</summary>
    public virtual void RotateAngle(float angle, float speed)
    {
        EndRotate();
        if (angle == 0f)
            return;
        rotationSmooth = RotationSmooth.None;
        rotateAngleInfo = new RotateAngleInfo(true, speed < 0f ? -angle : angle, MathF.Abs(speed));
        if (speed != 0f)
            return;
        Turn(angle);
        EndRotate();
    }

    public virtual void EndRotate() => rotateAngleInfo = default;

    protected static Quaternion LookingAlong(float x, float z) => Euler.Looking(new Vector3(x, 0f, z), Vector3.UnitY);

    private void UpdateRotationSmooth()
    {
        if (!rotationSmooth.enabled)
            return;
        float limit = stageSettings.rotationSmoothAngleSpeedMax * Time.Delta;
        var now = Euler.FromRotation(_rotationOrigin);
        var goal = Euler.FromRotation(rotationSmooth.rotation);
        var next = new Vector3(Approach(now.X, goal.X, limit), Approach(now.Y, goal.Y, limit), Approach(now.Z, goal.Z, limit));
        SetRotation(Euler.ToRotation(next));
        if (Vector3.DistanceSquared(next, goal) < SamePlace)
            rotationSmooth = RotationSmooth.None;
    }

    private static float Approach(float angle, float goal, float limit)
    {
        float difference = Degrees.SubDegree(goal, angle);
        return MathF.Abs(difference) < limit ? goal : angle + MathF.CopySign(limit, difference);
    }

    private void UpdateRotateAngle()
    {
        if (!rotateAngleInfo.enabled)
            return;
        float rest = MathF.Abs(rotateAngleInfo.angle);
        float length = rotateAngleInfo.speed * Time.Delta;
        float step = MathF.CopySign(MathF.Min(length, rest), rotateAngleInfo.angle);
        rotateAngleInfo = rotateAngleInfo with { angle = rotateAngleInfo.angle - step };
        Turn(step);
        if (length >= rest)
            EndRotate();
    }

    private void UpdateMoveToTarget()
    {
        if (!moveToTargetInfo.enabled)
            return;
        var (_, target, restTime) = moveToTargetInfo;
        if (restTime <= Time.Delta)
        {
            _position = target;
            EndMove();
            return;
        }

        _position += (target - _position) * (Time.Delta / restTime);
        moveToTargetInfo = moveToTargetInfo with { restTime = restTime - Time.Delta };
    }

    private void UpdatePhysics()
    {
        if (_rigidbody != null)
            _rigidbody.Velocity = _velocity with { Y = _rigidbody.Velocity.Y };
        if (!disableVelocityReset)
            _velocity = Vector3.Zero;
    }

    private void Turn(float angle) => _rotationOrigin = Quaternion.Normalize(_rotation * Euler.ToRotation(0f, angle, 0f));

    private void SetRotation(Quaternion rotation)
    {
        if (_rigidbody != null)
            _rigidbody.Rotation = rotation;
        else
            _transform.Rotation = rotation;
    }

    public readonly record struct RotationSmooth(bool enabled, Quaternion rotation)
    {
        public static readonly RotationSmooth None = new(false, Quaternion.Identity);
    }

    /// <param name="enabled">It is on its way.</param>
    /// <param name="target">Where to.</param>
    /// <param name="restTime">Seconds until it is there.</param>
    public readonly record struct MoveToTargetInfo(bool enabled, Vector3 target, float restTime);

    /// <param name="enabled">It turns.</param>
    /// <param name="angle">What is left of the turn, in degrees.</param>
    /// <param name="speed">Degrees a second, never negative.</param>
    public readonly record struct RotateAngleInfo(bool enabled, float angle, float speed);
}
