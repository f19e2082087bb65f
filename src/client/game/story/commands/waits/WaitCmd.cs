/*
 * Exec starts a timer and Update holds the script until it is over; without one, nothing waits.
 */
using Engine;

namespace Skit;

/// <summary>"wait,SECONDS".</summary>
public class WaitCmd() : Command("wait")
{
    private Wait? wait;

    public override bool Exec(Reader reader)
    {
        if (reader.Pop(out float seconds))
            wait = Wait.Seconds(seconds);
        return true;
    }

    public override bool Update() => wait is { IsOver: false };
}
