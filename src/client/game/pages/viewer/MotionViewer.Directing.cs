/*
 * Receives the calls that acting characters make to their director and turns them into reactions
 * on the stage. EndDirection picks a reaction by the name of the motion shown, PlayReaction picks
 * the side it falls on, and _PlayReaction makes a single character act it out. Partners and
 * visibility are left to the cast. Only the player's first character can set off a reaction
 * through EndDirection or ReactionTarget, and not while the motion is changing.
 */
using System.Linq;
using static Paperlight.ProceduralEventFormat;

namespace Paperlight;

/// <summary>Answers those who act: lets others react, and hides who would be in the way.</summary>
public partial class MotionViewer : IBattleDirector
{
    /// <summary>
    /// Default and None have no case in _PlayReaction, so nothing is played for them. EndDirection
    /// does not choose Guard or Down; they come only from other callers.
    /// </summary>
    public enum REACTION_TYPE
    {
        Default = 0,
        None = 1,
        NormalDamage = 2,
        StrongDamage = 3,
        Guard = 4,
        Down = 5,
        Buff = 6,
        Debuff = 7,
        Heal = 8,
    }

    /// <summary>What a special skill does, by its first effect that counts most: blows, then harm, then help, then healing.</summary>
    public static REACTION_TYPE GetSpReactionType(SkillRankupParamContainer.Item? row)
    {
        if (row is null)
            return REACTION_TYPE.StrongDamage;
        // The place among the six does not matter, only the order of the questions below: a row
        // with a raised parameter in param1 and a lowered one in param3 gives Debuff. A row in
        // which nothing matches is treated like a missing one, as a strong blow.
        SkillRankupParam[] effects = [row.param1, row.param2, row.param3, row.param4, row.param5, row.param6];
        return effects.Any(static effect => effect is SkillRankupParam.DamagePhysicalUp or SkillRankupParam.DamageMagicalUp)
            ? REACTION_TYPE.StrongDamage
            : effects.Any(static effect => effect is >= SkillRankupParam.ParamDownBegin and <= SkillRankupParam.ParamDownEnd)
            ? REACTION_TYPE.Debuff
            : effects.Any(static effect => effect is >= SkillRankupParam.ParamUpBegin and <= SkillRankupParam.ParamUpEnd)
            ? REACTION_TYPE.Buff
            : effects.Contains(SkillRankupParam.HealValueUp) ? REACTION_TYPE.Heal
            : REACTION_TYPE.StrongDamage;
    }

    public InGameCharacterObject? GetCombiCharacter(InGameCharacterObject? chara) => cast.GetPartner(chara);

    public void EndDirection(InGameCharacterObject owner)
    {
        // The second character and the opponent also act and may report here; without this check
        // one motion could set off several reactions.
        if (showing.IsChanging || owner != mainCharaInfo.character)
            return;
        InGameManager.instance.ResetCharacterObjectSheder();
        // Motions with other names end without a reaction. Only buffs and debuffs send the camera
        // back to its default here.
        switch (showing.MotionName)
        {
            case "debuff" or "debuff_0" or "debuff_1" or "debuff_2":
                PlayReaction(REACTION_TYPE.Debuff);
                InGameCameraManager.instance!.PlayDefault();
                break;
            case "buff_0" or "buff_1" or "buff_2":
                PlayReaction(REACTION_TYPE.Buff);
                InGameCameraManager.instance!.PlayDefault();
                break;
            case "attack" or "skill_0_0" or "skill_set" or "stepin":
                PlayReaction(REACTION_TYPE.NormalDamage);
                break;
            case "skill_spX":
                // The name does not tell what a special skill does, so its effects are looked up
                // by the card's skillid2, or by 0 when no card is chosen.
                PlayReaction(GetSpReactionType(SkillRankupParamContainer.instance.Get(selectCardItem?.skillid2 ?? 0)));
                break;
        }
    }

    public void ReactionTarget(InGameCharacterObject owner)
    {
        // Meets only the opponent in the first place, where PlayReaction reaches the whole side.
        if (!showing.IsChanging && owner == mainCharaInfo.character)
            _PlayReaction(enemyCharaInfo.character, REACTION_TYPE.NormalDamage);
    }

    /// <summary>The side of the owner is never hidden as a whole. Everybody is seen again when the motion is over.</summary>
    public void SetActionModelVisible(SetModelVisible_Type type, bool visible, InGameCharacterObject? owner) =>
        cast.SetVisible(type, visible, owner);

    public void PlayReaction(REACTION_TYPE reaction)
    {
        // What helps falls on the player's side and all else on the enemy's: Heal plays on the
        // player's characters, Debuff on the opponent.
        int side = reaction is REACTION_TYPE.Buff or REACTION_TYPE.Heal ? playerSide : enemySide;
        cast.ForEachOf(side, character => _PlayReaction(character, reaction));
    }

    /// <summary>Draws everyone with or without an edge, and before or in their place.</summary>
    public void SwitchCharacterObjectSheder(bool outline, bool zShift) =>
        cast.ForEach(character => character.SwitchShader(outline, zShift));

    private static void _PlayReaction(InGameCharacterObject? chara, REACTION_TYPE reaction)
    {
        // ReactionTarget hands over the opponent's place as it is, and that may be empty.
        if (chara == null)
            return;
        switch (reaction)
        {
            case REACTION_TYPE.NormalDamage:
                chara.ActDamage(InGameCharacterObject.DamageType.Normal, false, false);
                break;
            case REACTION_TYPE.StrongDamage:
                chara.ActDamage(InGameCharacterObject.DamageType.Strong, false, false);
                break;
            case REACTION_TYPE.Guard:
                chara.ActDamage(InGameCharacterObject.DamageType.Guard, false, false);
                break;
            case REACTION_TYPE.Down:
                chara.ActDamage(InGameCharacterObject.DamageType.Down, false, false);
                break;
            case REACTION_TYPE.Buff:
                // Buff and debuff name the same parameter and differ in the sign of the value, 1
                // or -1; a debuff also makes the character act.
                chara.ShowBuffEffect(new() { battle_param = BattleParamType.Str, value = 1 });
                break;
            case REACTION_TYPE.Debuff:
                chara.ShowBuffEffect(new() { battle_param = BattleParamType.Str, value = -1 });
                chara.ActDebuffInfluence();
                break;
            case REACTION_TYPE.Heal:
                chara.ShowHealEffect();
                break;
        }
    }
}
