/*
 * Shakes a transform around its resting position with one sine per axis, fading out over the given
 * time. Exec notes position, amplitude and frequency, Update drives the tween, and its end puts
 * the transform back.
 */
using System;
using System.Numerics;
using Engine;
using Quarn;

namespace Skit;

/// <summary>"WHO.shake,X,Y,Z,X,Y,Z,SECONDS": shakes something by so much, so many times a second, ever more weakly.</summary>
public class ShakeCmd : Command
{
    private readonly Transform transform;
    private readonly Tween tween = new(Tween.ValueType.Float);

    /// <summary>Where it stands when nothing shakes it.</summary>
    private Vector3 position;

    /// <summary>Scripts give it in the units of what the thing lies on.</summary>
    private Vector3 amplitude;
    private Vector3 frequency;

    public ShakeCmd(string name, Transform transform)
        : this(transform, $"{name}.shake")
    {
    }

    public ShakeCmd(Transform transform)
        : this(transform, "shake")
    {
    }

    private ShakeCmd(Transform transform, string word)
        : base(word)
    {
        this.transform = transform;
        tween.onUpdate = Shake;
        tween.onComplete = () => MoveTo(position);
    }

    public override bool Exec(Reader reader)
    {
        // The single | pops all three values even when an earlier one fails.
        if (!reader.Pop(out Vector3 by) | !reader.Pop(out Vector3 often) | !reader.Pop(out float seconds) || transform == null)
            return true;
        // During a running shake the transform is displaced, so the resting position noted before
        // is kept.
        if (!tween.isPlaying)
            position = transform.Position;
        // Position is set in world units: 50 under a parent scaled 0.01 becomes 0.5.
        amplitude = transform.Parent is { } above ? by * above.WorldScale : by;
        frequency = often;
        tween.Play(new Float4(0f), new Float4(seconds), seconds);
        return true;
    }

    public override bool Update()
    {
        tween.Update();
        return tween.isPlaying;
    }

    private void Shake()
    {
        float time = tween.value.x;
        var angle = 2f * MathF.PI * time * frequency;
        var swing = new Vector3(MathF.Sin(angle.X), MathF.Sin(angle.Y), MathF.Sin(angle.Z));
        // At 2 swings a second, 0.125 seconds in, the sine is 1; with a duration of 1 second the
        // offset is 0.875 of the amplitude.
        MoveTo(position + amplitude * swing * (1f - time / tween.duration));
    }

    private void MoveTo(Vector3 place)
    {
        if (transform != null)
            transform.Position = place;
    }
}
