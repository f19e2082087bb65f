using System;
using System.IO;
using Engine;
using proto;

namespace Paperlight;

/// <summary>Fills the player's data from the save files.</summary>
public partial class OfflineManager
{
    /// <summary>The runner's best run; the runner's own manager reads it here.</summary>
    public GetRunGameBestScoreReceiveData? runGameBestScore { get; private set; }

    /// <summary>What the player's own profile page shows.</summary>
    public GetUserProfileReceiveData? userProfile { get; private set; }

    /// <summary>How past events ended.</summary>
    public CeremonieReceiveData? ceremonie { get; private set; }

    /// <summary>The last load has found the save damaged for good.</summary>
    private bool isSaveLost;

    /// <summary>False when the save cannot be read now, or is damaged beyond what the one before can make good. It stays as it is then.</summary>
    public bool LoadUserData()
    {
        isSaveLost = false;
        if (PlayerData.Store is not { } store)
            return false;
        try
        {
            var copy = ReadRecord<GetOfflineUserInfoReceiveData>(KEY_OFFLINE_USER_DATA);
            isSaveLost = copy is not { user_profile_info: not null };
            if (isSaveLost)
                return false;
            Load(store, copy!);
        }
        catch (Exception error)
        {
            Log.Error($"The save in {outputFolderPath} cannot be loaded: {error.Message}");
            return false;
        }
        TidySaves(saves.Keep);
        return true;
    }

    /// <summary>A missing file gives a new record, one that is damaged null.</summary>
    public void LoadUserData<M>(ref M? data, string file_name) where M : class, IRecord, new() =>
        data = File.Exists(CreateFilePath(file_name)) ? ReadRecord<M>(file_name) : new M();

    /// <summary>The member stays as it is when there is no such file, or none that can be read.</summary>
    public void LoadUserDataAndSetDiffField<T>(string key, string diff_name) where T : class, IRecord, new()
    {
        if (ReadRecord<T>(key) is { } record)
            SetDiffField(diff_name, record);
    }

    /// <summary>The copy holds everything but what the player has changed since; each change has a file of its own.</summary>
    private void Load(DiffResultDataManagerGen store, GetOfflineUserInfoReceiveData copy)
    {
        Refill(store.user_battle_card, copy.user_battle_card_infos);
        Refill(store.user_assist_card, copy.user_assist_card_infos);
        Refill(store.user_faction, copy.user_faction_infos);
        UserStoryInfo[] stories = [.. SavedRecords.RenewStories(copy.user_story_infos)];
        Refill(store.user_story, [.. stories, .. MissingOpenStories(stories)]);
        Refill(store.user_chara, copy.user_chara_infos);
        Refill(store.user_costume, copy.user_costume_infos);
        Refill(store.user_item, copy.user_item_infos);
        foreach (var title in copy.user_user_title_infos ?? [])
            title.user_titleid = SavedRecords.RenewTitle(title.user_titleid);
        Refill(store.user_user_title, copy.user_user_title_infos);
        Refill(store.user_arena, [.. SavedRecords.Arenas(copy.user_profile_info)]);

        SetDiffField("_user", SavedRecords.User(copy.user_profile_info));
        LoadUserDataAndSetDiffField<UserInfo>(KEY_OFFLINE_USER_INFO, "_user");
        SetDiffField("_user_status", SavedRecords.Status(copy, store.user_battle_card.Count, store.user_assist_card.Count));
        LoadUserDataAndSetDiffField<UserStatusInfo>(KEY_OFFLINE_USER_STATUS_INFO, "_user_status");
        if (store.user_status is { } status)
            status.select_user_titleid = SavedRecords.RenewTitle(status.select_user_titleid);
        SetDiffField("_user_favorite_card", new UserFavoriteCardInfo());
        LoadUserDataAndSetDiffField<UserFavoriteCardInfo>(KEY_OFFLINE_USER_FAVORITE_CARD, "_user_favorite_card");
        SetDiffField("_user_present_box_count_cache", new UserPresentBoxCountCacheInfo());

        userProfile = ReadRecord<GetUserProfileReceiveData>(KEY_OFFLINE_USER_PROFILE) ?? SavedRecords.Profile(copy.user_profile_info);
        if (userProfile.user is { } user)
            user.user_titleid = SavedRecords.RenewTitle(user.user_titleid);
        ceremonie = ReadRecord<CeremonieReceiveData>(KEY_OFFLINE_EVENT_CEREMONY) ?? CeremoniesOf(copy);
        runGameBestScore ??= new GetRunGameBestScoreReceiveData();
        runGameBestScore.best_score_info = ReadRecord<RunGameBestScoreInfo>(KEY_OFFLINE_RUNGAME_BEST_SCORE) ?? new RunGameBestScoreInfo();
    }

    /// <summary>An early save of a player who never was on a server has none, although they know of the same events as everyone.</summary>
    private static CeremonieReceiveData CeremoniesOf(GetOfflineUserInfoReceiveData copy)
    {
        var saved = new CeremonieReceiveData(copy);
        return saved.IsEmpty && copy.user_profile_info.user_inviteid == NeverOnAServer ? PastEvents() ?? saved : saved;
    }

    /// <summary>From the newest save of this player that has the file whole; null when none has.</summary>
    private T? ReadRecord<T>(string file_name) where T : class, IRecord, new()
    {
        var path = CreateFilePath(file_name);
        return SafeFile.Read(path, saves.FindEarlier(Path.GetFileName(path)), content => Json.Read<T>(Decipher(content)));
    }

    private static void Refill<T, K, D>(RowList<T, K, D> list, T[]? rows)
        where T : class
        where K : notnull
    {
        list.Clear();
        if (rows is not null)
            list.SetList(rows);
    }
}
