/*
 * Keeps a list of timed places, oldest first, and turns it into a ribbon that faces the viewer.
 * Advance moves the clock, drops what is too old and appends the object's place; Build then reads
 * the list through At and writes a quad of four vertices between neighbouring places.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>Draws a ribbon along the way that its object has taken.</summary>
public sealed class TrailRenderer : ShapeRenderer
{
    private readonly List<Mark> marks = new();
    private float clock;

    /// <summary>Seconds until a place is forgotten.</summary>
    [Authored]
    public float Lifetime { get; set; } = 1f;

    [Authored]
    public float StartWidth { get; set; } = 1f;

    [Authored]
    public float EndWidth { get; set; }

    [Authored]
    public Color StartColor { get; set; } = Color.White;

    [Authored]
    public Color EndColor { get; set; } = Color.White with { A = 0f };

    /// <summary>How far the object has to go before the next place is marked.</summary>
    [Authored]
    public float MinDistance { get; set; } = 0.1f;

    /// <summary>Whether the ribbon grows. What there is of it plays out.</summary>
    [Authored]
    public bool Emits { get; set; } = true;

    public override Bounds Bounds
    {
        get
        {
            var bounds = new Bounds(Transform.Position, default);
            foreach (var mark in marks)
                bounds = bounds.Include(mark.Place);
            // Build shifts vertices sideways by half a width at most, so this margin holds them
            // whichever way the ribbon turns.
            return bounds with { Extents = bounds.Extents + new Vector3(MathF.Max(StartWidth, EndWidth) * Thickness) };
        }
    }

    private float Thickness => MathF.Abs(Transform.WorldScale.X);

    /// <summary>Forgets the way, for example after a jump to another place.</summary>
    public void Clear() => marks.Clear();

    internal override void OnSwitched(bool nowOn)
    {
        // Otherwise the ribbon could stretch from where it was switched off to where it comes on
        // again.
        Clear();
        base.OnSwitched(nowOn);
    }

    private protected override void Advance(float seconds)
    {
        clock += seconds;
        int old = 0;
        // Marks lie in order of time and share one Lifetime, so the search can stop at the first
        // that is young enough.
        while (old < marks.Count && clock - marks[old].Time >= Lifetime)
            old++;
        marks.RemoveRange(0, old);
        var place = Transform.Position;
        if (Emits && (marks.Count == 0 || Vector3.Distance(marks[^1].Place, place) >= MinDistance))
            marks.Add(new Mark(place, clock));
    }

    private protected override int Build(in ViewAxes view)
    {
        // While it grows, the ribbon ends at the object itself.
        int count = marks.Count + (Emits ? 1 : 0);
        if (count < 2)
            return 0;
        var vertices = Room(count - 1);
        for (int i = 0; i < count; i++)
        {
            var mark = At(i);
            // The direction runs from the place before to the place after; at either end the place
            // itself stands in for the missing one.
            var along = At(Math.Min(i + 1, count - 1)).Place - At(Math.Max(i - 1, 0)).Place;
            var across = Vector3.Cross(view.Forward, along);
            float length = across.Length();
            float age = Math.Clamp((clock - mark.Time) / Lifetime, 0f, 1f);
            // Half the width, since it goes to both sides: widths 1 and 0 at age 0.25 and
            // Thickness 1 give 0.375.
            float width = (StartWidth + (EndWidth - StartWidth) * age) * Thickness * 0.5f;
            // Places that coincide, or a way straight along the view, give no sideways direction,
            // and the division would blow up.
            across = length > 1e-6f ? across * (width / length) : Vector3.Zero;
            uint color = Color.Lerp(StartColor, EndColor, age).ToBytes();
            var low = new DrawVertex { Place = mark.Place - across, Color = color, Uv = new Vector2(age, 0f) };
            var high = new DrawVertex { Place = mark.Place + across, Color = color, Uv = new Vector2(age, 1f) };
            // An inner place ends one quad and starts the next: place 1 fills vertices 1 and 3,
            // then 4 and 6.
            if (i > 0)
                (vertices[i * 4 - 3], vertices[i * 4 - 1]) = (low, high);
            if (i < count - 1)
                (vertices[i * 4], vertices[i * 4 + 2]) = (low, high);
        }

        return count - 1;
    }

    /// <summary>
    /// The index just past the marks stands for the object itself, at age 0.
    /// </summary>
    private Mark At(int index) => index < marks.Count ? marks[index] : new Mark(Transform.Position, clock);

    private readonly record struct Mark(Vector3 Place, float Time);
}
