using System;
using Engine;
using Quarn;
using Quarn.Collections;

namespace Paperlight;

/// <summary>Carries out the timed events that play and end effects.</summary>
public static partial class PlayEffectEventFormat
{
    /// <summary>The first number of such an event.</summary>
    [Flags]
    public enum Flags
    {
        Position = 1,
        Rotation = 2,
        Scale = 4,
        OneShot = 8,
        Attach = 16,
        Target = 32,
        Camera = 64,
        RotateToOwner = 128,
    }

    /// <summary>Loads the effects of all these events before they are needed.</summary>
    public static void CacheEffects(AnimEventData data)
    {
    }

    public static void CacheEffects(TimeEventData data)
    {
    }

    public static void CacheEffects(ProceduralEventData event_data, ProceduralEventData.EventInfo[] event_infos)
    {
    }

    /// <summary>Null when nothing plays. Whoever asked keeps a looping effect until it is deleted.</summary>
    public static EffectCtrl? OnProceduralEvent_PLAY_EFFECT(
        out bool is_loop,
        ProceduralEventData.EventInfo event_info,
        Transform? xform,
        int layer,
        IPlayEffectEventFormat? format_interface,
        bool is_target_self,
        Transform? owner)
    {
        is_loop = false;
        return null;
    }

    public static EffectCtrl? OnProceduralEvent_PLAY_EFFECT_OBJ(
        ProceduralEventData evend_data,
        out bool is_loop,
        ProceduralEventData.EventInfo event_info,
        Transform? xform,
        int layer,
        IPlayEffectEventFormat? format_interface,
        bool is_target_self,
        Transform? owner)
    {
        is_loop = false;
        return null;
    }

    public static EffectCtrl? OnProceduralEvent_PLAY_EFFECT2D(
        ProceduralEventData evend_data,
        out bool is_loop,
        ProceduralEventData.EventInfo event_info,
        int layer,
        IPlayEffectEventFormat? format_interface,
        Transform? owner)
    {
        is_loop = false;
        return null;
    }

    public static void OnProceduralEvent_DELETE_EFFECT(ProceduralEventData.EventInfo event_info, List<EffectCtrl> list, bool is_immediate)
    {
    }

    /// <summary>Ends the first effect of that name, or every one without a name.</summary>
    public static void DeleteEffect(List<EffectCtrl>? list, string? name, bool is_immediate)
    {
    }

    public static void DeleteEffects(List<EffectCtrl>? list, bool is_immediate)
    {
    }
}
