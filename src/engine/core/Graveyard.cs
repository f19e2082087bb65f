using System.Collections.Generic;

namespace Engine;

/// <summary>What was destroyed in this frame and waits for its last hooks.</summary>
internal static class Graveyard
{
    private static readonly List<EngineObject> doomed = new();
    private static readonly List<(EngineObject Target, double At)> later = new();

    internal static void Add(EngineObject target) => doomed.Add(target);

    internal static void DestroyLater(EngineObject target, float delay) => later.Add((target, Time.ExactNow + delay));

    internal static void Bury(EngineObject target)
    {
        if (doomed.Remove(target))
            target.Bury();
    }

    internal static void BuryAll()
    {
        for (int i = later.Count - 1; i >= 0; i--)
        {
            if (later[i].At > Time.ExactNow)
                continue;
            var target = later[i].Target;
            later.RemoveAt(i);
            EngineObject.Destroy(target);
        }

        // Last hooks may destroy more, which then goes in this frame too.
        for (int i = 0; i < doomed.Count; i++)
            doomed[i].Bury();
        doomed.Clear();
    }

    internal static void Reset()
    {
        BuryAll();
        later.Clear();
    }
}
