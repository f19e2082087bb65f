using System;
using System.Collections;
using System.Collections.Generic;

namespace Engine;

/// <summary>
/// A running sequence of steps. Yield null for the next frame, a <see cref="Wait"/>, another <see cref="Routine"/>
/// or a nested <see cref="IEnumerator"/>; a wait that is already over costs no frame.
/// </summary>
public sealed class Routine
{
    // A loop that only yields waits which are over would never give the frame back.
    private const int MostStepsAtOnce = 100_000;

    private readonly Stack<IEnumerator> steps = new();
    private readonly Component owner;
    private Wait? wait;
    private Routine? awaited;
    private List<Routine>? waiters;
    private int resumeFrame;
    private bool running;

    internal Routine(Component owner, IEnumerator first)
    {
        this.owner = owner;
        steps.Push(first);
    }

    /// <summary>Whether it has ended, in whatever way.</summary>
    public bool IsDone { get; private set; }

    /// <summary>What ended it early, when an exception did.</summary>
    public Exception? Error { get; private set; }

    public void Stop()
    {
        if (IsDone)
            return;
        IsDone = true;
        // Its own code may be what stops it; then it is disposed of as soon as that returns.
        if (!running)
            Finish();
    }

    /// <summary>Goes on as far as the waits allow.</summary>
    internal void Resume()
    {
        if (IsDone || running || Time.Frame < resumeFrame || awaited is { IsDone: false })
            return;
        awaited = null;
        running = true;
        for (int i = 0; !IsDone && Step(); i++)
        {
            if (i < MostStepsAtOnce)
                continue;
            Log.Warning($"{owner.SceneObject.Path}: a routine goes on and on without waiting.");
            resumeFrame = Time.Frame + 1;
            break;
        }

        running = false;
        if (IsDone)
            Finish();
    }

    /// <summary>Runs to the next yield; true when what it yields costs no frame.</summary>
    private bool Step()
    {
        try
        {
            if (wait is not null && !wait.IsOver)
                return false;
            wait = null;
            var current = steps.Peek();
            if (current.MoveNext())
                return Take(current.Current);
            (steps.Pop() as IDisposable)?.Dispose();
            IsDone |= steps.Count == 0;
            return true;
        }
        catch (Exception error)
        {
            Log.Exception(error, owner);
            Error = error;
            IsDone = true;
            return false;
        }
    }

    private bool Take(object? yielded)
    {
        switch (yielded)
        {
            case IEnumerator nested:
                steps.Push(nested);
                return true;
            case Wait other:
                wait = other;
                return true;
            case Routine { IsDone: true }:
                return true;
            case Routine other:
                awaited = other;
                (other.waiters ??= new List<Routine>()).Add(this);
                return false;
            default:
                resumeFrame = Time.Frame + 1;
                return false;
        }
    }

    /// <summary>Runs the "finally" blocks, innermost first, and lets those go on who waited for this.</summary>
    private void Finish()
    {
        while (steps.Count > 0)
        {
            try
            {
                (steps.Pop() as IDisposable)?.Dispose();
            }
            catch (Exception error)
            {
                Log.Exception(error, owner);
            }
        }

        owner.routines?.Remove(this);
        if (waiters is not null)
            Routines.LetGoOn(waiters);
    }
}
