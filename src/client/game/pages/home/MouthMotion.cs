using System;

namespace Paperlight;

/// <summary>Opens and closes a mouth as if it spoke.</summary>
internal sealed class MouthMotion
{
    /// <summary>Seconds in which it comes most of the way.</summary>
    private const float Smoothing = 0.1f;

    private float opening;
    private float speed;

    /// <summary>How far it is open, from 0 to 1.</summary>
    internal float Move(bool speaks, float seconds)
    {
        float target = speaks ? Random.Shared.NextSingle() : 0f;
        const float Pull = 2f / Smoothing;
        float way = opening - target;
        float change = (speed + Pull * way) * seconds;
        float rest = MathF.Exp(-Pull * seconds);
        speed = (speed - Pull * change) * rest;
        opening = Math.Clamp(target + (way + change) * rest, 0f, 1f);
        return opening;
    }
}
