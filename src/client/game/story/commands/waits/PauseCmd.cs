using Engine;

namespace Skit;

/// <summary>A word that waits for something, and at least for a moment, so that what it waits for can begin.</summary>
public abstract class PauseCmd(string name) : Command(name)
{
    private const float Moment = 0.1f;

    private Wait? moment;

    public override bool Exec(Reader reader)
    {
        moment = Wait.Seconds(Moment);
        return true;
    }

    public override bool Update() => moment is { IsOver: false } || IsWaiting();

    protected virtual bool IsWaiting() => false;
}
