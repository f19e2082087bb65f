using System;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>What stands in for the servers now that they are gone.</summary>
public class OfflineSettings : SceneSingleton<OfflineSettings>
{
    public Common common = new();
    public PlayerData playerData = new();
    public MotionViewer motionViewer = new();
    public ServerConst serverConst = new();
    public UserStory userStory = new();
    public Web web = new();

    [Authored]
    public class Common
    {
        public int serverEndYear;
        public int serverEndMonth;
        public int serverEndDay;
        public int serverEndHour;
        public int serverEndMinute;
        public int tagScheduleVersion;
        public string ArenaClassTournamentName = "";

        /// <summary>
        /// When the online service ended: a wall-clock time of the server's zone, though it is marked as UTC. Fields that are no date
        /// count as long ago.
        /// </summary>
        public DateTime serverEndTime
        {
            get
            {
                try
                {
                    return new DateTime(serverEndYear, serverEndMonth, serverEndDay, serverEndHour, serverEndMinute, 0, DateTimeKind.Utc);
                }
                catch (ArgumentOutOfRangeException)
                {
                    return default;
                }
            }
        }
    }

    /// <summary>What a new player starts with. Without any cards of a kind, or costumes, it is all that there are.</summary>
    [Authored]
    public class PlayerData
    {
        public int[] battleCards = [];
        public int[] assistCards = [];

        /// <summary>Those of the cards that have risen as far as they can, and are awake.</summary>
        public int[] grownCards = [];
        public string userName = "";
        public string userComment = "";
        public int[] userTitles = [];
        public int profileCard;
        public int[] costumes = [];

        /// <summary>The costumes in which characters live at home, one for each slot. Without any, the first card does.</summary>
        public int[] favorites = [];

        /// <summary>How events ended that are over, as <see cref="OfflineManager.CeremonieReceiveData"/>.</summary>
        public TextAsset? pastEvents;

        public Item[] items = [];
    }

    /// <summary>What lies in a new player's bag.</summary>
    [Authored]
    public class Item
    {
        public int id;
        public int number = 1;

        /// <summary>The card or the grade that it is for; 0 for most.</summary>
        public int parameter;
    }

    /// <summary>What the viewer of motions offers.</summary>
    [Authored]
    public class MotionViewer
    {
        public int[] stageIds = [];
        public int[] enemyIds = [];
    }

    /// <summary>Named as in the server's own record, which is filled from these.</summary>
    [Authored]
    public class ServerConst
    {
        public int date_change_hour;
        public int user_rank_max;
        public int chara_rank_max;
        public int card_status_rank_max;
        public int assist_card_status_rank_max;
        public int card_status_item_rank_max;
        public int card_status_type_node_rate;
        public int card_rank_exp_rate_rarity_n;
        public int card_rank_exp_rate_rarity_r;
        public int card_rank_exp_rate_rarity_sr;
        public int card_rank_exp_rate_rarity_ssr;
        public int card_rank_exp_rate_rarity_ur;
        public int card_exchange_need_material_num_n;
        public int card_exchange_need_material_num_r;
        public int card_exchange_need_material_num_sr;
        public int card_exchange_need_material_num_ssr;
        public int card_exchange_need_material_num_ur;

        /// <summary>What a card has in a pair of one element, in parts of 10000 of what it has alone.</summary>
        public int card_pair_bonus_rate_hp;

        public int card_pair_bonus_rate_str;
        public int card_pair_bonus_rate_inte;
        public int card_pair_bonus_rate_vit;
        public int card_pair_bonus_rate_mind;
        public int card_pair_bonus_rate_dex;
        public int card_power_hp_rate;
        public int card_power_attack_rate;
        public int card_power_defence_rate;
        public int card_power_dex_rate;
        public int card_power_dex_rate2;
        public int card_power_normal_skill_rate;
        public int card_power_special_skill_rate;
        public int card_power_assist_skill_rate;
        public int card_power_potential_skill_rate;
        public int run_game_play_need_play_point;
        public int run_game_life_point_start;
        public int run_game_life_point_max;
        public int run_game_score_rate_fever;
        public int run_game_score_bread_get;
        public int run_game_score_bread_ex_get;
        public int run_game_score_life_get;
        public int run_game_score_life_get_by_life_max;
        public int run_game_score_enemy_kill;
        public int run_game_score_stage_clear;
    }

    [Authored]
    public class UserStory
    {
        /// <summary>The stories that are open from the start, for earlier players too. Without any, all that there are.</summary>
        public int[] storyOpenIds = [];
    }

    /// <summary>Pages that came with the game, by their names in a folder.</summary>
    [Authored]
    public class Web
    {
        public string folder = "web/offline/";
        public string credit = "";
        public string agreement = "";
        public string license = "";
        public string law = "";
    }
}
