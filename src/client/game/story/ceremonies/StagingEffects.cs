using System;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>The effects of shows. An empty name stands for none.</summary>
internal static class StagingEffects
{
    internal static void LoadAhead(params ReadOnlySpan<string> names)
    {
        if (!EffectManager.isValid)
            return;
        foreach (string name in names)
            EffectManager.instance.LoadAhead(name);
    }

    /// <summary>At a place of a page, with which it moves and closes.</summary>
    internal static EffectCtrl? Play(Transform? place, string name) =>
        place != null && name.Length > 0 && EffectManager.isValid ? PageEffects.Play(place, name) : null;

    /// <summary>At a place of the story, in front of everything.</summary>
    internal static void PlayInFront(RectTransform? place, string name) => Play(place, name, UIManager.instance.frontEffectCanvas);

    /// <summary>At a place of the story, between its stage and its figures.</summary>
    internal static void PlayOnStage(RectTransform? place, string name)
    {
        if (SkitTop.instanse.Alive is { } story)
            Play(place, name, story.GetCanvasItem(SkitTop.StageLayer));
    }

    private static void Play(RectTransform? place, string name, in CanvasItem canvas)
    {
        if (place != null && canvas.isValid && EffectManager.isValid)
            EffectManagerEx.instance.PlayOneShot2D(place.Position, name, canvas, place);
    }
}
