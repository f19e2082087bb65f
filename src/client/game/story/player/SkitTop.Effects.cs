using System.Collections.Generic;
using System.Numerics;
using Quarn;

namespace Paperlight;

/// <summary>Effects of scripts and of moods, by the words that can stop them.</summary>
public partial class SkitTop
{
    private readonly Dictionary<string, List<EffectCtrl>> effects = new();

    /// <summary>Those that were stopped, and are still seen for a while.</summary>
    private readonly List<EffectCtrl> fading = new();

    /// <summary>Those that belong to what was said last.</summary>
    private readonly List<EffectCtrl> currentEmotionList = new();

    private void OnPlayEffect(string name, EffectCtrl effect)
    {
        if (!effects.TryGetValue(name, out var playing))
            effects.Add(name, playing = new List<EffectCtrl>());
        playing.Add(effect);
        effect.OnEnd += ended =>
        {
            playing.Remove(ended);
            fading.Remove(ended);
            currentEmotionList.Remove(ended);
        };
    }

    private void OnStopEffect(string name)
    {
        foreach (var effect in TakeEffects(name))
        {
            if (effect == null)
                continue;
            fading.Add(effect);
            effect.Stop();
        }
    }

    private void OnDeleteEffect(string name) => Delete(TakeEffects(name));

    private void DeleteEffects()
    {
        foreach (string name in new List<string>(effects.Keys))
            OnDeleteEffect(name);
        Delete([.. fading]);
        fading.Clear();
    }

    /// <summary>Effects that end call back, and must not find the list that is gone through.</summary>
    private EffectCtrl[] TakeEffects(string name) => effects.Remove(name, out var playing) ? playing.ToArray() : [];

    private static void Delete(EffectCtrl[] ended)
    {
        foreach (var effect in ended)
        {
            if (effect != null)
                effect.Delete();
        }
    }

    /// <summary>Shows a mood beside a figure.</summary>
    private void ShowEmotion(StoryText.Item row, Actor actor)
    {
        if (!EffectManager.isValid)
            return;
        EffectManager.instance.LoadAhead(row.effect);
        var canvas = GetCanvasItem(EmotionLayer);
        if (EffectManagerEx.instance.PlayOneShot2D(Vector3.Zero, row.effect, canvas, actor.RectTransform) is not { } effect || effect == null)
            return;
        OnPlayEffect($"{actor.Name}.effect", effect);
        effect.Transform.LocalPosition = new Vector3(actor.effectOffset, 0f);
        currentEmotionList.Add(effect);
    }

    private void ClearEmotion()
    {
        if (currentEmotionList.Count == 0)
            return;
        var ended = currentEmotionList.ToArray();
        currentEmotionList.Clear();
        Delete(ended);
    }
}
