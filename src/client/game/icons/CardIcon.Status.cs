namespace Paperlight;

/// <summary>A card as a small picture with what matters about it.</summary>
public partial class CardIcon
{
    /// <summary>What the line below the picture tells. The player's choice is stored by number.</summary>
    public enum Status
    {
        Rank,
        Grade,
        AttackType,
        Str,
        Int,
        Vit,
        Mind,
        Power,
        LimitBreak,
        AddDamage,
        Hp,
        Dex,
    }
}
