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
    private readonly Stack<IEnumerator> steps = new();
    private readonly Component owner;
    private Wait? wait;
    private Routine? awaited;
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
            DisposeSteps();
        Routines.Ended(owner, this);
    }

    /// <summary>Goes on as far as the waits allow. Gives false when nothing could move.</summary>
    internal bool Resume()
    {
        if (IsDone || running || !IsReady())
            return false;
        wait = null;
        awaited = null;
        running = true;
        try
        {
            while (!IsDone && Step())
            {
            }
        }
        finally
        {
            running = false;
        }

        if (IsDone)
            DisposeSteps();
        return true;
    }

    private bool IsReady()
    {
        if (Time.Frame < resumeFrame)
            return false;
        if (awaited is not null)
            return awaited.IsDone;
        return wait is null || IsOver(wait);
    }

    /// <summary>Runs to the next yield; true when what it yields costs no frame.</summary>
    private bool Step()
    {
        var current = steps.Peek();
        object? yielded;
        try
        {
            if (!current.MoveNext())
                return Leave();
            yielded = current.Current;
        }
        catch (Exception error)
        {
            Log.Exception(error, owner);
            Error = error;
            return Leave();
        }

        switch (yielded)
        {
            case IEnumerator nested:
                steps.Push(nested);
                return true;
            case Routine other when other.IsDone:
                return true;
            case Routine other:
                awaited = other;
                return false;
            case Wait other when IsOver(other):
                return true;
            case Wait other:
                wait = other;
                return false;
            default:
                resumeFrame = Time.Frame + 1;
                return false;
        }
    }

    private bool IsOver(Wait some)
    {
        try
        {
            return some.IsOver;
        }
        catch (Exception error)
        {
            Log.Exception(error, owner);
            return true;
        }
    }

    /// <summary>Ends the innermost steps; the ones around them go on at once.</summary>
    private bool Leave()
    {
        if (steps.Count > 0)
            Dispose(steps.Pop());
        if (steps.Count > 0)
            return true;
        if (!IsDone)
        {
            IsDone = true;
            Routines.Ended(owner, this);
        }

        return false;
    }

    private void DisposeSteps()
    {
        while (steps.Count > 0)
            Dispose(steps.Pop());
    }

    private void Dispose(IEnumerator ended)
    {
        try
        {
            (ended as IDisposable)?.Dispose();
        }
        catch (Exception error)
        {
            Log.Exception(error, owner);
        }
    }
}

/// <summary>All running routines, resumed once a frame in the order in which they were started.</summary>
internal static class Routines
{
    private static readonly List<Routine> running = new();
    private static bool someEnded;

    internal static Routine Start(Component owner, IEnumerator steps)
    {
        var routine = new Routine(owner, steps);
        if (!EngineObject.Exists(owner) || !owner.SceneObject.ActiveInScene)
        {
            Log.Warning($"{owner.SceneObject.Path}: a routine cannot start on an inactive object.");
            routine.Stop();
            return routine;
        }

        (owner.routines ??= new List<Routine>()).Add(routine);
        running.Add(routine);
        routine.Resume();
        return routine;
    }

    internal static void StopAll(Component owner)
    {
        if (owner.routines is null)
            return;
        while (owner.routines.Count > 0)
            owner.routines[^1].Stop();
    }

    internal static void Ended(Component owner, Routine routine)
    {
        owner.routines?.Remove(routine);
        someEnded = true;
    }

    /// <summary>Resumes what is ready; a routine that waited for one that ends in this pass goes on in it too.</summary>
    internal static void Run()
    {
        bool again = true;
        while (again)
        {
            again = false;
            someEnded = false;
            int count = running.Count;
            for (int i = 0; i < count; i++)
                running[i].Resume();
            again = someEnded;
        }

        running.RemoveAll(static routine => routine.IsDone);
    }

    internal static void Reset()
    {
        while (running.Count > 0)
        {
            var last = running[^1];
            running.RemoveAt(running.Count - 1);
            last.Stop();
        }
    }
}
