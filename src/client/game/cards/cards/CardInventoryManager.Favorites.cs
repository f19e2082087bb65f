namespace Paperlight;

/// <summary>Which cards are the player's favourites.</summary>
public partial class CardInventoryManager
{
    private readonly FavoriteMarks favorites = new();

    /// <summary>The player marks cards in the list.</summary>
    public bool isFavoriteMode => favorites.isFavoriteMode;

    /// <summary>The player's changes are on their way; the next lists must not bring back the old ones.</summary>
    public bool isUpdateFavorite => favorites.isUpdateFavorite;

    /// <summary>As marked in the list.</summary>
    public Lenient.List<int> favoriteBattleCardIdList => favorites.GetMarked(isAssist: false);

    /// <inheritdoc cref="favoriteBattleCardIdList"/>
    public Lenient.List<int> favoriteAssistCardIdList => favorites.GetMarked(isAssist: true);

    /// <summary>As last stored.</summary>
    public Lenient.List<int> svFavoriteBattleCardIdList => favorites.GetStored(isAssist: false);

    /// <inheritdoc cref="svFavoriteBattleCardIdList"/>
    public Lenient.List<int> svFavoriteAssistCardIdList => favorites.GetStored(isAssist: true);

    /// <summary>Reads the stored favourites. It costs nothing while they are the same.</summary>
    public void UpdateSvFavoriteCardIdList() => favorites.Read();

    /// <param name="card_id">The card.</param>
    /// <param name="is_assist">Its kind.</param>
    /// <param name="is_detail">As it is stored, also while the player marks others in the list.</param>
    public bool IsFavoriteCard(int card_id, bool is_assist, bool is_detail) => favorites.Has(card_id, is_assist, is_detail);

    /// <summary>The player has marked other cards than are stored.</summary>
    public bool IsFavoriteChange() => favorites.HasChanged();

    /// <summary>Marks a card, or takes its mark away. False when that cannot be, and the player is told why.</summary>
    /// <inheritdoc cref="IsFavoriteCard"/>
    public bool RegFavoriteCard(int card_id, bool is_assist, bool is_detail) => favorites.Switch(card_id, is_assist, is_detail);

    /// <inheritdoc cref="FavoriteMarks.TellRefusal"/>
    internal static void TellRefusal(long error) => FavoriteMarks.TellRefusal(error);

    /// <summary>Begins to mark cards in the list, or ends it.</summary>
    /// <param name="is_reg">Whether the marks are kept then.</param>
    public void FavoriteFlagReset(bool is_reg) => favorites.SwitchMode(is_reg);

    /// <summary>The cards in a stored text; none in one that is damaged.</summary>
    public static int[] FavoriteFromJson(string? json) => FavoriteCards.Read(json);
}
