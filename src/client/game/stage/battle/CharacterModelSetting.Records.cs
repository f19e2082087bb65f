/*
 * Pairs a single scale with one switch for each condition it may apply to. GetScaleEffectNum of
 * the model asks Has about a condition and takes effectScaleNum if the answer is true, or 1 if
 * not. The pairing is written out by hand, so a further condition needs both a field and a line in
 * Has.
 */
using Engine;

namespace Paperlight;

public partial class CharacterModelSetting
{
    /// <summary>Which conditions show their effect in another size.</summary>
    [Authored]
    public class EffectScaleSetting
    {
        /// <summary>
        /// Shared by all conditions switched on below. With 1.5 here and only POISON set, Poison
        /// gives 1.5 and Bleed gives 1; left at 1, the switches change nothing.
        /// </summary>
        public float effectScaleNum = 1f;
        public bool MIRROR_ATTACK;
        public bool VOID_DAMAGE_AND_COUNTER;
        public bool VOID_DAMAGE_AND_COUNTER_FUNC;
        public bool VOID_DAMAGE_AND_COUNTER_MAGIC;
        public bool VOID_DAMAGE_AND_COUNTER_ALL;
        /// <summary>
        /// Answers for VoidDamageAndCounterFuncRandom, whose name differs from this one.
        /// </summary>
        public bool VOID_DAMAGE_AND_COUNTER_RANDOM;
        public bool VOID_SPECIAL_OR_COLLABO;
        public bool DAMAGE_ZERO;
        public bool ATTACK_DIR_3WAY;
        public bool PARALYSIS;
        public bool SHOCK;
        public bool FAINT;
        public bool FREEZE;
        public bool SILENCE;
        public bool ISOLATION;
        public bool SEAL;
        public bool CONFUSION;
        public bool CAN_NOT_PLACE_CELL;
        public bool ATTACK_DIR_FRONT;
        public bool BLEED;
        /// <summary>
        /// Answers for DexDotDamageMayDie, not for a condition of its own name.
        /// </summary>
        public bool BURN;
        public bool POISON;
        public bool REGEN;

        /// <summary>
        /// A condition without a line here, or a number that is no known condition, gives false and
        /// so keeps the normal size.
        /// </summary>
        public bool Has(BattleConditionType condition) => condition switch
        {
            BattleConditionType.VoidSpecialOrCollabo => VOID_SPECIAL_OR_COLLABO,
            BattleConditionType.DamageZero => DAMAGE_ZERO,
            BattleConditionType.AttackDir3way => ATTACK_DIR_3WAY,
            BattleConditionType.Paralysis => PARALYSIS,
            BattleConditionType.Shock => SHOCK,
            BattleConditionType.Faint => FAINT,
            BattleConditionType.Freeze => FREEZE,
            BattleConditionType.Silence => SILENCE,
            BattleConditionType.Isolation => ISOLATION,
            BattleConditionType.Seal => SEAL,
            BattleConditionType.Confusion => CONFUSION,
            BattleConditionType.AttackDirFront => ATTACK_DIR_FRONT,
            BattleConditionType.MirrorAttack => MIRROR_ATTACK,
            BattleConditionType.VoidDamageAndCounter => VOID_DAMAGE_AND_COUNTER,
            BattleConditionType.VoidDamageAndCounterFunc => VOID_DAMAGE_AND_COUNTER_FUNC,
            BattleConditionType.VoidDamageAndCounterMagic => VOID_DAMAGE_AND_COUNTER_MAGIC,
            BattleConditionType.VoidDamageAndCounterAll => VOID_DAMAGE_AND_COUNTER_ALL,
            BattleConditionType.VoidDamageAndCounterFuncRandom => VOID_DAMAGE_AND_COUNTER_RANDOM,
            BattleConditionType.CanNotPlaceCell => CAN_NOT_PLACE_CELL,
            BattleConditionType.Bleed => BLEED,
            BattleConditionType.DexDotDamageMayDie => BURN,
            BattleConditionType.Poison => POISON,
            BattleConditionType.Regen => REGEN,
            _ => false,
        };
    }
}
