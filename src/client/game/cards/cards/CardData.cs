namespace Paperlight;

/// <summary>A card as lists show it, owned or not, with all its numbers worked out.</summary>
public abstract class CardData
{
    /// <summary>How many pieces of this card the player has.</summary>
    public int limitBreakNum;

    /// <summary>How many pieces the card costs; 0 when it is owned.</summary>
    public int needNum;

    /// <summary>1 for an owned card, 2 for one that the player can have for pieces, 0 for any other.</summary>
    public int available;

    public bool isChallenged;
    public int rank;
    public int grade;
    public int limitBreakCount;

    /// <summary>More than 1 for a card that strikes in several directions; 0 for an assist card.</summary>
    public float arrow;

    /// <summary>Without what the card gained by awakening.</summary>
    public Status baseStatus;
    public Status status;

    /// <summary>What the card is worth in a pair of one element.</summary>
    public Status bonusStatus;

    /// <inheritdoc cref="bonusStatus"/>
    public Status bonusStatusEx;

    /// <summary>The player's own card; none for a card that is not owned.</summary>
    internal abstract OwnedCard owned { get; }

    internal abstract ICardRow row { get; }

    public bool IsCharacterBonus() => false;

    public struct Status
    {
        public int power;
        public long hp;
        public int str;
        public int vit;
        public int inte;
        public int mind;
        public int dex;
    }
}
