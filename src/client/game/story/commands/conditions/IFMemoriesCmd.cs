using Paperlight;

namespace Skit;

/// <summary>"if_memories,[YES],[NO]": whether the story is played again from the memories.</summary>
public class IFMemoriesCmd() : ConditionCmd("if_memories")
{
    protected override bool Test(Reader reader) => StoryManager.isValid && StoryManager.instance.isMemories;
}
