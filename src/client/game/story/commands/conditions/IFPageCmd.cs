using Paperlight;

namespace Skit;

/// <summary>"if_page,NAME,[YES],[NO]": whether that page is open behind the story.</summary>
public class IFPageCmd() : ConditionCmd("if_page")
{
    protected override bool Test(Reader reader)
    {
        string name = reader.current;
        return PageManager.isValid && PageManager.instance.mainContext?.hierarchy.last?.name == name;
    }
}
