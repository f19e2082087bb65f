using System;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>
/// Frames that nobody sees follow one another without a pause: until the first page is there, and while pages change behind the fader.
/// </summary>
public partial class Main
{
    /// <summary>Whatever takes longer waits for somebody else, and is not sped up by busy frames.</summary>
    private const float LongestHurry = 5f;

    private IDisposable? hurry;
    private double coveredAt;

    private static bool IsHiddenAndBusy =>
        AppInitializer.state != AppInitializer.State.InitializedAssetBundle
        || (UISystemManager.instance is { isFadeOut: true, isFadeAnimPlaying: false }
            && PageSystemManager.instance is { isChanging: true });

    protected override void OnFrame()
    {
        if (!IsHiddenAndBusy)
        {
            EndHurry();
            coveredAt = Time.Realtime;
        }
        else if (Time.Realtime - coveredAt > LongestHurry)
        {
            EndHurry();
        }
        else
        {
            hurry ??= Time.Hurry();
        }
    }

    private void EndHurry()
    {
        hurry?.Dispose();
        hurry = null;
    }
}
