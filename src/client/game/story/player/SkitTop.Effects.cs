using System.Collections.Generic;
using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

public partial class SkitTop
{
    /// <summary>Effects of scripts and of moods, by the words that can stop them.</summary>
    private sealed class Effects
    {
        private readonly Dictionary<string, List<EffectCtrl>> effects = new();

        /// <summary>Those that were stopped, and are still seen for a while.</summary>
        private readonly List<EffectCtrl> fading = new();

        /// <summary>Those that belong to what was said last.</summary>
        private readonly List<EffectCtrl> currentEmotionList = new();

        internal void OnPlayEffect(string name, EffectCtrl effect)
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

        internal void OnStopEffect(string name)
        {
            foreach (var effect in TakeEffects(name))
            {
                if (effect == null)
                    continue;
                fading.Add(effect);
                effect.Stop();
            }
        }

        internal void OnDeleteEffect(string name) => Delete(TakeEffects(name));

        internal void DeleteEffects()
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
        internal void ShowEmotion(string name, Actor actor, CanvasItem canvas)
        {
            if (!EffectManager.isValid)
                return;
            EffectManager.instance.LoadAhead(name);
            if (EffectManagerEx.instance.PlayOneShot2D(Vector3.Zero, name, canvas, actor.RectTransform).Alive is not { } effect)
                return;
            OnPlayEffect($"{actor.Name}.effect", effect);
            effect.Transform.LocalPosition = new Vector3(actor.effectOffset, 0f);
            currentEmotionList.Add(effect);
        }

        internal void ClearEmotion()
        {
            if (currentEmotionList.Count == 0)
                return;
            var ended = currentEmotionList.ToArray();
            currentEmotionList.Clear();
            Delete(ended);
        }
    }
}
