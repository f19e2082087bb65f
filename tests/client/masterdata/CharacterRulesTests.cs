/*
 * Checks rules about characters, cards and skills against a few small tables written out below.
 * The rows are chosen for their edges: an owner who does not exist, an alias for a missing card,
 * an empty skill slot. The rules are reached through each container's static instance, which the
 * table set fills and its disposal ends; xUnit makes a new set for every case.
 */
using System;
using System.Linq;
using Xunit;

namespace Paperlight.Tests.MasterData;

public sealed class CharacterRulesTests : IDisposable
{
    /// <summary>2 and 4 use the points of 1; 5 names a character who does not exist.</summary>
    private readonly TableSet tables = new TableSet()
        .Add("chara.csv", "key,name,short_name,cp_share_charaid",
            "1,Suzu of the Hill,Suzu,0", "2,Kaede,,1", "3,Ren,,0", "4,Toma,,1", "5,Nobody,,9")
        .Add("battlecard.csv", "key,charaid,skillid1,skillid2,skillid3,skillid4", "100111001,1,11,0,13", "100211001,2,11,12,13,14")
        .Add("assistcard.csv", "key,charaid", "200311001,3")
        .Add("charaalias.csv", "key,type,param,name,short_name,kana",
            "1,BattleCard,100111001,The Lantern Girl,,ひのこ", "2,Search,0,Ka e\u3000de,,かえで",
            "3,AssistCard,200399999,Gone,,きえた")
        .Add("skill.csv", "key,type,skill_motion",
            "11,Normal,SKILL_ATTACK", "12,Normal,SKILL_BUFF", "13,Special,SKILL_SP01", "14,Special,SKILL_SP01")
        .Add("cardawakenstatusopen.csv", "key", "100211001");

    public void Dispose() => tables.Dispose();

    [Theory]
    [InlineData(1, 1, "1 2 4")]
    [InlineData(2, 1, "1 2 4")]
    [InlineData(3, 3, "")]
    [InlineData(5, 0, "")]
    [InlineData(6, 0, "")]
    public void SharersOfPointsAreFoundFromEachOfThem(int chara, int owner, string sharers)
    {
        // The 0 stands for no owner, as for character 5, whose owner 9 has no row, and for 6, who
        // has no row at all.
        Assert.Equal(owner, CharaContainer.instance.GetCpShareChara(chara)?.key ?? 0);
        Assert.Equal(sharers, string.Join(' ', CharaContainer.instance.GetCpShareCharas(chara).Select(sharer => sharer.key)));
        // Character 5 still counts as sharing because a share is entered in its row, though no
        // owner or sharer is found.
        Assert.Equal(sharers.Length > 0 || chara == 5, CharaContainer.instance.IsCpShare(chara));
    }

    /// <summary>
    /// Hiragana and katakana match each other, capitals do not matter, and blanks are ignored on
    /// the alias side, the wide one in "Ka e de" included. An empty search finds nothing. Character
    /// 3 is not found because the card of its only alias has no row.
    /// </summary>
    [Theory]
    [InlineData(1, "ひの", true)]
    [InlineData(1, "ヒノコ", true)]
    [InlineData(1, "LanternGirl", true)]
    [InlineData(1, "lanterngirl", true)]
    [InlineData(2, "Kaede", true)]
    [InlineData(2, "", false)]
    [InlineData(3, "きえた", false)]
    [InlineData(9, "ひの", false)]
    public void ASearchedNameIsFoundInEitherKanaAndWithoutBlanks(int chara, string text, bool found) =>
        Assert.Equal(found, CharaAliasContainer.instance.IsContainName(chara, text));

