/*
 * Plays a sound by its ID; without a readable ID or valid sound manager, the line does nothing.
 */
using Paperlight;

namespace Skit;

/// <summary>"se,play,ID": plays a sound.</summary>
public class SeCmd() : Command("se")
{
    public override bool Exec(Reader reader)
    {
        if (reader.current == "play" && reader.Pop(out long id) && SoundManagerEx.isValid)
            SoundManagerEx.instance.PlaySE(id);
        return true;
    }
}
