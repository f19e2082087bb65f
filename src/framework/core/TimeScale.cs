using Engine;
using Quarn.Collections;

namespace Quarn;

/// <summary>How fast game time runs, as several may wish it at once: the highest id has its way.</summary>
public static class TimeScale
{
    private static readonly IntKeyDictionary<float> dict = new(4);

    public static void Change(int id, float time_scale)
    {
        dict[id] = time_scale;
        Apply();
    }

    public static void Restore(int id)
    {
        dict.Remove(id);
        Apply();
    }

    public static void Clear()
    {
        dict.Clear();
        Apply();
    }

    /// <summary>Sets the engine's clock; without a wish time runs as it should.</summary>
    public static void Apply() => Time.Scale = dict.list.Count > 0 ? dict.list.Back.value : 1f;
}
