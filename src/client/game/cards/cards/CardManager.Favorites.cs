using System;
using proto;

namespace Paperlight;

/// <summary>The cards that the player marked as favourites.</summary>
public partial class CardManager
{
    /// <summary>Replaces the favourites of both kinds.</summary>
    /// <param name="cb_warning">With the number and text of what was refused.</param>
    public void SendFavoriteCard(
        int[] battle_cardids,
        int[] assist_cardids,
        int battle_num,
        int assist_num,
        Action<FavoriteCardReceiveData>? cb_success,
        Action<int, string>? cb_warning)
    {
        bool saved = OfflineManager.isValid && OfflineManager.instance.SaveFavoriteCards(battle_cardids, assist_cardids);
        if (saved)
            cb_success?.Invoke(new FavoriteCardReceiveData());
    }

    /// <summary>Adds one card to the favourites of its kind, or takes it out.</summary>
    /// <inheritdoc cref="SendFavoriteCard"/>
    public void SendFavoriteCardSingle(
        int favorites_card_id,
        bool is_assist,
        bool is_registration,
        Action<FavoriteCardSingleReceiveData>? cb_success,
        Action<int, string>? cb_warning)
    {
        bool saved = OfflineManager.isValid && OfflineManager.instance.SaveFavoriteCard(favorites_card_id, is_assist, is_registration);
        if (saved)
            cb_success?.Invoke(new FavoriteCardSingleReceiveData());
    }
}
