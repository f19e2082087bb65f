namespace Paperlight;

public partial class CardInventoryManager
{
    /// <summary>One place of a list: a card, or the way to take a card out of a deck.</summary>
    public class InventoryData
    {
        public Type type;
        public BattleCardData? battleCardData;
        public AssistCardData? assistCardData;

        /// <summary>The card cannot be chosen here.</summary>
        public bool is_noselect;

        public enum Type
        {
            Character = 0,
            Remove = 1,
        }

        internal CardData? card => (CardData?)battleCardData ?? assistCardData;
    }
}
