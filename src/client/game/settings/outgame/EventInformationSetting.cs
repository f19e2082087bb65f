using Engine;

namespace Paperlight;

/// <summary>When an event tells about itself.</summary>
[Authored]
public class EventInformationSetting
{
    public bool enable;
    public bool everyday;
    public bool halftime;
    public bool lastday;
    public bool showdays;
    public int countdown;
}
