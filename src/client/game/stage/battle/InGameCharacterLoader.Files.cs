using Engine;
using Quarn;
using Quarn.Collections;

namespace Paperlight;

/// <summary>The files of which a character in battle is made.</summary>
public partial class InGameCharacterLoader
{
    /// <summary>Marks the special moves that belong to the second character of a card.</summary>
    private const string combiSPExtention = "_x";

    private const string MotionFolder = "off/one/chara_anim_battle/";
    private const string EventFolder = "off/one/chara_event_battle/";

    private static readonly string[] motionFiles = ["motion_battle", "camera_battle", "face_battle"];

    /// <summary>Chooses what all characters share.</summary>
    public static void CheckAddFiles(AssetBundleFiles files)
    {
        Add(files, MotionFolder + "anim_ctrl");
        Add(files, MotionFolder + "anim_event");
    }

    /// <summary>Chooses what a card needs, for both of its characters where it has two.</summary>
    public static void CheckAddFilesCard(AssetBundleFiles files, BattleCardContainer.Item? card)
    {
        if (card is null)
            return;
        var specials = new List<string>();
        SkillContainer.instance.GetSkillSpNames(card, specials);
        string special = specials.Count > 0 ? specials.datas[0] : "";
        string ofSecond = card.isCombinationChara && special.Length > 0 ? special + combiSPExtention : "";
        AddCharacter(card.modelid, card.animid, card.eventid, card.spEventid);
        if (card.isCombinationChara)
            AddCharacter(card.subModelid, card.subAnimid, card.subEventid, card.subSpEventId);

        // What is not given is numbered like what comes before it.
        void AddCharacter(int model, int motion, int events, int specialEvents)
        {
            motion = motion != 0 ? motion : model;
            events = events != 0 ? events : motion;
            _CheckAddFilesCard(files, model, motion, events, specialEvents != 0 ? specialEvents : events, special, ofSecond);
        }
    }

    /// <summary>Chooses what one character needs. Special moves without a name are passed over.</summary>
    public static void _CheckAddFilesCard(
        AssetBundleFiles files, int modelId, int animId, int eventId, int spEventId, string spName, string spNameCombi)
    {
        Add(files, GetModelPath(modelId));
        if (animId > 0)
        {
            foreach (string kind in motionFiles)
            {
                Add(files, $"{MotionFolder}{kind}_{animId:D9}");
                AddSpecials($"{MotionFolder}{kind}_{animId:D9}");
            }
        }

        if (eventId > 0)
            Add(files, $"{EventFolder}anim_event_{eventId:D9}");
        if (spEventId > 0)
            AddSpecials($"{EventFolder}anim_event_{spEventId:D9}");

        void AddSpecials(string name)
        {
            if (spName.Length > 0)
                Add(files, $"{name}_{spName}");
            if (spNameCombi.Length > 0)
                Add(files, $"{name}_{spNameCombi}");
        }
    }

    private static string GetModelPath(int id) => $"xor/one/chara_model_base/model_base_{id:D9}";

    private static void Add(AssetBundleFiles files, string bundle) => files.Add(bundle, true, true, true);
}
