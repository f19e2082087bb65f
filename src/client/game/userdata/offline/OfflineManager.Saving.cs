using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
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

    private static readonly string[] playerFiles =
    [
        KEY_OFFLINE_USER_BATTLE_CARD_INFO_LIST, KEY_OFFLINE_USER_ASSIST_CARD_INFO_LIST, KEY_OFFLINE_USER_FACTION_INFO_LIST,
        KEY_OFFLINE_USER_STORY_INFO_LIST, KEY_OFFLINE_USER_CHARA_INFO_LIST, KEY_OFFLINE_USER_COSTUME_INFO_LIST,
        KEY_OFFLINE_USER_ITEM_INFO_LIST, KEY_OFFLINE_USER_USER_TITLE_INFO_LIST, KEY_OFFLINE_USER_ARENA_INFO_LIST, KEY_OFFLINE_USER_INFO,
        KEY_OFFLINE_USER_STATUS_INFO, KEY_OFFLINE_USER_PROFILE, KEY_OFFLINE_RUNGAME_BEST_SCORE, KEY_OFFLINE_EVENT_CEREMONY,
        KEY_OFFLINE_USER_FAVORITE_CARD, KEY_OFFLINE_USER_BELONGINGS,
    ];

    /// <summary>What a server does not know of all players: its copy may come without, and takes them from the save before.</summary>
    private static readonly string[] inheritedFiles = [KEY_OFFLINE_USER_FAVORITE_CARD, KEY_OFFLINE_RUNGAME_BEST_SCORE, KEY_OFFLINE_EVENT_CEREMONY];

    /// <summary>Asks the server once for a copy of the player's data and keeps it here.</summary>
    public void SendGetOfflineUserInfo(SocialsvProtoGen.RecvSuccessCallback<GetOfflineUserInfoReceiveData>? cb_success,
        SocialsvProtoGen.RecvWarningCallback? cb_warning)
    {
        SocialsvProtoGen.Send(new GetOfflineUserInfoSendData(), data =>
        {
            saveFailure = null;
            if (IsPlayer(data) && SaveUserData(data))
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
        if (user_data is not { user_story_infos: not null, user_profile_info: { } profile })
            return false;
        if (profile.arena_info is null || profile.arena_trinity_info is null)
            return false;
        try
        {
            unfinishedFolder = saves.Begin();
            WriteAll(user_data, profile);
            if (saves.Player == profile.user_inviteid)
                Inherit();
            saves.Commit(profile.user_inviteid);
        }
        catch (Exception error)
        {
            Log.Error($"The player's data could not be saved: {error.Message}");
            saveFailure = WhyNotSaved(error);
            return false;
        }
        finally
        {
            unfinishedFolder = null;
        }
        Preferences.Set(KEY_OFFLINE_ENABLE_OFFLINE_USER_DATA, 1);
        Preferences.Flush();
        TidySaves(saves.Prune);
        return true;
    }

    /// <summary>The player starts anew. The copy that the server sent stays on the disk, but is not read any more.</summary>
    public void DeleteUserData()
    {
        saves.Forget();
        foreach (var name in playerFiles)
            DeleteFile(name);
        Preferences.Delete(KEY_OFFLINE_ENABLE_OFFLINE_USER_DATA);
        Preferences.Flush();
    }

    public void DeleteOfflineData()
    {
        Preferences.Delete(KEY_OFFLINE_USER);
        Preferences.Delete(KEY_OFFLINE_STEPTRANSFER);
        DeleteUserData();
    }

    private static string WhyNotSaved(Exception error) => GameScreens.Current.Text("save_error", SafeFile.IsDiskFull(error) ? 1 : 2);

    private static bool IsPlayer(GetOfflineUserInfoReceiveData? data) =>
        data is { user_profile_info: { user_inviteid: > 0, name.Length: > 0 } }
        && (data.user_battle_card_infos is { Length: > 0 } || data.user_assist_card_infos is { Length: > 0 });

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
        data.user_story_infos = [.. data.user_story_infos, .. MissingOpenStories(data.user_story_infos)];
        for (var place = 0; place < data.user_item_infos?.Length; place++)
            data.user_item_infos[place].uniqid = place + 1;

        var battleCards = WriteRows(KEY_OFFLINE_USER_BATTLE_CARD_INFO_LIST, new Rows.UserBattleCardInfoList(), data.user_battle_card_infos);
        var assistCards = WriteRows(KEY_OFFLINE_USER_ASSIST_CARD_INFO_LIST, new Rows.UserAssistCardInfoList(), data.user_assist_card_infos);
        WriteRows(KEY_OFFLINE_USER_FACTION_INFO_LIST, new Rows.UserFactionInfoList(), data.user_faction_infos);
        WriteRows(KEY_OFFLINE_USER_STORY_INFO_LIST, new Rows.UserStoryInfoList(), data.user_story_infos, true);
        WriteRows(KEY_OFFLINE_USER_CHARA_INFO_LIST, new Rows.UserCharaInfoList(), data.user_chara_infos);
        WriteRows(KEY_OFFLINE_USER_COSTUME_INFO_LIST, new Rows.UserCostumeInfoList(), data.user_costume_infos);
        WriteRows(KEY_OFFLINE_USER_ITEM_INFO_LIST, new Rows.UserItemInfoList(), data.user_item_infos);
        WriteRows(KEY_OFFLINE_USER_USER_TITLE_INFO_LIST, new Rows.UserUserTitleInfoList(), data.user_user_title_infos);
        WriteRows(KEY_OFFLINE_USER_ARENA_INFO_LIST, new Rows.UserArenaInfoList(), [.. SavedRecords.Arenas(profile)], true);

        if (data.run_game_best_score_info is { Length: > 0 } scores)
            WriteFile(KEY_OFFLINE_RUNGAME_BEST_SCORE, Json.Write(scores[0]));
        var ceremonies = new CeremonieReceiveData(data);
        if (!ceremonies.IsEmpty)
            WriteFile(KEY_OFFLINE_EVENT_CEREMONY, Json.Write(ceremonies));
        WriteFile(KEY_OFFLINE_USER_INFO, Json.Write(SavedRecords.User(profile)));
        WriteFile(KEY_OFFLINE_USER_STATUS_INFO, Json.Write(SavedRecords.Status(data, battleCards, assistCards)));
        WriteFile(KEY_OFFLINE_USER_PROFILE, Json.Write(SavedRecords.Profile(profile)));
        WriteFile(KEY_OFFLINE_USER_DATA, Json.Write(data));
    }

    /// <summary>Gives the number of rows, each key once.</summary>
    private int WriteRows<T, K, D>(string file_name, RowList<T, K, D> list, T[]? rows, bool evenEmpty = false)
        where T : class, IRecord
        where K : notnull
    {
        if (rows is not { Length: > 0 } && !evenEmpty)
            return 0;
        list.SetList(rows ?? []);
        WriteFile(file_name, $"{{\"datas\":[{string.Join(',', list.Select(Json.Write))}]}}");
        return list.Count;
    }

    private static IEnumerable<UserStoryInfo> MissingOpenStories(UserStoryInfo[] stories) =>
        OpenStories().Except(stories.Select(story => story.storyid)).Select(SavedRecords.OpenStory);

    private void Inherit()
    {
        foreach (var path in inheritedFiles.Select(CreateFilePath).Where(path => !File.Exists(path)))
        {
            if (SafeFile.Read(Path.Combine(saves.Newest, Path.GetFileName(path))) is { } content)
                saves.Write(path, content);
        }
    }
}
