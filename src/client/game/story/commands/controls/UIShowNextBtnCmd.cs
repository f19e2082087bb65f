using System;

namespace Skit;

/// <summary>"show_nextbtn,SHOW": shows or hides the button that goes on.</summary>
public class UIShowNextBtnCmd(Action<bool>? exec) : Command("show_nextbtn")
{
    public override bool Exec(Reader reader)
    {
        if (exec is null)
            return false;
        reader.Pop(out int show, 1);
        exec(show != 0);
        return true;
    }
}
