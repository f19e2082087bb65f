using System.Collections;
using System.Collections.Generic;

namespace Engine;

/// <summary>All running routines, resumed once a frame in the order in which they were started.</summary>
internal static class Routines
{
    private static readonly List<Routine> running = new();
    private static readonly Queue<Routine> released = new();

    internal static Routine Start(Component owner, IEnumerator steps)
    {
        var routine = new Routine(owner, steps);
        if (owner.life != EngineObject.Life.Alive || !owner.SceneObject.ActiveInScene)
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
        if (owner.routines is not { Count: > 0 } ended)
            return;
        // A "finally" block may start new ones, which are not meant.
        owner.routines = null;
        for (int i = ended.Count - 1; i >= 0; i--)
            ended[i].Stop();
    }

    /// <summary>Takes those who waited for a routine that has ended; they go on in this very frame.</summary>
    internal static void LetGoOn(List<Routine> waiters)
    {
        foreach (var waiter in waiters)
            released.Enqueue(waiter);
    }

    internal static void Run()
    {
        ResumeReleased();
        int count = running.Count;
        for (int i = 0; i < count; i++)
        {
            running[i].Resume();
            ResumeReleased();
        }

        running.RemoveAll(static routine => routine.IsDone);
    }

    /// <summary>Resumes those whose awaited routine has ended since the last call.</summary>
    internal static void ResumeReleased()
    {
        while (released.TryDequeue(out var next))
            next.Resume();
    }

    internal static void Reset()
    {
        while (running.Count > 0)
        {
            var last = running[^1];
            running.RemoveAt(running.Count - 1);
            last.Stop();
        }

        released.Clear();
    }
}
