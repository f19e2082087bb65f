namespace Paperlight;

public partial class CharacterDetail
{
    /// <summary>What the page shows of a card.</summary>
    public class Detail
    {
        public int cardId;
        public int charaId;

        /// <summary>Whose profile it shows.</summary>
        public int profileCharaId;

        public int imgId;
        public string name = "";
        public string second_name = "";
        public Rarity rarity;

        /// <summary>As far as the card has risen: what its picture goes by.</summary>
        public int baseLimitBreakCount;

        /// <summary>As far as it is shown to have risen: what its stars and stats go by.</summary>
        public int limitBreakCount;

        public ElementType element;
        public Faction faction;
        public int rank = 1;
        public int exp;
        public int attackDir;

        /// <summary>The skill with which a battle card attacks.</summary>
        public int attackType;

        public int grade = 1;

        /// <summary>The rank of the character.</summary>
        public int cpRank = 1;

        public int[] skillRank = new int[5];
        public int[] potentialSkillRank = new int[3];
        public CardObtainType obtain;
        public bool is_favorite;

        /// <summary>The card is one that can awaken.</summary>
        internal bool isShowAwakenSkill;

        /// <summary>Two characters are on the card.</summary>
        internal bool isCombinationAwakening;

        /// <summary>What is shown, with everything in it.</summary>
        public CardData.Status status;

        public CardData.Status base_status;

        /// <summary>What awakening adds.</summary>
        public CardData.Status awaken_status;

        // What the ranks of the character and its faction have added. Awakening does not multiply it.
        public CardData.Status cp_status;
        public CardData.Status faction_status;

        /// <summary>The card is awake.</summary>
        internal bool enableAwakenStatus =>
            isShowAwakenSkill && limitBreakCount >= OutGameSettings.instance.cardSettings.awakenOpenLimitBreakCount;
    }
}