    [Fact]
    public void ACardNamesItsCharacter()
    {
        var suzu = BattleCardContainer.instance.Get(100111001)!;
        var kaede = BattleCardContainer.instance.Get(100211001)!;
        // The alias replaces the card's name, and its empty short name falls back to that alias
        // rather than to Suzu; basename still gives the character's own name.
        Assert.Equal(("The Lantern Girl", "The Lantern Girl", "Suzu of the Hill"), (suzu.name(), suzu.shortName(), suzu.basename()));
        Assert.Equal(("Kaede", "Kaede"), (kaede.name(), kaede.shortName()));
        Assert.True(CharaAliasContainer.instance.IsAliasCard(100111001));
        Assert.False(CharaAliasContainer.instance.IsAliasCard(200311001));
    }

    /// <summary>Some rules stop at the first empty slot, others look behind it.</summary>
    [Fact]
    public void SkillsAreFoundInTheirSlots()
    {
        var gap = BattleCardContainer.instance.Get(100111001)!;
        var full = BattleCardContainer.instance.Get(100211001)!;
        // The slots of this card are 11, 0 and 13. The list of skills ends at the 0, and so does
        // the card's own search for a special skill, which gives null and -1. The container's
        // GetSpecial looks past the gap and finds 13.
        Assert.Equal([11], gap.skills());
        Assert.Null(gap.GetSpecialSkill(out int none));
        Assert.Equal(13, SkillContainer.instance.GetSpecial(gap)!.key);
        Assert.Equal((1, -1), (gap.GetSkillIndex(0), none));

        // Skills 13 and 14 are both special; the first one wins, and its slot, counted from 0, is
        // handed out.
        Assert.Equal((13, 2), (full.GetSpecialSkill(out int special)!.key, special));
        Assert.Equal([11, 12], full.GetNormalSkills().Select(skill => skill.key));
        Assert.Equal((12, 1), (full.GetNormalSkill(1, out int normal)!.key, normal));
        Assert.Null(full.GetNormalSkill(2, out _));
        Assert.Equal((false, true), (gap.IsAwakenSkill(), full.IsAwakenSkill()));

        var names = new Lenient.List<string>();
        SkillContainer.instance.GetSkillSpNames(full, names);
        SkillContainer.instance.GetSkillSpNames(gap, names);
        // Skills 13 and 14 share one motion, and both cards add to the same list, yet the name is
        // entered once.
        Assert.Equal(["sp01"], names);
    }

    /// <summary>
    /// SKILL_BUFFER must not pass for SKILL_BUFF, although it begins with it, whereas SKILL_SPARE
    /// does count as SPECIAL. Null gives NONE instead of throwing.
    /// </summary>
    [Theory]
    [InlineData("SKILL_BUFF", SKILL_MOTION.SKILL_BUFF)]
    [InlineData("SKILL_DEBUFF2", SKILL_MOTION.SKILL_DEBUFF2)]
    [InlineData("SKILL_SPARE", SKILL_MOTION.SPECIAL)]
    [InlineData("SKILL_BUFFER", SKILL_MOTION.NONE)]
    [InlineData(null, SKILL_MOTION.NONE)]
    public void AMotionIsTakenByItsWholeName(string? motion, SKILL_MOTION expected) =>
        Assert.Equal(expected, SkillContainerEx.GetSkillMotionEnum(motion));

    /// <summary>
    /// What counts is the id divided by 100000000. In these cases 1, 3 and 19 are battle cards and
    /// 20 is an assist card, while 21, 0 and negative ids are neither. Of the battle ids, 300111001
    /// is not a character's.
    /// </summary>
    [Theory]
    [InlineData(100000000, true, false, true)]
    [InlineData(300111001, true, false, false)]
    [InlineData(1900000000, true, false, true)]
    [InlineData(2000000000, false, true, true)]
    [InlineData(2100000000, false, false, false)]
    [InlineData(99999999, false, false, false)]
    [InlineData(-100000000, false, false, false)]
    public void TheKindOfACardStandsInFrontOfItsId(int card, bool isBattle, bool isAssist, bool isChara) =>
        Assert.Equal((isBattle, isAssist, isChara), (CardId.IsBattle(card), CardId.IsAssist(card), CardId.IsChara(card)));
}
