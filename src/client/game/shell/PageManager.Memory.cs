/*
 * Each public starter here hands a Do routine to StartRoutine and returns without waiting for it
 * to end. The light clean-up does its own work in steps over several frames, while the full one
 * leaves it to the system context; both call back last. Clearing effects runs at once, without a
 * routine.
 */
using System;
using System.Collections;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Lets go of what can be loaded again, and starts the game anew.</summary>
public partial class PageManager
{
    private const int FramesToSettle = 3;

    public void ClearMemory(Action? cb_complete = null) => StartRoutine(DoClearMemory(cb_complete));

    public IEnumerator DoClearMemory(Action? cb_complete)
    {
        // When the system context is null or of another type, nothing is cleared, but the callback
        // still runs.
        if (systemContext is PageContext context)
            yield return context.CallDoClearMemory();
        cb_complete?.Invoke();
    }

    public void ClearMemoryLight(bool clear_asset_cache, Action? cb_complete) =>
        StartRoutine(DoClearMemoryLight(clear_asset_cache, cb_complete));

    /// <summary>Spread over frames, so that nobody notices.</summary>
    protected override IEnumerator DoClearMemoryLight(bool clear_asset_cache, Action? cb_complete)
    {
        // Null when the cache is to stay or no load manager exists. The request is then skipped
        // and the waiting loop at the end stops at its first test.
        var cache = clear_asset_cache && AssetLoadManager.isValid ? AssetLoadManager.instance.cache : null;
        cache?.RequestClearCache();
        GC.Collect();
        for (int i = 0; i < FramesToSettle; i++)
            yield return null;
        yield return Resources.ReleaseUnused();
        while (cache is { isRequestingClearCache: true })
            yield return null;
        cb_complete?.Invoke();
    }

    /// <summary>For a change of scenes. <see cref="disableClearEffect"/> spares the effects once.</summary>
    public void ClearEffect()
    {
        if (disableClearEffect)
        {
            // The flag is used up by this call, so the next one clears again.
            disableClearEffect = false;
            return;
        }

        SceneObjectPoolBase.DeleteAllPools();
        if (!EffectManager.isValid)
            return;
        EffectManager.instance.Clear();

        // Every screen answers touches.
        EffectManager.instance.LoadAhead(TouchEffect.name);
    }

    public void ForceReset() => StartRoutine(DoForceReset());

    public IEnumerator DoForceReset()
    {
        yield return Scenes.LoadOverFrames("Reset");
    }
}
