/*
 * Sets up the card managers on one scene object, over the store and the tables of a StoredPlayer,
 * for tests that need no running game. The constructor stores the constants, adds the managers and
 * then fills the tables. Tests put cards and items into Store afterwards and read the results from
 * the managers. Disposing it disposes the player.
 */
using System;
using Engine;
using Paperlight.Tests.MasterData;
using proto;

namespace Paperlight.Tests.Cards;

/// <summary>The managers of cards with the player's data and a few tables, small enough to reckon with.</summary>
internal sealed class CardGame : IDisposable
{
    /// <summary>
    /// Owns both the tables and the store that this class hands out.
    /// </summary>
    private readonly StoredPlayer player = new();

    public CardGame()
    {
        // The test of the list of all characters changes a price in Constants after this call, so
        // the store has to go on seeing this very object.
        Store.SetMemberByName("_server_const", Constants);
        var root = new SceneObject("cards");
        Settings = root.Add<OutGameSettings>();
        root.Add<ItemManager>();
        Cards = root.Add<CardManager>();
        Inventory = root.Add<CardInventoryManager>();
        Decks = root.Add<DeckManager>();
        // The rows lean on each other, so a changed key must be followed through. Character 1 has
        // the battle cards 100100001 and 500100002 and the assist card 200100001; characters 2 and
        // 3 have one battle card each, and 2 also an assist card. A skill id of 0 has no row in
        // skill.csv. Only Ssr has a limit break cost, 30 pieces for needNum4, and only 100100001
        // is listed for awakening. The reward "hand" leads to item 17, whose param1 is 5.
        Tables
            .Add("chara.csv", "key,name,kana,faction", "1,Suzu,すず,Magic", "2,Kaede,かえで,Science", "3,Ren,れん,MagicAndScience")
            .Add("charaalias.csv", "key,type,name,kana")
            .Add("item.csv", "key,type,statusup_param,param1",
                "1,Statusup,Str,0", "2,Statusup,Inte,0", "3,Statusup,Vit,0", "4,Statusup,Mind,0", "5,Statusup,Dex,0", "9,CardLimitBreak,,0",
                "17,CharaStatusStr,,5")
            .Add("battlecard.csv",
                "key,charaid,rarity,element,attackSkillid,skillid1,skillid2,statusTypeName,statusGrowName,hp_rank1,hp_rank220,str,inte,vit,mind,dex",
                "100100001,1,Ssr,Red,1,1,3,kind,warm,1000,220000,100,80,60,40,50",
                "100200001,2,R,Green,2,2,0,kind,warm,1000,220000,100,80,60,40,50",
                "100300001,3,N,RedEx,1,0,0,kind,warm,1000,220000,100,80,60,40,50",
                "500100002,1,Ur,Blue,2,0,0,kind,warm,1000,220000,100,80,60,40,50")
            .Add("assistcard.csv",
                "key,charaid,rarity,element,skillid1,statusTypeName,statusGrowName,hp_rank1,hp_rank220,str,inte,vit,mind,dex",
                "200100001,1,R,Red,4,kind,warm,1000,220000,100,80,60,40,50",
                "200200001,2,Sr,Purple,0,kind,warm,1000,220000,100,80,60,40,50")
            .Add("skill.csv", "key,type,description", "1,Normal,Heals a friend in ﾊﾙ", "2,Normal,Hits hard", "3,Special,Hits all",
                "4,Assist,Heals all")
            .Add("cardstatusgrowrate.json", """
                { "warm": [
                  { "statusRank": 1, "str": 10000, "inte": 10000, "vit": 10000, "mind": 10000, "dex": 10000 },
                  { "statusRank": 2, "str": 12000, "inte": 11000, "vit": 13000, "mind": 12500, "dex": 15000 } ] }
                """)
            .Add("cardstatusrankneeditem.json", """
                { "kind": [
                  { "statusRank": 1, "itemId1": 1, "itemId2": 1, "itemId3": 3, "itemId4": 4, "itemId5": 5 },
                  { "statusRank": 2, "itemId1": 2, "itemId2": 2, "itemId3": 2, "itemId4": 3, "itemId5": 5 } ] }
                """)
            .Add("cardlimitbreakparamrate.csv", "key,hp_rank1,str,inte,vit,mind,dex", "4,10000,10000,10000,10000,10000,10000",
                "5,12000,12000,12000,12000,12000,12000", "6,12500,12500,12500,12500,12500,12500")
            .Add("cardlimitbreakcost.csv", "key,needNum4", "Ssr,30")
            .Add("cardawakenstatusopen.csv", "key", "100100001")
            .Add("cardawakenstatusparam.json", """
                { "Hp": { "1": { "paramLimitBreak5": 100, "paramLimitBreak6": 200 } },
                  "StrInte": { "1": { "paramLimitBreak5": 100, "paramLimitBreak6": 200 } },
                  "Vit": { "1": { "paramLimitBreak5": 500 } }, "Mind": {} }
                """)
            .Add("factionrankstatus.csv", "key,str,inte,vit,mind,dex", "1,0,0,0,0,0", "2,3,3,3,3,2", "3,6,6,6,6,4")
            .Add("chararankbenefit.csv", "key,charaRankOpenRewardType1,charaRankOpenRewardIndexName1", "2,Story,hand", "3,Reward,hand")
            .Add("chararankreward.csv", "key,reward_type,reward_id", "hand,Item,17")
            .Add("string.json", """{ "card_name": { "1": "{0} – {1}" } }""");
    }

    public TableSet Tables => player.Tables;

    public DiffResultDataManager Store => player.Store;

    /// <summary>
    /// The limits end where the tables do: status ranks have rows for 1 and 2, faction ranks for 1
    /// to 3, and the columns of hit points reach rank 220. Raising a limit here calls for more rows
    /// there.
    /// </summary>
    public ServerConstInfo Constants { get; } = new()
    {
        card_status_type_node_rate = 40, user_rank_max = 220, card_status_rank_max = 2, assist_card_status_rank_max = 2, chara_rank_max = 3,
    };

    public OutGameSettings Settings { get; }

    public CardManager Cards { get; }

    public CardInventoryManager Inventory { get; }

    public DeckManager Decks { get; }

    public void Dispose() => player.Dispose();
}
