using System;

namespace Paperlight;

/// <summary>A stretch of time in Unix seconds, open from its start up to its end. A time of 0 or below is not set.</summary>
internal readonly partial record struct Period(long Start, long End)
{
    public bool IsSet => Start > 0 || End > 0;

    public bool IsAvailable =>
        !IsSet || SvTime.Available(Math.Max(Start, 0), End > 0 ? End : UnixTime.MaxUnixTime);

    public DateTime StartTime => UnixTime.FromUnixTime(Start);

    public DateTime EndTime => UnixTime.FromUnixTime(End);

    /// <summary>What is available comes first, the earlier end before the later; without an end it comes after those with one.</summary>
    public int CompareTo(Period other)
    {
        var (isAvailable, isOtherAvailable) = (IsAvailable, other.IsAvailable);
        return isAvailable && isOtherAvailable ? LastSecond.CompareTo(other.LastSecond) : isOtherAvailable.CompareTo(isAvailable);
    }

    /// <summary>Game days from the start's to that of <paramref name="time"/>.</summary>
    public int DaysUntil(DateTime time) => (SvTime.GetDateStartTime(time) - SvTime.GetDateStartTime(StartTime)).Days;

    private long LastSecond => End > 0 ? End : long.MaxValue;
}
