using System;
using System.Diagnostics.CodeAnalysis;
using System.IO;
using Engine;
using proto;
using Rows = proto.DiffResultDataManagerGen;

namespace Paperlight;

/// <summary>
/// Saves a whole copy of the player's data. The save before it stays in use until the new one is whole, and is kept after
/// that, so that nothing that happens here can cost the player their data.
/// </summary>
public partial class OfflineManager
{
    private const int NotSaved = -1;

    /// <summary>Why the last whole copy could not be saved, in words for the player.</summary>
    private string? saveFailure;

    private static readonly string[] listFiles =
    [
        KEY_OFFLINE_USER_BATTLE_CARD_INFO_LIST, KEY_OFFLINE_USER_ASSIST_CARD_INFO_LIST, KEY_OFFLINE_USER_FACTION_INFO_LIST,
        KEY_OFFLINE_USER_STORY_INFO_LIST, KEY_OFFLINE_USER_CHARA_INFO_LIST, KEY_OFFLINE_USER_COSTUME_INFO_LIST,
        KEY_OFFLINE_USER_ITEM_INFO_LIST, KEY_OFFLINE_USER_USER_TITLE_INFO_LIST,
    ];

    private static readonly string[] playerFiles =
    [
        .. listFiles, KEY_OFFLINE_USER_ARENA_INFO_LIST, KEY_OFFLINE_USER_INFO, KEY_OFFLINE_USER_STATUS_INFO, KEY_OFFLINE_USER_PROFILE,
        KEY_OFFLINE_RUNGAME_BEST_SCORE, KEY_OFFLINE_EVENT_CEREMONY, KEY_OFFLINE_USER_FAVORITE_CARD, KEY_OFFLINE_USER_BELONGINGS,
    ];

    /// <summary>Asks the server once for a copy of the player's data and keeps it here. What was here before is put aside.</summary>
    public void SendGetOfflineUserInfo(SocialsvProtoGen.RecvSuccessCallback<GetOfflineUserInfoReceiveData>? cb_success,
        SocialsvProtoGen.RecvWarningCallback? cb_warning)
    {
        SocialsvProtoGen.Send(new GetOfflineUserInfoSendData(), data =>
        {
            saveFailure = null;
            if (IsComplete(data) && PutSavesAside() && SaveUserData(data))
            {
                cb_success?.Invoke(data);
                return;
            }

            if (saveFailure is null)
                Log.Warning("The server's copy of the player's data is incomplete.");
            cb_warning?.Invoke(NotSaved, saveFailure ?? GameScreens.Current.Text("save_error", 3));
        }, cb_warning);
    }

    /// <summary>False when the copy is incomplete or the disk would not take it; the save before it is in use then.</summary>
    public bool SaveUserData(GetOfflineUserInfoReceiveData? user_data)
    {
        saveFailure = null;
        if (!IsComplete(user_data))
            return false;
        var profile = user_data.user_profile_info;
        try
        {
            if (profile.user_inviteid == saves.Player && profile.name is not { Length: > 0 })
                TakeName(profile);
            folder.Renew(profile.user_inviteid, () => WriteAll(user_data, profile));
        }
        catch (Exception error)
        {
            Log.Error($"The player's data could not be saved: {error.Message}");
            saveFailure = GameScreens.Current.WhyNotSaved(error);
            return false;
        }
        Preferences.Set(KEY_OFFLINE_ENABLE_OFFLINE_USER_DATA, 1);
        Preferences.Flush();
        TidySaves(saves.Prune);
        return true;
    }

    /// <summary>
    /// The player starts anew. What was here is put aside first, and the copy that the server sent stays where it is, but is not read any
    /// more.
    /// </summary>
    /// <exception cref="IOException">The disk would not take it.</exception>
    /// <exception cref="UnauthorizedAccessException">The same.</exception>
    public void DeleteUserData()
    {
        oldSaves.Add();
        saves.Forget();
        foreach (var name in playerFiles)
            DeleteFile(name);
        Preferences.Delete(KEY_OFFLINE_ENABLE_OFFLINE_USER_DATA);
        Preferences.Flush();
        TidySaves(oldSaves.Prune);
    }

    public void DeleteOfflineData()
    {
        Preferences.Delete(KEY_OFFLINE_USER);
        Preferences.Delete(KEY_OFFLINE_STEPTRANSFER);
        DeleteUserData();
    }

