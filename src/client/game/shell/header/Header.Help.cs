/*
 * Answers the header's help and how-to buttons, whose events Header.OnEvent passes on to OpenHelp
 * and OpenSubTutorial. Both act on what the help and subTutorial properties hold at that moment.
 * OpenHelp uses the help value as an index into address endings taken from OutGameSettings and
 * shows the web page that results. OpenSubTutorial chooses between an event to the main context, a
 * system page and PlayTips, which leaves the rest to TutorialManager.
 */
using static Paperlight.Header.SubTutorial;

namespace Paperlight;

/// <summary>Where the help and how-to buttons lead.</summary>
public partial class Header
{
    /// <summary>By <see cref="Help"/>.</summary>
    private string[]? helpshortcut_tags;

    /// <summary>The help page of a screen.</summary>
    public enum Help
    {
        /// <summary>
        /// At -1 it leaves 0 to Home, so that the other values serve as indexes into the array of
        /// GetHelpTags.
        /// </summary>
        None = -1,
        Home,
        MyChara,
        Character,
        Character_DeckBuild,
        Character_CharacterList,
        CharacterGrowUp,
        CharacterGrowUp_StatusUp,
        CharacterGrowUp_RankUp,
        CharacterGrowUp_SkillUp,
        CharacterGrowUp_LimitBreak,
        CharacterGrowUp_AbilityUp,
        Story,
        StoryGrow,
        StorySide,
        FreeQuest,
        Dungeon,
        Arena,
        ArenaTrinity,
        Gacha,
        Shop_NormalShop,
        Shop_DungeonShop,
        Shop_ArenaShop,
        Shop_ArenaTrinityShop,
        Shop_FreeQuestShop,
        Shop_GuildShop,
        Shop_CharacterShop,
        Shop_LimitedShop,
        Shop_GuildBattleShop,
        Shop_RepublishShop,
        Shop_RecaptureShop,
        Shop_ArenaClass,
        Spot,
        EventRaid,
        EventRaid_Rescue,
        EventScenario,
        Guild,
        Memories,
        GuildBattle,
        OmnivoGacha,
        GuildLeagueBattle,
        WorldStepupCount,
        LoginBonusCampaign,
        GuildBattlePrediction,
        RecaptureBattle,
        ArenaLeague,
        ArenaLeagueTournament,
        ArenaLeaguePrediction,
        CharacterAward,
        CharacterGrowUp_AwakenSkillUp,
        Shop_AwakenStatus,
        OmnivoChallenge,
        Quiz,
        Trial,
        InviteFriend,
        StoryOriginal,
        FactionGrowRank,
        RunGame,
    }

    /// <summary>Plays the how-to of the present screen.</summary>
    public void PlayTips()
    {
        // The number of the enum value is the key, as it is for the "how_to" texts, so renumbering
        // SubTutorial would change what is played.
        if (TutorialManager.isValid)
            TutorialManager.instance.PlaySubTutorial((int)subTutorial, false, null, false);
    }

    /// <summary>
    /// Must keep the order of Help, entry for entry: a tag added or moved here alone shifts the
    /// later screens to wrong pages. Some names differ between the two, such as Shop_ArenaClass and
    /// Shop_ArenaClassShop, so compare places and not names.
    /// </summary>
    private static string[] GetHelpTags(HelpShortCut tags) =>
    [
        tags.Home, tags.MyChara, tags.Character, tags.Character_DeckBuild, tags.Character_CharacterList, tags.CharacterGrowUp,
        tags.CharacterGrowUp_StatusUp, tags.CharacterGrowUp_RankUp, tags.CharacterGrowUp_SkillUp, tags.CharacterGrowUp_LimitBreak,
        tags.CharacterGrowUp_AbilityUp, tags.Story, tags.StoryGrow, tags.StorySide, tags.FreeQuest, tags.Dungeon, tags.Arena,
        tags.ArenaTrinity, tags.Gacha, tags.Shop_NormalShop, tags.Shop_DungeonShop, tags.Shop_ArenaShop, tags.Shop_ArenaTrinityShop,
        tags.Shop_FreeQuestShop, tags.Shop_GuildShop, tags.Shop_CharacterShop, tags.Shop_LimitedShop, tags.Shop_GuildBattleShop,
        tags.Shop_RepublishShop, tags.Shop_RecaptureShop, tags.Shop_ArenaClassShop, tags.Spot, tags.EventRaid, tags.EventRaid_Rescue,
        tags.EventScenario, tags.Guild, tags.Memories, tags.GuildBattle, tags.OmnivoGacha, tags.GuildLeagueBattle, tags.WorldStepupCount,
        tags.LoginBonusCampaign, tags.GuildBattlePrediction, tags.RecaptureBattle, tags.ArenaLeague, tags.ArenaLeagueTournament,
        tags.ArenaLeaguePrediction, tags.CharacterAward, tags.CharacterGrowUp_AwakenSkill, tags.Shop_AwakenStatusShop,
        tags.OmnivoChallenge, tags.Quiz, tags.Trial, tags.InviteFriend, tags.StoryOriginal, tags.FactionGrowRank, tags.RunGame,
    ];

    private void OpenHelp()
    {
        // Help.None is -1 and would throw as an index below.
        if (!isHelp || !OutGameSettings.isValid)
            return;
        var settings = OutGameSettings.instance;
        // Built once for this header; tags changed in the settings after that are not seen.
        helpshortcut_tags ??= GetHelpTags(settings.helpShortCut);
        // The tag is joined to the address as it stands, with no separator. For Help.Story, which
        // is 11, the ending is element 11, tags.Story.
        var page = new WebViewSetting
        {
            isWebView = settings.help.isWebView,
            isUrlJoinSv = settings.help.isUrlJoinSv,
            title = settings.help.title,
            url = settings.help.url + helpshortcut_tags[(int)help],
        };
        // Has to come before Busy, because Unbusy is only handed on through ShowWebsite; leaving
        // later would keep the header busy.
        if (page.url.Length == 0)
            return;
        Busy();
        Utility.ShowWebsite(page, Unbusy);
    }

    private void OpenSubTutorial()
    {
        switch (subTutorial)
        {
            // OnEvent answers an event of the same name, but this one goes to the main context,
            // where the page can show its own how-to. Without a main context nothing happens.
            case SubTutorial.Page:
                PageManager.instance.mainContext?.PostEvent("SubTutorial");
                break;
            case SubTutorial.GuildBattle or GuildBattle2:
                PageManager.instance.mainContext?.PostEvent("SubTutorialMenu");
                break;
            // These share one page and differ only in the text, found by the value's number. A
            // value that is not listed goes to PlayTips instead.
            case CharacterGrowUp_RankUp or CharacterGrowUp_LimitBreak or CharacterGrowUp_AbilityUp or StorySide_Chara or StorySide_Side
                or Shop_NormalShop or Shop_LimitedShop or StorySide_Event or Shop_DungeonShop or Shop_ArenaShop or Shop_FreeQuestShop
                or Shop_CharacterShop or CharacterGrowUp_StatusUp or CharacterGrowUp_SkillUp or SubTutorial.Story or Story_HardMode
                or Shop_ArenaTrinityShop or Shop_GuildShop or Shop_GuildBattleShop or Shop_RepublishShop or Shop_RecaptureShop
                or Shop_ArenaClassShop or CharacterGrowUp_AwakenStatus or Shop_AwakenStatusShop or CharacterList_Combi:
                PageManager.instance.OpenSystemPage("CommonHowTo", null, Utility.Text("how_to", (int)subTutorial));
                break;
            default:
                PlayTips();
                break;
        }
    }
}
