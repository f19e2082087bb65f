/*
 * Walks the event lists of animation or timeline data and has the effect managers load what those
 * events will play. The public overloads initialise the data, then pass each list on to the one
 * that looks at single events.
 */
using Engine;
using Quarn;
using EventInfo = Quarn.ProceduralEventData.EventInfo;
using ID = Paperlight.ProceduralEventFormat.ID;

namespace Paperlight;

/// <summary>Loads effects before their events want them.</summary>
public static partial class PlayEffectEventFormat
{
    public static void CacheEffects(AnimEventData data)
    {
        // Comes before the lists are read, as in the overload for timelines.
        data.Initialize();
        CacheEffects(data, data.stateInfos);
        CacheEffects(data, data.clipInfos);
    }

    public static void CacheEffects(TimeEventData data)
    {
        data.Initialize();
        CacheEffects(data, data.timelineInfos);
    }

    public static void CacheEffects(ProceduralEventData event_data, EventInfo[] event_infos)
    {
        if (!EffectManager.isValid)
            return;
        foreach (var info in event_infos)
        {
            // Two kinds name their effect by a template in the data's object table, PLAY_EFFECT by
            // a string. A missing template is passed over.
            var template = (ID)info.enumValue is ID.PLAY_EFFECT_OBJ or ID.PLAY_EFFECT2D ? GetTemplate(info, event_data) : null;
            if (template != null)
                EffectManagerEx.instance.LoadAhead("", template);
            else if ((ID)info.enumValue == ID.PLAY_EFFECT)
                EffectManager.instance.LoadAhead(info.GetStringParamSafe(0) ?? "");
        }
    }

    private static void CacheEffects(ProceduralEventData data, ProceduralEventData.ProceduralInfo[] lists)
    {
        foreach (var list in lists)
            CacheEffects(data, list.eventInfos);
    }
}
