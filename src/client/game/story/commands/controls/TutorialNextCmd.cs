using Paperlight;

namespace Skit;

/// <summary>"next_tutorial": until no page changes any more.</summary>
public class TutorialNextCmd() : DummyCmd("next_tutorial")
{
    public override bool Update() => PageManager.isValid && !PageManager.instance.isQuiet;
}
