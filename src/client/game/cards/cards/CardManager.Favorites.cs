using System;
using proto;
using WarningCallback = proto.SocialsvProtoGen.RecvWarningCallback;

namespace Paperlight;

/// <summary>
/// The cards that the player marked as favourites. Without servers they are kept on this device. Should that fail, the player has been
/// told already, and the warning is <see cref="SvErr.None"/>: only the old lists have to come back.
/// </summary>
public partial class CardManager
{
    /// <summary>Replaces the favourites of both kinds.</summary>
    public void SendFavoriteCard(
        int[] battle_cardids,
        int[] assist_cardids,
        int battle_num,
        int assist_num,
        Action<FavoriteCardReceiveData>? cb_success,
        WarningCallback? cb_warning)
    {
        if (IsOffline)
        {
            Answer(OfflineManager.instance.SaveFavoriteCards(battle_cardids, assist_cardids), cb_success, cb_warning);
            return;
        }

        var request = new FavoriteCardSendData
        {
            favorites_battle_card_list = battle_cardids,
            favorites_assist_card_list = assist_cardids,
            favorites_battle_card_num = battle_num,
            favorites_assist_card_num = assist_num,
        };
        SocialsvProtoGen.Send(request, data => cb_success?.Invoke(data), cb_warning);
    }

    /// <summary>Adds one card to the favourites of its kind, or takes it out.</summary>
    public void SendFavoriteCardSingle(
        int favorites_card_id,
        bool is_assist,
        bool is_registration,
        Action<FavoriteCardSingleReceiveData>? cb_success,
        WarningCallback? cb_warning)
    {
        if (IsOffline)
        {
            Answer(OfflineManager.instance.SaveFavoriteCard(favorites_card_id, is_assist, is_registration), cb_success, cb_warning);
            return;
        }

        var request = new FavoriteCardSingleSendData
        {
            favorites_card_id = favorites_card_id,
            is_assist = Flag(is_assist),
            is_registration = Flag(is_registration),
        };
        SocialsvProtoGen.Send(request, data => cb_success?.Invoke(data), cb_warning);
    }

    private static bool IsOffline => OfflineManager.isValid && OfflineManager.instance.isFinishNetwork;

    private static void Answer<T>(bool isSaved, Action<T>? success, WarningCallback? warning) where T : new()
    {
        if (isSaved)
            success?.Invoke(new T());
        else
            warning?.Invoke((long)SvErr.None, "");
    }
}
