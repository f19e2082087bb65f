using System;
using Engine;
using Quarn;
using proto;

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
    public class ServerConst : ServerConstInfo
    {
        public int card_status_item_rank_max;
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
