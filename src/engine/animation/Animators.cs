using System.Collections.Generic;

namespace Engine;

/// <summary>Everything that plays clips by itself.</summary>
internal static class Animators
{
    private static readonly List<Animator> due = new();

    internal static List<Animator> Active { get; } = new();

    internal static List<SimpleAnimation> Simple { get; } = new();

    internal static void Run(AnimatorUpdate mode)
    {
        // Behaviours may switch others on and off.
        int first = due.Count;
        due.AddRange(Active);
        for (int i = first; i < due.Count; i++)
        {
            if (due[i].UpdateMode == mode && due[i].IsActiveAndEnabled)
                due[i].Advance(Time.Delta);
        }

        due.RemoveRange(first, due.Count - first);
    }

    internal static void RunFrame()
    {
        Run(AnimatorUpdate.Frame);
        for (int i = 0; i < Simple.Count; i++)
            Simple[i].RunFrame();
    }
}
