using System;
using Paperlight;

namespace Skit;

/// <summary>
/// "control,SHOW,MASK": shows or hides the menu button. The mask says when: 1 for a story that is played, 2 for one that is played
/// again from the memories, 4 in front of the page "Ads".
/// </summary>
/// <param name="exec">Whether the line counts now, and whether the button is to be seen.</param>
public class UIControlCmd(Action<bool, bool>? exec) : Command("control")
{
    private const int Always = 255;

    private static int Situation
    {
        get
        {
            if (StoryManager.isValid && StoryManager.instance.isMemories)
                return 2;
            return PageManager.isValid && PageManager.instance.mainContext?.hierarchy.last?.name == "Ads" ? 4 : 1;
        }
    }

    public override bool Exec(Reader reader)
    {
        if (exec is null)
            return false;
        reader.Pop(out int show, 1);
        reader.Pop(out int mask, Always);
        exec((mask & Situation) != 0, show != 0);
        return true;
    }
}
