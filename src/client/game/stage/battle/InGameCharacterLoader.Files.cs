using Quarn;

namespace Paperlight;

/// <summary>The files of which a character in battle is made.</summary>
public partial class InGameCharacterLoader
{
    /// <summary>Marks the special moves that belong to the second character of a card.</summary>
    private const string combiSPExtention = "_x";

    private static readonly CharacterFolder folder = new("battle", "base");

    /// <summary>Chooses what all characters share.</summary>
    public static void CheckAddFiles(AssetBundleFiles files) => folder.AddShared(files);

    /// <summary>Chooses what a card needs, for both of its characters where it has two.</summary>
    public static void CheckAddFilesCard(AssetBundleFiles files, BattleCardContainer.Item? card)
    {
        if (card is null)
            return;
        var specials = new Lenient.List<string>();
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
        AssetBundleFiles files, int modelId, int animId, int eventId, int spEventId, string spName, string spNameCombi) =>
        folder.AddCharacter(files, modelId, animId, eventId, spEventId, spName, spNameCombi);
}
