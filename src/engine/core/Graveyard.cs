using System.Collections.Generic;

namespace Engine;

/// <summary>What was destroyed in this frame and waits for its last hooks.</summary>
internal static class Graveyard
{
    private static readonly List<EngineObject> doomed = new();
    private static readonly List<(EngineObject Target, double At)> later = new();

    internal static void Add(EngineObject target) => doomed.Add(target);

    internal static void DestroyLater(EngineObject target, float delay) => later.Add((target, Time.Now + delay));

    internal static void BuryAll()
    {
        DestroyWhatIsDue();
        // Last hooks may destroy more, which then goes in this frame too.
        for (int i = 0; i < doomed.Count; i++)
            doomed[i].Bury();
        doomed.Clear();
    }

    internal static void Reset()
    {
        later.Clear();
        BuryAll();
    }

    private static void DestroyWhatIsDue()
    {
        int kept = 0;
        for (int i = 0; i < later.Count; i++)
        {
            var entry = later[i];
            if (entry.At <= Time.Now + Time.Rounding)
                EngineObject.Destroy(entry.Target);
            else if (entry.Target != null)
                later[kept++] = entry;
        }

        later.RemoveRange(kept, later.Count - kept);
    }
}
