/*
 * Works out the numbers and tabs of the card page without a stage: the constructor fills a
 * CardGame with tiny tables and builds by hand just those parts of the page that are read.
 * OpenedDetail sets the static list and calls the page's two opening steps itself. The test then
 * puts health, attack, the awakening bonus and the visible tabs into one line of text and compares
 * that.
 */
using System;
using System.Linq;
using cache;
using Engine;
using Paperlight.Tests.Cards;
using proto;
using Quarn;
using Xunit;
using DisplayMode = Paperlight.CharacterDetail.DisplayMode;
using ParamMode = Paperlight.CharacterDetail.ParamMode;

namespace Paperlight.Tests.Pages.Cards;

/// <summary>What the page about a card works out, with tables that are small enough to reckon with.</summary>
public sealed class DetailTests : IDisposable
{
    private const int Suzu = 100100001;
    private const int SuzuAssists = 200100001;
    /// <summary>
    /// The page finds its tabs by their place in tgl_Tabs, so the order of these names counts.
    /// </summary>
    private static readonly string[] tabs = ["Status", "Skill", "LatentAbility", "AwakenSkill", "CombinationAwakening", "Profile"];

    private readonly CardGame game = new();
    private readonly OpenedDetail page;

    public DetailTests()
    {
        // A rate of 10000 leaves a value as it is, and 12000 makes it 1.2 times as much. The
        // awakening entries count in thousandths, so 100 adds a tenth. At limit break 5 health is
        // 1000 × 1.1 × 1.2 = 1320 and attack 60 × 1.1 × 1.2 = 79.2, shown as 79. Without the
        // awakening it would be 72, and the difference of 7.2 is shown as +07.
        game.Tables
            .Add("charaprofiledata.csv", "key")
            .Add("cardlimitbreakparamrate.csv", "key,hp_rank1,str,inte,vit,mind,dex", "1,10000,10000,10000,10000,10000,10000",
                "2,10000,10000,10000,10000,10000,10000", "4,10000,10000,10000,10000,10000,10000",
                "5,12000,12000,12000,12000,12000,12000", "6,12500,12500,12500,12500,12500,12500")
            .Add("cardawakenstatusparam.json", """
                { "Hp": { "1": { "paramLimitBreak5": 100, "paramLimitBreak6": 200 }, "2": { "rarity": "R", "paramLimitBreak5": 300, "paramLimitBreak6": 400 } },
                  "StrInte": { "1": { "paramLimitBreak5": 100, "paramLimitBreak6": 200 }, "2": { "rarity": "R", "paramLimitBreak5": 300, "paramLimitBreak6": 400 } },
                  "Vit": {}, "Mind": {} }
                """)
            .Add("string.json", """{ "deck_power": { "1": "{1}", "4": "{1}" }, "status_awaken_add": { "1": "+{0}" } }""");
        game.Store.user_chara.SetList([new() { charaid = 1, chara_rank = 2 }]);
        var root = new SceneObject("page", rect: true);
        page = root.Add<OpenedDetail>();
        (page.txt_Hp, page.txt_PhysicalAtk, page.txt_AwakenSkillAddStr) = (Text(), Text(), Text());
        page.go_AwakenSkillStatusBase = new SceneObject("awake", root.Transform);
        page.tgl_Tabs = [.. tabs.Select(name => new SceneObject(name, root.Transform, true).Add<ToggleEx>())];
        (page.StatusDigit, page.awakenAddStatusDigit, page.awakenAddStatusColor) = (6, 2, "#fff");

        TextEx Text() => new SceneObject("text", root.Transform, true).Add<TextEx>();
    }

    public void Dispose()
    {
        CharacterDetail.Forget();
        game.Dispose();
    }

