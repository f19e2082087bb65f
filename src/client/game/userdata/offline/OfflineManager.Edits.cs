using System;
using System.IO;
using System.Linq;
using Engine;
using proto;

namespace Paperlight;

/// <summary>
/// What the player can still change. The save file is written first: when the disk will not take it, the player is told and
/// everything stays as it was. Who gives an <c>again</c> lets them try again at once, and is called when they do.
/// </summary>
public partial class OfflineManager
{
    /// <param name="left">Called when the player leaves it.</param>
    public bool SaveUserName(string name, Action? again = null, Action? left = null) => EditUser(user => user.name = name, again, left);

    public bool SaveUserComment(string comment, Action? again = null) => EditUser(user => user.comment = comment, again);

    public bool SaveProfileCardId(int cardid) => EditUser(user => user.profile_cardid = cardid);

    public bool SaveUserTitle(int usertitleid, Action? again = null)
    {
        var title = PlayerData.Store?.user_user_title.FirstOrDefault(row => row.user_titleid == usertitleid);
        return EditStatus(status =>
        {
            status.select_user_titleid = usertitleid;
            status.select_user_title_param = title?.user_title_param ?? status.select_user_title_param;
        }, again);
    }

    public bool SaveFavoriteCharas(FavoriteCharaInfo[] infos) => EditStatus(status =>
    {
        foreach (var info in infos)
            SetFavoiteInfo(status, info.idx, info);
    });

    public bool RemoveFavoriteChara(int index) => EditStatus(status => SetFavoiteInfo(status, index, new FavoriteCharaInfo()));

    /// <summary>Changes the player's record in the store and nothing else. Slots are counted from 0 to 5; there are no others.</summary>
    public void SetFavoiteInfo(int index, FavoriteCharaInfo info)
    {
        if (PlayerData.Store?.user_status is { } status)
            SetFavoiteInfo(status, index, info);
    }

    /// <summary>Replaces both lists of favourite cards.</summary>
    public bool SaveFavoriteCards(int[] battle_cardids, int[] assist_cardids) => Edit(PlayerData.Store?.user_favorite_card, favorites =>
    {
        favorites.battle_cardids = FavoriteCards.Write(battle_cardids);
        favorites.assist_cardids = FavoriteCards.Write(assist_cardids);
    }, "_user_favorite_card", KEY_OFFLINE_USER_FAVORITE_CARD);

    /// <summary>Adds one card to the favourites of its kind, or takes it out.</summary>
    public bool SaveFavoriteCard(int cardid, bool is_assist, bool is_registration)
    {
        var favorites = PlayerData.Store?.user_favorite_card;
        var battle = FavoriteCards.Read(favorites?.battle_cardids);
        var assist = FavoriteCards.Read(favorites?.assist_cardids);
        ref var changed = ref is_assist ? ref assist : ref battle;
        changed = [.. changed.Where(id => id != cardid), .. is_registration ? new[] { cardid } : []];
        return SaveFavoriteCards(battle, assist);
    }

    /// <summary>A run that does not beat the best changes nothing but the file.</summary>
    public bool SaveRunGameScore(EndRunGameSendData send_data)
    {
        runGameBestScore ??= new GetRunGameBestScoreReceiveData();
        runGameBestScore.best_score_info ??= new RunGameBestScoreInfo();
        return Edit(runGameBestScore.best_score_info, best =>
        {
            if (best.high_score >= send_data.total_score)
                return;
            best.high_score = send_data.total_score;
            best.stage_clear_count = send_data.stage_clear_count;
            best.enemy_kill_count = send_data.enemy_kill_count;
            best.bread_get_count = send_data.bread_get_count;
            best.bread_ex_get_count = send_data.bread_ex_get_count;
        }, null, KEY_OFFLINE_RUNGAME_BEST_SCORE, () => SaveRunGameScore(send_data));
    }

    public GetRunGameBestScoreReceiveData? GetRunGameScore() => runGameBestScore;

    public GetUserProfileReceiveData? GetUserProfile() => userProfile;

    private bool EditUser(Action<UserInfo> change, Action? again = null, Action? left = null) =>
        Edit(PlayerData.Store?.user, change, "_user", KEY_OFFLINE_USER_INFO, again, left);

    private bool EditStatus(Action<UserStatusInfo> change, Action? again = null) =>
        Edit(PlayerData.Store?.user_status, change, "_user_status", KEY_OFFLINE_USER_STATUS_INFO, again);

    /// <summary>Managers share the record with the store, so it is the record itself that changes, once a changed copy is safe.</summary>
    private bool Edit<T>(T? record, Action<T> change, string? member, string file_name, Action? again = null, Action? left = null)
        where T : class, IRecord, new()
    {
        record ??= new T();
        var changed = Json.Read<T>(Json.Write(record));
        change(changed);
        try
        {
            if (!isUnsaved)
                folder.Write(file_name, changed);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"A change could not be saved: {error.Message}");
            if (again is null)
                GameScreens.Current.Message("SystemMessage", GameScreens.Current.WhyNotSaved(error), null);
            else
                GameScreens.Current.SaveError(error, again, left);
            return false;
        }
        change(record);
        if (member is not null)
            SetDiffField(member, record);
        RenewProfile();
        return true;
    }

    private static void SetFavoiteInfo(UserStatusInfo status, int index, FavoriteCharaInfo info) =>
        SavedRecords.SetFavorite(status, index + 1, new OfflineUserFavoriteInfo
        {
            charaid = info.charaid,
            cardid = info.cardid,
            card_effect_on = info.card_effect_on,
            costumeid = info.costumeid,
            costume_anime_on = (sbyte)info.costume_anime_on,
        });
}
