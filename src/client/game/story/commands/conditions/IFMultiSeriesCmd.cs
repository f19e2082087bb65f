using Paperlight;

namespace Skit;

/// <summary>"if_multi_series,[YES],[NO]": whether the main story has more than one series.</summary>
public class IFMultiSeriesCmd() : ConditionCmd("if_multi_series")
{
    protected override bool Test(Reader reader) => StoryManager.isValid && StoryManager.instance.isMultiSeries;
}