    private static bool IsComplete([NotNullWhen(true)] GetOfflineUserInfoReceiveData? data) =>
        data is { user_story_infos: not null, user_profile_info: { arena_info: not null, arena_trinity_info: not null } };

    /// <summary>False when the disk would not take them. Nothing of them may be written over then.</summary>
    private bool PutSavesAside()
    {
        try
        {
            oldSaves.Add();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The saves could not be put aside: {error.Message}");
            saveFailure = GameScreens.Current.WhyNotSaved(error);
            return false;
        }
        TidySaves(oldSaves.Prune);
        return true;
    }

    /// <summary>What cannot be done now is done with the next save or start.</summary>
    private static void TidySaves(Action work)
    {
        try
        {
            work();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The earlier saves could not be put in order: {error.Message}");
        }
    }

    private void WriteAll(GetOfflineUserInfoReceiveData data, OfflineUserProfileInfo profile)
    {
        data.user_story_infos = [.. data.user_story_infos, .. Newcomer.MissingStories(data.user_story_infos)];
        for (var place = 0; place < data.user_item_infos?.Length; place++)
            data.user_item_infos[place].uniqid = place + 1;

        var (battleCards, assistCards) = WriteLists(data);
        folder.WriteRows(KEY_OFFLINE_USER_ARENA_INFO_LIST, new Rows.UserArenaInfoList(), [.. SavedRecords.Arenas(profile)], true);

        if (data.run_game_best_score_info is { Length: > 0 } scores)
            folder.Write(KEY_OFFLINE_RUNGAME_BEST_SCORE, scores[0]);
        var ceremonies = new CeremonieReceiveData(data);
        if (!ceremonies.IsEmpty)
            folder.Write(KEY_OFFLINE_EVENT_CEREMONY, ceremonies);
        folder.Write(KEY_OFFLINE_USER_INFO, SavedRecords.User(profile));
        folder.Write(KEY_OFFLINE_USER_STATUS_INFO, SavedRecords.Status(data, battleCards, assistCards));
        folder.Write(KEY_OFFLINE_USER_PROFILE, SavedRecords.Profile(profile));
        folder.Write(KEY_OFFLINE_USER_DATA, data);
    }

    /// <summary>Gives the numbers of battle and assist cards.</summary>
    private (int Battle, int Assist) WriteLists(GetOfflineUserInfoReceiveData data)
    {
        var battleCards = folder.WriteRows(
            KEY_OFFLINE_USER_BATTLE_CARD_INFO_LIST, new Rows.UserBattleCardInfoList(), data.user_battle_card_infos);
        var assistCards = folder.WriteRows(
            KEY_OFFLINE_USER_ASSIST_CARD_INFO_LIST, new Rows.UserAssistCardInfoList(), data.user_assist_card_infos);
        folder.WriteRows(KEY_OFFLINE_USER_FACTION_INFO_LIST, new Rows.UserFactionInfoList(), data.user_faction_infos);
        folder.WriteRows(KEY_OFFLINE_USER_STORY_INFO_LIST, new Rows.UserStoryInfoList(), data.user_story_infos, true);
        folder.WriteRows(KEY_OFFLINE_USER_CHARA_INFO_LIST, new Rows.UserCharaInfoList(), data.user_chara_infos);
        folder.WriteRows(KEY_OFFLINE_USER_COSTUME_INFO_LIST, new Rows.UserCostumeInfoList(), data.user_costume_infos);
        folder.WriteRows(KEY_OFFLINE_USER_ITEM_INFO_LIST, new Rows.UserItemInfoList(), data.user_item_infos);
        folder.WriteRows(KEY_OFFLINE_USER_USER_TITLE_INFO_LIST, new Rows.UserUserTitleInfoList(), data.user_user_title_infos);
        return (battleCards, assistCards);
    }

    /// <summary>Of a player whom the server knows no name of, but this device does.</summary>
    private void TakeName(OfflineUserProfileInfo profile)
    {
        if (folder.Read<UserInfo>(KEY_OFFLINE_USER_INFO) is { name.Length: > 0 } known)
            (profile.name, profile.comment, profile.profile_cardid) = (known.name, known.comment, known.profile_cardid);
    }
}
