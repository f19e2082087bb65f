/*
 * Describes a battle's state to the MessagePack library as nested classes of plain fields. With
 * whole numbers as keys, each object is written as an array and each key is a place in it, so the
 * names do not reach the bytes and may change, while the keys may not. SnapshotBenchmark fills
 * these classes from bytes written by the game's own packer, so every key and type must match what
 * that packer writes at that place. The classes and fields stay public because the library's
 * standard resolver handles only public ones.
 */
using System.Collections.Generic;
using MessagePack;

namespace Paperlight.Benchmarks.Wire;

/// <summary>The records of a battle's state as the MessagePack library would have them.</summary>
public static class SnapshotOfLibrary
{
    /// <summary>
    /// The root record, an array of ten values. A new field belongs at the next free key, since a
    /// gap in the keys is written as nil and takes up a place.
    /// </summary>
    [MessagePackObject]
    public class Game
    {
        [Key(0)] public int version;
        [Key(1)] public int turn_count;
        [Key(2)] public int wave_count_now;
        [Key(3)] public int enemy_deck_seed;
        [Key(4)] public string enemy_grow_name = "";
        [Key(5)] public int limit_time;
        /// <summary>
        /// The library writes an enum as its underlying number, so this is a list of numbers in the
        /// bytes.
        /// </summary>
        [Key(6)] public List<Rarity> drop_raritys = [];
        [Key(7)] public List<Player> players = [];
        [Key(8)] public List<SummonEnd> summon_end = [];
        [Key(9)] public BuffContainer buff_container = new();
    }

    /// <summary>
    /// Its lists of cards and cells hold nearly all of the measured data: ten cards and nine cells
    /// for each player.
    /// </summary>
    [MessagePackObject]
    public class Player
    {
        [Key(0)] public int userid;
        [Key(1)] public int objid;
        [Key(2)] public string name = "";
        [Key(3)] public GamePlayerType type;
        [Key(4)] public int rank;
        [Key(5)] public int card_change_remain_turn;
        [Key(6)] public string record = "";
        [Key(7)] public List<long> base_battle_params = [];
        [Key(8)] public List<Card> cards = [];
        [Key(9)] public List<Cell> cells = [];
    }

    /// <summary>
    /// With 21 values this array is past the 15 that fit a one-byte header, so its header takes
    /// three bytes.
    /// </summary>
    [MessagePackObject]
    public class Card
    {
        [Key(0)] public int objid;
        [Key(1)] public int cardid;
        [Key(2)] public CardGrow card_grow = new();
        [Key(3)] public int power;
        [Key(4)] public int wave_idx;
        [Key(5)] public int start_order;
        [Key(6)] public int cell_objid;
        [Key(7)] public int cell_pocket_idx;
        [Key(8)] public int order;
        [Key(9)] public int count_gauge_now;
        [Key(10)] public int count_gauge_max;
        /// <summary>
        /// Numbers are packed by size and not by declared type. The short only limits what can be
        /// read back: a larger number throws.
        /// </summary>
        [Key(11)] public short break_point;
        [Key(12)] public int break_point_dir;
        [Key(13)] public int break_count;
        [Key(14)] public int break_point_interval;
        [Key(15)] public List<long> base_battle_params = [];
        [Key(16)] public List<long> calc_battle_params = [];
        [Key(17)] public BattleStatus battle_status = new();
        [Key(18)] public List<AssistCard> assist_card = [];
        [Key(19)] public bool is_combination_awakening;
        [Key(20)] public bool is_combination_special_enhanced;
    }

    /// <summary>
    /// Shared by Card and AssistCard, so a changed key here moves values in both.
    /// </summary>
    [MessagePackObject]
    public class CardGrow
    {
        [Key(0)] public int rank;
        [Key(1)] public sbyte limit_break_count;
        [Key(2)] public List<int> skill_ranks = [];
        [Key(3)] public List<int> potential_skill_ranks = [];
        [Key(4)] public List<int> awaken_statuses = [];
    }

    /// <summary>
    /// Held by cards, assist cards and cells alike; a cell in the benchmark has an empty one, which
    /// still writes all its inner arrays.
    /// </summary>
    [MessagePackObject]
    public class BattleStatus
    {
        [Key(0)] public BuffBag buff_bag = new();
        [Key(1)] public SkillStatus skill_status = new();
    }

