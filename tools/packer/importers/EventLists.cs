using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Xml;
using System.Xml.Linq;
using Engine;
using Quarn;
using ID = Paperlight.ProceduralEventFormat.ID;

namespace Paperlight.Packer;

/// <summary>
/// Looks through the timed events of an asset: nobody would notice one of an unknown kind, without what it needs, or behind a later one,
/// except that nothing happens. Their times may be "first" and "last".
/// </summary>
internal static class EventLists
{
    private const string Time = nameof(ProceduralEventData.EventInfo.time);

    /// <summary>The least that an event must have: integers, numbers, texts, and names of objects that the asset lists.</summary>
    private static readonly Dictionary<ID, string> needs = new()
    {
        [ID.PLAY_EFFECT] = "t",
        [ID.PLAY_EFFECT_OBJ] = "o",
        [ID.PLAY_EFFECT2D] = "ot",
        [ID.MOVE_TO_TARGET_START] = "iin",
        [ID.ROTATE_TO_TARGET_START] = "iin",
        [ID.ROTATE_ANGLE_START] = "nn",
        [ID.ROTATE_RESET_TIME] = "n",
        [ID.APPLY_ROOT_MOTION] = "i",
        [ID.SET_ANIMATOR_TRIGGER] = "t",
        [ID.SET_ANIMATOR_BOOL] = "ti",
        [ID.PLAY_SE] = "t",
        [ID.PLAY_SE_OBJ] = "o",
        [ID.SET_MODEL_VISIBLE] = "ii",
    };

    /// <summary>Notes what is wrong, and writes the limits of time as the numbers that they are.</summary>
    internal static void Check(TemplateSource source, SourceErrors errors)
    {
        var objects = source.Root.Elements(nameof(ProceduralEventData.objectDatas)).Select(static each => Text(each, "name")).ToHashSet();
        foreach (var list in source.Root.Elements())
        {
            float before = ProceduralEventData.firstFrameTime;
            foreach (var each in list.Elements(nameof(ProceduralEventData.ProceduralInfo.eventInfos)))
            {
                string written = Text(each, Time);
                float time = ReadTime(each);
                if (time < before)
                    Refuse("it comes before the event above it");
                before = time;
                if (!Enum.TryParse(Text(each, "name"), out ID kind) || kind.ToString() != Text(each, "name"))
                    Refuse("there is no such kind of event");
                else if (needs.TryGetValue(kind, out string? needed) && FindMissing(each, needed, objects) is { } missing)
                    Refuse(missing);

                void Refuse(string what) =>
                    errors.Add(source.File, each is IXmlLineInfo place ? place.LineNumber : 1,
                        $"event \"{Text(each, "name")}\" at \"{written}\": {what}");
            }
        }
    }

    private static string Text(XElement of, string attribute) => of.Attribute(attribute)?.Value ?? "";

    private static float ReadTime(XElement info)
    {
        float? limit = Text(info, Time) switch
        {
            "first" => ProceduralEventData.firstFrameTime,
            "last" => ProceduralEventData.lastFrameTime,
            _ => null,
        };
        if (limit is { } known)
            info.SetAttributeValue(Time, known.ToString("R", CultureInfo.InvariantCulture));

        // What is no number is refused with the other fields.
        return limit ?? (float.TryParse(Text(info, Time), CultureInfo.InvariantCulture, out float time) ? time : 0f);
    }

    private static string? FindMissing(XElement info, string needed, HashSet<string> objects)
    {
        string[] texts = Values(nameof(ProceduralEventData.EventInfo.stringParams));
        if (Count("i") > Values(nameof(ProceduralEventData.EventInfo.intParams)).Length)
            return $"it needs {Count("i")} integers";
        if (Count("n") > Values(nameof(ProceduralEventData.EventInfo.floatParams)).Length)
            return $"it needs {Count("n")} numbers";
        if (Count("to") > texts.Length)
            return $"it needs {Count("to")} texts";
        return needed.StartsWith('o') && !objects.Contains(texts[0]) ? $"objectDatas has no \"{texts[0]}\"" : null;

        int Count(string kinds) => needed.Count(kinds.Contains);
        string[] Values(string field) => Text(info, field) is { Length: > 0 } text ? text.Split(';') : [];
    }
}
