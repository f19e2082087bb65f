using Engine;

namespace Skit;

/// <summary>"wait,SECONDS".</summary>
public class WaitCmd() : Command("wait")
{
    private double time;

    public override bool Exec(Reader reader)
    {
        if (reader.Pop(out float seconds))
            time = Time.Now + seconds;
        return true;
    }

    public override bool Update() => time > Time.Now;
}
