using System;
using Engine;

namespace Paperlight;

/// <summary>From when on the how-to of a screen plays by itself.</summary>
[Authored]
public class SubTutorialSetting
{
    public AutoPlayData[] datas = [];

    public AutoPlayData? GetData(Header.SubTutorial sub_tutorial) => Array.Find(datas, data => data.subTutorial == sub_tutorial);

    /// <summary>One without a date always plays.</summary>
    public bool Available(Header.SubTutorial sub_tutorial) => GetData(sub_tutorial) is not { } data || SvTime.Now >= data.GetDateTime();

    [Authored]
    public class AutoPlayData
    {
        public Header.SubTutorial subTutorial;
        public int scheduleStartYear;
        public int scheduleStartMonth;
        public int scheduleStartDay;
        public int scheduleStartHour;

        public DateTime GetDateTime() => new(scheduleStartYear, scheduleStartMonth, scheduleStartDay, scheduleStartHour, 0, 0);
    }
}
