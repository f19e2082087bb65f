/*
 * Maps screens to their help pages by having one string field for each, which OutGameSettings
 * hands out through its helpShortCut. There is no lookup by name or number here: the code that
 * opens the help must pick the field itself, so a new screen needs both a field and a reader for
 * it.
 */
using Engine;

namespace Paperlight;

/// <summary>The help page of each screen.</summary>
[Authored]
public class HelpShortCut
{
    public string Home = "";
    public string MyChara = "";
    public string Character = "";
    /// <summary>
    /// An underscore sets a part of a screen below the screen itself: this one belongs to
    /// Character, which has a field of its own. Neither falls back to the other here.
    /// </summary>
    public string Character_DeckBuild = "";
    public string Character_CharacterList = "";
    public string CharacterGrowUp = "";
    public string CharacterGrowUp_StatusUp = "";
    public string CharacterGrowUp_RankUp = "";
    public string CharacterGrowUp_SkillUp = "";
    public string CharacterGrowUp_LimitBreak = "";
    public string CharacterGrowUp_AbilityUp = "";
    public string CharacterGrowUp_AwakenSkill = "";
    public string Story = "";
    public string StoryGrow = "";
    public string FreeQuest = "";
    public string StorySide = "";
    public string Dungeon = "";
    public string Arena = "";
    public string Arena_PrizeMeter = "";
    public string ArenaTrinity = "";
    public string ArenaTrinity_PrizeMeter = "";
    public string Gacha = "";
    /// <summary>
    /// The shops have only fields for the single kinds; there is no plain Shop field to use for a
    /// kind that is not listed.
    /// </summary>
    public string Shop_NormalShop = "";
    public string Shop_DungeonShop = "";
    public string Shop_ArenaShop = "";
    public string Shop_ArenaTrinityShop = "";
    public string Shop_FreeQuestShop = "";
    public string Shop_GuildShop = "";
    public string Shop_CharacterShop = "";
    public string Shop_LimitedShop = "";
    public string Shop_GuildBattleShop = "";
    public string Shop_RepublishShop = "";
    public string Shop_RecaptureShop = "";
    public string Shop_ArenaClassShop = "";
    public string Shop_AwakenStatusShop = "";
    public string Spot = "";
    public string EventRaid = "";
    public string EventRaid_Rescue = "";
    public string EventScenario = "";
    public string Guild = "";
    public string Memories = "";
    public string GuildBattle = "";
    public string OmnivoGacha = "";
    public string GuildLeagueBattle = "";
    public string WorldStepupCount = "";
    public string LoginBonusCampaign = "";
    public string GuildBattlePrediction = "";
    public string RecaptureBattle = "";
    /// <summary>
    /// The league's fields are written without an underscore, so the naming by underscore does not
    /// show that the next two belong with this one.
    /// </summary>
    public string ArenaLeague = "";
    public string ArenaLeagueTournament = "";
    public string ArenaLeaguePrediction = "";
    public string CharacterAward = "";
    public string OmnivoChallenge = "";
    public string Quiz = "";
    public string Trial = "";
    public string InviteFriend = "";
    public string StoryOriginal = "";
    public string FactionGrowRank = "";
    public string RunGame = "";
}
