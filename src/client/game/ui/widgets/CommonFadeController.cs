using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Lets parts of a screen take turns. All that follow the common clock change together, on whatever screen they are.</summary>
public class CommonFadeController : Component
{
    public CanvasGroup?[] cmp_FadeObjects = [];

    /// <summary>Otherwise the turns begin when it is played.</summary>
    public bool isGlobalTimer = true;

    private readonly Tween tween = new(Tween.ValueType.Float);

    /// <summary>The part that is shown, or the one that comes.</summary>
    private int index;

    public bool isAnime { get; private set; }

    private static UISettings Settings => OutGameSettings.instance.uiSettings;

    /// <summary>One part alone stays.</summary>
    public void Play()
    {
        if (cmp_FadeObjects.Length < 2)
            return;
        isAnime = true;
        if (!isGlobalTimer)
            Anime();
    }

    /// <summary>Unless that is to happen at once, a change that has begun goes on to its end.</summary>
    public void Stop(bool is_immidiate)
    {
        isAnime = false;
        if (!is_immidiate)
            return;
        tween.Stop();
        Reset(index);
    }

    public void SetAllVisible(bool is_visible)
    {
        for (int i = 0; i < cmp_FadeObjects.Length; i++)
            SetAlpha(i, is_visible ? 1f : 0f);
    }

    public void SetFadeObjects(CanvasGroup?[] objects)
    {
        tween.Stop();
        cmp_FadeObjects = objects;
        Reset(0);
        if (!isGlobalTimer)
            Anime();
    }

    /// <summary>Shows what is to be seen so many seconds after the common clock began.</summary>
    internal void ShowAt(double seconds)
    {
        var (fade, interval, count) = (Settings.commonFadeTime, Settings.commonFadeInterval, cmp_FadeObjects.Length);
        double period = (double)fade + interval;
        if (count < 2 || period <= 0.0)
            return;
        double now = seconds % (period * count);
        index = int.Min((int)(now / period), count - 1);
        double within = now - index * period;
        float way = within < interval ? 0f : (float)((within - interval) / fade);
        Cross(index, (index + 1) % count, Settings.commonFadeCurve is { Key.Length: >= 2 } curve ? curve.Evaluate(way) : way);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Reset(0);
        Play();
    }

    protected override void OnFrame()
    {
        if (!isGlobalTimer)
            tween.Update();
        else if (isAnime)
            ShowAt(Time.Realtime);
    }

    private void Anime()
    {
        if (!isAnime || cmp_FadeObjects.Length < 2)
            return;
        int old = index;
        index = (old + 1) % cmp_FadeObjects.Length;
        tween.Stop();
        tween.onUpdate = () => Cross(old, index, tween.value.x);
        tween.onComplete = () =>
        {
            Cross(old, index, 1f);
            Anime();
        };
        tween.animationCurve = Settings.commonFadeCurve;
        tween.Play(new Float4(0f), new Float4(1f), Settings.commonFadeTime, Settings.commonFadeInterval);
    }

    private void Reset(int new_index)
    {
        index = (uint)new_index < (uint)cmp_FadeObjects.Length ? new_index : 0;
        Cross(index, index, 1f);
    }

    private void Cross(int old, int next, float way)
    {
        for (int i = 0; i < cmp_FadeObjects.Length; i++)
            SetAlpha(i, i == next ? way : i == old ? 1f - way : 0f);
    }

    private void SetAlpha(int i, float alpha)
    {
        if (cmp_FadeObjects[i].Alive is { } group)
            group.Alpha = alpha;
    }
}
