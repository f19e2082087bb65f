using System;
using Engine;

namespace Quarn;

/// <summary>How the effects that play move on, and where they go when they have ended.</summary>
public partial class EffectManager
{
    /// <summary>
    /// The effects of one pass and the use that each was in when it began: on the way any of them may end, start anew or be gone.
    /// </summary>
    private readonly Collections.List<(EffectCtrl Effect, int Run)> passing = new();

    protected override void OnFrame() => OnUpdate(false);

    protected override void OnFixedFrame() => OnUpdate(true);

    private void OnUpdate(bool is_fixed)
    {
        for (int i = effects.Count - 1; i >= 0; i--)
        {
            var effect = effects.datas[i];
            if (effect == null)
                effects.RemoveAt(i);
            else if (effect.isUpdatePhysics == is_fixed)
                passing.Add((effect, effect.run));
        }

        for (int i = 0; i < passing.Count; i++)
        {
            var (effect, run) = passing.datas[i];
            if (effect == null || effect.run != run)
                continue;
            if (effect.isActivateOnUpdate)
            {
                effect.isActivateOnUpdate = false;
                effect.SceneObject.SetActive(true);
            }

            // One that still sleeps may show the end of its last use.
            if (!effect.IsActiveAndEnabled)
                continue;
            Advance(effect);
            if (effect != null && effect.run == run && effect.isEnd)
                OnEnd(effect);
        }

        passing.Clear();
    }

    private static void Advance(EffectCtrl effect)
    {
        try
        {
            effect.OnUpdate();
        }
        catch (Exception error)
        {
            Log.Exception(error, effect);
        }
    }

    /// <summary>Takes an effect back that has ended or was deleted.</summary>
    private void OnEnd(EffectCtrl obj)
    {
        if (obj == null)
            return;
        obj.run++;
        obj.SceneObject.SetActive(false);
        RemoveUIEffectRenderers(obj);
        effects.Remove(obj);
        // A name that was forgotten meanwhile is loaded anew; until then nothing is to be found under it.
        if (disableEffectRecycling || !effectPool.TryGetValue(obj.Name, out var free))
        {
            Destroy(obj.SceneObject);
            return;
        }

        obj.Transform.SetParent(_transform, false);
        obj.OnEnd = null;
        if (free.IndexOf(obj) < 0)
            free.Add(obj);
    }

    /// <summary>Has an effect that lies between canvases blurred together with them.</summary>
    private void AddUIEffectRenderers(EffectCtrl ctrl, int sorting_order)
    {
        if (sorting_order > 0 && UISystemManager.isEffectedLayerEnabled && IsAmongCanvases(ctrl, sorting_order))
            UISystemManager.instance.rendererList.Add(ctrl.GetRenderers());
    }

    private void RemoveUIEffectRenderers(EffectCtrl ctrl)
    {
        if (ctrl.GetTopRenderer() is { } top && top.SortingOrder > 0 && UISystemManager.isValid && IsAmongCanvases(ctrl, top.SortingOrder))
            UISystemManager.instance.rendererList?.Remove(ctrl.GetRenderers());
    }

    private bool IsAmongCanvases(EffectCtrl ctrl, int sorting_order) =>
        (limitUIEffectSortingOrder <= 0 || sorting_order < limitUIEffectSortingOrder)
        && ctrl.GetTopRenderer().Alive is { } top
        && UISystemManager.IsUILayer(top.SceneObject.Layer);
}
