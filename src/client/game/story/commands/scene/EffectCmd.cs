using System;
using System.Numerics;
using Engine;
using Paperlight;
using Quarn;

namespace Skit;

/// <summary>
/// "WHO.effect,NAME,X,Y,LAYER,MIRROR": plays an effect on the screen or on a figure. "WHO.effect,stop" lets all of theirs fade away,
/// "WHO.effect,delete" takes them away.
/// </summary>
/// <param name="name">Who it is about.</param>
/// <param name="parent">Under which the effects lie.</param>
/// <param name="offset">Where they belong, seen from there.</param>
public class EffectCmd(string name, RectTransform parent, Vector2 offset) : Command($"{name}.effect")
{
    private const int ContainerLayer = 4;

    /// <summary>The canvases in front of which an effect can lie, as scripts number them.</summary>
    private static readonly int[] layers = [2, ContainerLayer, 5, 6];

    /// <summary>What waits for its effect to load.</summary>
    private Action? whenLoaded;

    /// <summary>With the word that the effect belongs to.</summary>
    public static Action<string, EffectCtrl>? OnPlay { get; set; }

    public static Action<string>? OnStop { get; set; }

    public static Action<string>? OnDelete { get; set; }

    public static Func<int, CanvasItem>? GetCanvasItem { get; set; }

    public override bool Exec(Reader reader)
    {
        string effect = reader.current;
        switch (effect)
        {
            case "stop":
                whenLoaded = null;
                OnStop?.Invoke(Name);
                break;
            case "delete":
                whenLoaded = null;
                OnDelete?.Invoke(Name);
                break;
            default:
                reader.Pop(out Vector2 place);
                reader.Pop(out int layer);
                reader.Pop(out int mirror);
                PlayWhenLoaded(effect, place, layer, mirror > 0);
                break;
        }

        return true;
    }

    public override bool Update()
    {
        if (EffectManager.isValid && EffectManager.instance.isLoading)
            return true;
        var played = whenLoaded;
        whenLoaded = null;
        played?.Invoke();
        return false;
    }

    /// <summary>One that a script begins with may still be on its way.</summary>
    private void PlayWhenLoaded(string effect, Vector2 place, int layer, bool isMirrored)
    {
        if (!EffectManager.isValid)
            return;
        EffectManager.instance.LoadAhead(effect);
        if (EffectManager.instance.isLoading && !EffectManager.instance.IsLoaded(effect))
            whenLoaded += () => Play(effect, place, layer, isMirrored);
        else
            Play(effect, place, layer, isMirrored);
    }

    private void Play(string effect, Vector2 place, int layer, bool isMirrored)
    {
        if (!EffectManager.isValid || parent == null)
            return;
        var canvas = GetCanvasItem?.Invoke((uint)layer < (uint)layers.Length ? layers[layer] : ContainerLayer) ?? default;
        if (!canvas.isValid)
            return;
        var played = EffectManagerEx.instance.PlayOneShot2D(Vector2.Zero, effect, canvas, parent);
        if (played == null)
            return;
        if (isMirrored)
            played.Transform.Rotate(new Vector3(0f, 180f, 0f));
        played.Transform.LocalPosition = new Vector3(place + offset, 0f);
        OnPlay?.Invoke(Name, played);
    }
}