    /// <summary>
    /// Limit break 0 means that the player has no such card, and it is shown like a fresh one. The
    /// health of Max and AwakenSkill stands as 1.2 to 1.4, which are the entries 200 and 400 for
    /// limit break 6. Assist cards lack the AwakenSkill tab, and a card shown alone lacks Profile.
    /// </summary>
    [Theory]
    [InlineData(Suzu, DisplayMode.List, 1, ParamMode.None, "1000 60 +00 Status,Skill,LatentAbility,AwakenSkill,Profile")]
    [InlineData(Suzu, DisplayMode.List, 5, ParamMode.None, "1320 79 +07 Status,Skill,LatentAbility,AwakenSkill,Profile")]
    [InlineData(Suzu, DisplayMode.List, 6, ParamMode.None, "1500 90 +15 Status,Skill,LatentAbility,AwakenSkill,Profile")]
    [InlineData(Suzu, DisplayMode.List, 0, ParamMode.None, "1000 60 +00 Status,Skill,LatentAbility,AwakenSkill,Profile")]
    [InlineData(Suzu, DisplayMode.List, 0, ParamMode.Max, "330000 173 +28 Status,Skill,LatentAbility,AwakenSkill,Profile")]
    [InlineData(Suzu, DisplayMode.List, 1, ParamMode.AwakenSkill, "385000 201 +56 Status,Skill,LatentAbility,AwakenSkill,Profile")]
    [InlineData(SuzuAssists, DisplayMode.List, 0, ParamMode.None, "1000 60 +00 Status,Skill,LatentAbility,Profile")]
    [InlineData(Suzu, DisplayMode.Card, 5, ParamMode.None, "1320 79 +07 Status,Skill,LatentAbility,AwakenSkill")]
    [InlineData(Suzu, DisplayMode.OtherCard, 1, ParamMode.None, "77 7 +00 Status,Skill,LatentAbility,AwakenSkill")]
    public void ACardIsShownAsItIsAndAsItCouldBe(int card, DisplayMode display, int limitBreak, ParamMode mode, string expected)
    {
        var info = new UserBattleCardInfo
        {
            battle_card_uniqid = 1, battle_cardid = card, card_grow_rank = 1, card_grow_status_rank = 1,
            card_grow_limit_break_count = (sbyte)limitBreak,
            card_grow_awaken_status_str_int_idx = 1, card_grow_awaken_status_hp_idx = 1,
        };
        // With 0 the store stays empty, so the page has to manage without a card of the player's.
        if (limitBreak > 0)
            game.Store.user_battle_card.SetList([info]);
        // Static, so every case sets it before the page opens, even when it is None.
        CharacterDetail.paramMode = mode;
        // Someone else's card brings its finished values along. The page must show 77 and 7 as
        // they are, without reckoning them from the tables.
        page.Open(card, display switch
        {
            DisplayMode.Card => info,
            DisplayMode.OtherCard => new BattleDeckCardCache
            {
                battle_card = new() { battle_cardid = card, card_grow = new() { rank = 9, status_rank = 2 } },
                battle_card_status = new() { hp_rank1 = 77, str = 7 },
            },
            _ => null,
        });
        // The bonus comes wrapped in colour tags, which would only clutter the expected text.
        string added = page.txt_AwakenSkillAddStr!.Content.Replace("<color=#fff>", "").Replace("</color>", "");
        string shown = string.Join(
            ',', page.tgl_Tabs.Where(static tab => tab.SceneObject.Active).Select(static tab => tab.SceneObject.Name));
        Assert.Equal(expected, $"{page.txt_Hp!.Content} {page.txt_PhysicalAtk!.Content} {added} {shown}");
        // These are static and must stand at zero once the page is filled, or they would carry
        // over into later reckonings.
        Assert.Equal((0, 0), (CardStatus.FIX_CP_RANK, CardStatus.FIX_FACTION_RANK));
    }

    /// <summary>
    /// Six digits hold at most 999999. One more is capped there and does not roll over to zeros.
    /// </summary>
    [Theory]
    [InlineData(999999, "999999")]
    [InlineData(1000000, "999999")]
    public void ACounterStopsAtNines(long number, string expected) => Assert.Equal(expected, CharacterDetail.CreateNumText(number, 6, 1));

    /// <summary>
    /// Gives the test a way in to the page's opening steps, which are otherwise run by the screens.
    /// </summary>
    private sealed class OpenedDetail : CharacterDetail
    {
        /// <param name="card">Shown as one of a list, when there is no source.</param>
        /// <param name="source">A card that is shown alone.</param>
        public void Open(int card, object? source)
        {
            // The list and the index are static and have to be set before OnPretreat runs.
            characterList = new() { card };
            currentListIndex = 0;
            var ev = new PageEvent();
            // The numbers are read by position: first whether it is an assist card, then the
            // display mode. Another player's card also goes in as Card, so only the type of the
            // source object tells the page that it is OtherCard.
            ev.ints.AddArray([CardId.IsAssist(card) ? 1 : 0, (int)(source is null ? DisplayMode.List : DisplayMode.Card), 1, 0]);
            if (source is not null)
                ev.objects.Add(source);
            OnPretreat(ev);
            OnInitialize(ev);
        }
    }
}
