using System;

namespace Paperlight.Tests.UserData;

/// <summary>A device that stands in a zone of one's choice, at a time of one's choice.</summary>
internal sealed class DeviceClock : TimeProvider, IDisposable
{
    private readonly TimeProvider before = SvTime.Device;

    public DeviceClock(double hoursFromUtc, string utc)
    {
        LocalTimeZone = TimeZoneInfo.CreateCustomTimeZone("here", TimeSpan.FromHours(hoursFromUtc), "here", "here");
        Utc = DateTimeOffset.Parse(utc + "Z");
        SvTime.Device = this;
        SvTime.Setup(0);
    }

    public DateTimeOffset Utc { get; set; }

    public override TimeZoneInfo LocalTimeZone { get; }

    public override DateTimeOffset GetUtcNow() => Utc;

    public void Dispose()
    {
        SvTime.Device = before;
        SvTime.Setup(0);
    }
}
