using Engine;
using Quarn;

namespace Paperlight;

/// <summary>
/// Lends tweens to those who have nobody to advance them. What is lent stays lent when this component is replaced by another.
/// </summary>
public class TweenPool : Component
{
    private static readonly Lenient.List<Tween> tweens = new();
    private static readonly Lenient.List<Tween> autoTweens = new();
    private static readonly Lenient.List<Tween> release = new();

    /// <summary>
    /// Gives a tween that still has the settings of its last use. With <paramref name="auto_release"/> it goes back once it no
    /// longer plays, so play it at once; otherwise <see cref="Release"/> it.
    /// </summary>
    public static Tween Get(Tween.ValueType value_type, bool auto_release)
    {
        var tween = ObjectPool<Tween>.Get();
        tween.valueType = value_type;
        (auto_release ? autoTweens : tweens).Add(tween);
        return tween;
    }

    /// <summary>Takes a tween back in the next frame.</summary>
    public static void Release(Tween tween) => release.Add(tween);

    // What the callbacks borrow stands behind the place where the walk is.
    protected override void OnFrame()
    {
        for (int i = tweens.Count - 1; i >= 0; i--)
            tweens.datas[i].Update();
        for (int i = autoTweens.Count - 1; i >= 0; i--)
        {
            Tween? tween = autoTweens.datas[i];
            tween.Update();
            if (tween.isPlaying)
                continue;
            autoTweens.RemoveAt(i);
            ObjectPool<Tween>.Release(ref tween);
        }

        foreach (var returned in release)
        {
            Tween? tween = returned;
            tweens.Remove(tween);
            ObjectPool<Tween>.Release(ref tween);
        }

        release.Clear();
    }
}
