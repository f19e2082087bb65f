/*
 * Holds a bar, a beat and a unit as three free numbers and compares them in that order. The
 * constructors and Copy go through Set, and the ordering operators and Equals go through
 * CompareTo, so a change of order is made in one place. Nothing is carried over: a beat too large
 * for its bar stays as it is.
 */
using System;
using System.Runtime.CompilerServices;

namespace DWAL;

/// <summary>A place in a piece of music that can be changed. Bars count before beats, and beats before units.</summary>
public class DwalTiming : IComparable<DwalTiming>
{
    public int Bar;
    public int Beat;
    public int Unit;

    public DwalTiming(Timing timing) => Set(timing);

    public DwalTiming(int bar = 0, int beat = 0, int unit = 0) => Set(bar, beat, unit);

    /// <summary>
    /// The left side of the four ordering operators must not be null. A null on the right counts as
    /// earlier than any timing.
    /// </summary>
    public static bool operator >(DwalTiming left, DwalTiming right) => left.CompareTo(right) > 0;

    public static bool operator <(DwalTiming left, DwalTiming right) => left.CompareTo(right) < 0;

    public static bool operator >=(DwalTiming left, DwalTiming right) => left.CompareTo(right) >= 0;

    public static bool operator <=(DwalTiming left, DwalTiming right) => left.CompareTo(right) <= 0;

    /// <summary>
    /// Null is handled here because Equals can't be called on it; two nulls are equal.
    /// </summary>
    public static bool operator ==(DwalTiming? left, DwalTiming? right) => left is null ? right is null : left.Equals(right);

    public static bool operator !=(DwalTiming? left, DwalTiming? right) => !(left == right);

    public void Copy(DwalTiming from) => Set(from.Bar, from.Beat, from.Unit);

    public void Set(Timing timing) => Set(timing.bar, timing.beat, timing.unit);

    /// <summary>
    /// A beat or unit left out becomes 0 and doesn't keep its former value.
    /// </summary>
    public void Set(int bar, int beat = 0, int unit = 0) => (Bar, Beat, Unit) = (bar, beat, unit);

    /// <summary>
    /// The tuple compares from left to right, so (2, 0, 0) comes after (1, 3, 50).
    /// </summary>
    public int CompareTo(DwalTiming? other) => other is null ? 1 : (Bar, Beat, Unit).CompareTo((other.Bar, other.Beat, other.Unit));

    public override bool Equals(object? other) => other is DwalTiming timing && CompareTo(timing) == 0;

    /// <summary>The object's own: its values may change while a table holds it.</summary>
    public override int GetHashCode() => RuntimeHelpers.GetHashCode(this);

    public override string ToString() => $"{Bar}, {Beat}, {Unit}";
}