    /// <summary>
    /// The benchmark fills only the first list and save_battle_params; each of the others costs one
    /// byte as an empty array.
    /// </summary>
    [MessagePackObject]
    public class BuffBag
    {
        [Key(0)] public List<int> battle_param_ids = [];
        [Key(1)] public List<int> battle_condtion_ids = [];
        [Key(2)] public List<int> resist_condtion_ids = [];
        [Key(3)] public List<BattleParam> save_battle_params = [];
        [Key(4)] public List<BattleParam> save_unique_battle_params = [];
        [Key(5)] public List<BattleCondition> save_battle_conditions = [];
        [Key(6)] public List<BattleCondition> save_resist_conditions = [];
    }

    /// <summary>
    /// Used both in a card's BuffBag and in the battle's BuffContainer.
    /// </summary>
    [MessagePackObject]
    public class BattleParam
    {
        [Key(0)] public BattleParamType battle_param;
        [Key(1)] public long value;
        [Key(2)] public int per;
        [Key(3)] public bool is_fix;
        [Key(4)] public Buff buff = new();
    }

    /// <summary>
    /// Ends each BattleParam and each BattleCondition as a nested array, not as values spread into
    /// the record around it.
    /// </summary>
    [MessagePackObject]
    public class Buff
    {
        [Key(0)] public int id;
        [Key(1)] public int order;
        [Key(2)] public int src_id;
        [Key(3)] public long skill_custom_func_id;
        [Key(4)] public string skill_custom_func = "";
        [Key(5)] public int remain_turn;
        [Key(6)] public int remain_use_count;
    }

    [MessagePackObject]
    public class BattleCondition
    {
        [Key(0)] public BattleConditionType battle_condition;
        [Key(1)] public int value;
        [Key(2)] public int from_objid;
        [Key(3)] public Buff buff = new();
    }

    /// <summary>
    /// The benchmark gives each of the three lists three entries.
    /// </summary>
    [MessagePackObject]
    public class SkillStatus
    {
        [Key(0)] public List<bool> is_uses = [];
        [Key(1)] public List<int> remain_turn = [];
        [Key(2)] public List<int> remain_use_count = [];
    }

    /// <summary>
    /// Has fields in common with Card but at other places: base_battle_params is 4 here and 15
    /// there, so the two cannot share a base class with these keys.
    /// </summary>
    [MessagePackObject]
    public class AssistCard
    {
        [Key(0)] public int objid;
        [Key(1)] public int assist_cardid;
        [Key(2)] public CardGrow card_grow = new();
        [Key(3)] public BattleStatus battle_status = new();
        [Key(4)] public List<long> base_battle_params = [];
    }

    [MessagePackObject]
    public class Cell
    {
        [Key(0)] public int objid;
        [Key(1)] public short idx;
        [Key(2)] public CellAreaType area_type;
        [Key(3)] public short sp_gauge_point;
        [Key(4)] public BattleStatus battle_status = new();
    }

    /// <summary>
    /// Wraps a single list, and is still an array of one value around that list. The benchmark
    /// leaves summon_end empty, so this record and those nested below it add nothing to the times.
    /// </summary>
    [MessagePackObject]
    public class SummonEnd
    {
        [Key(0)] public List<SummonEndHand> hands = [];
    }

    [MessagePackObject]
    public class SummonEndHand
    {
        [Key(0)] public int card_objid;
        [Key(1)] public int chg_stack_card_objid;
        [Key(2)] public int cell_x;
        [Key(3)] public int cell_pocket_idx;
        [Key(4)] public List<SummonEndSkill> skill = [];
    }

    [MessagePackObject]
    public class SummonEndSkill
    {
        [Key(0)] public int idx;
        [Key(1)] public List<Choose> chooses = [];
    }

    [MessagePackObject]
    public class Choose
    {
        [Key(0)] public int idx;
        [Key(1)] public List<int> objids = [];
    }

    /// <summary>
    /// Stays at its initial values in the benchmark: two zeros and four empty lists.
    /// </summary>
    [MessagePackObject]
    public class BuffContainer
    {
        [Key(0)] public int id_count;
        [Key(1)] public int order_count;
        [Key(2)] public List<BattleParam> battle_params = [];
        [Key(3)] public List<BattleParam> unique_battle_params = [];
        [Key(4)] public List<BattleCondition> battle_conditions = [];
        [Key(5)] public List<BattleCondition> resist_conditions = [];
    }
}
