using Paperlight;

namespace Skit;

/// <summary>A word about one figure. Once that is gone, it does nothing.</summary>
public abstract class ActorCmd(string name, string word, Actor actor) : Command($"{name}.{word}")
{
    public override bool Exec(Reader reader) => actor == null || Exec(actor, reader);

    public override bool Update() => actor != null && IsBusy(actor);

    protected abstract bool Exec(Actor actor, Reader reader);

    protected virtual bool IsBusy(Actor actor) => false;
}
