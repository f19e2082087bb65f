using Engine;

namespace Quarn;

/// <summary>Events on time lines of a given length.</summary>
public class TimeEventData : ProceduralEventData
{
    public TimelineInfo[] timelineInfos = [];

    public override void Initialize()
    {
        base.Initialize();
        InitializeProceduralInfos(timelineInfos);
    }

    [Authored]
    public class TimelineInfo : ProceduralInfo
    {
        /// <summary>Of one pass, in seconds.</summary>
        public float timeLength;
    }
}
