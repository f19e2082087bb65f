using System;
using Engine;

namespace Skit;

/// <summary>
/// A word that leads the player to one element of the page below the story, and waits until it has been used. When there is no such
/// element, the script goes on at once.
/// </summary>
/// <typeparam name="TCommand">The command itself: each has hooks of its own.</typeparam>
/// <typeparam name="TElement">What it leads to.</typeparam>
public abstract class GuideCmd<TCommand, TElement>(string name) : Command(name)
    where TCommand : GuideCmd<TCommand, TElement>
    where TElement : EngineObject
{
    public static Action<TElement>? OnModal { get; set; }

    /// <summary>True until the player has used it.</summary>
    public static Func<bool>? WaitModal { get; set; }

    public override bool Exec(Reader reader)
    {
        var element = Find(reader);
        if (element == null)
            return false;
        OnModal?.Invoke(element);
        return true;
    }

    public override bool Update() => WaitModal?.Invoke() ?? false;

    protected abstract TElement? Find(Reader reader);
}
