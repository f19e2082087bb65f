namespace Skit;

/// <summary>"if_ingame,[YES],[NO]": no battle is ever under way behind a story.</summary>
public class IFInGameCmd() : ConditionCmd("if_ingame")
{
    protected override bool Test(Reader reader) => false;
}
