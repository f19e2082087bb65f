using Engine;
using Paperlight;

namespace Skit;

/// <summary>"omikuji_talk,LINE": who hands out the fortune says a line, until the player has read it.</summary>
public class OmikujiTalkCmd() : Command("omikuji_talk")
{
    private static OmikujiResult? Fortune => OmikujiResult.instanse.Alive is { } fortune ? fortune : null;

    public override bool Exec(Reader reader)
    {
        if (Fortune is { } fortune)
        {
            reader.Pop(out int id);
            fortune.OnMessage(id);
        }

        return true;
    }

    public override bool Update() => Fortune is { } fortune && fortune.OnUpdate();
}
