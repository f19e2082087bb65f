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

    /// <summary>The last load has found nothing of the save that could be used.</summary>
    private bool isSaveLost;

    /// <summary>
    /// False when the save cannot be read now, or nothing in it is whole. It stays as it is then. Whatever is damaged gives way to the save
    /// before, or else to what other files know.
    /// </summary>
    public bool LoadUserData()
    {
        isSaveLost = false;
        folder.IsUnreadable &= isUnsaved;
        folder.ForgetDamage();
        if (PlayerData.Store is not { } store)
            return false;
        Belongings? renewed;
        try
        {
            var copy = folder.Read<GetOfflineUserInfoReceiveData>(KEY_OFFLINE_USER_DATA) ?? (folder.IsUnreadable ? null : Rebuild())
                ?? (isUnsaved ? Newcomer.Create() : null);
            isSaveLost = copy is null;
            if (isSaveLost)
                return false;
            Load(store, copy!, out renewed);
        }
        catch (Exception error)
        {
            folder.IsUnreadable = error is IOException or UnauthorizedAccessException;
            Log.Error($"The save cannot be loaded: {error.Message}");
            return false;
        }
        if (isUnsaved || (folder.HasDamage && !PutSavesAside()))
            return true;
        TidySaves(folder.Mend);
        TidySaves(saves.Keep);
        if (renewed is not null)
            Remember(renewed, store.user_status!);
        RenewProfile();
        return true;
    }

    /// <summary>A missing file gives a new record, one that is damaged null.</summary>
    public void LoadUserData<M>(ref M? data, string file_name) where M : class, IRecord, new() =>
        data = folder.Has(file_name) ? folder.Read<M>(file_name) : new M();

    /// <summary>The member stays as it is when there is no such file, or none that can be read.</summary>
    public void LoadUserDataAndSetDiffField<T>(string key, string diff_name) where T : class, IRecord, new()
    {
        if (folder.Read<T>(key) is { } record)
            SetDiffField(diff_name, record);
    }

    /// <summary>The copy holds everything but what has changed since; each change has a file of its own.</summary>
    private void Load(DiffResultDataManagerGen store, GetOfflineUserInfoReceiveData copy, out Belongings? renewed)
    {
        SavedRecords.Renew(copy);
        var profile = copy.user_profile_info;
        userProfile = folder.ReadOr(KEY_OFFLINE_USER_PROFILE, () => SavedRecords.Profile(profile));
        if (userProfile.user is { } shown)
            shown.user_titleid = SavedRecords.RenewTitle(shown.user_titleid);
        var status = folder.ReadOr(KEY_OFFLINE_USER_STATUS_INFO, () => SavedRecords.Status(copy, userProfile.user));
        status.select_user_titleid = SavedRecords.RenewTitle(status.select_user_titleid);
        var owned = FindBelongings(copy, status, out renewed);

        Refill(store.user_battle_card, owned.user_battle_card_infos);
        Refill(store.user_assist_card, owned.user_assist_card_infos);
        Refill(store.user_faction, owned.user_faction_infos);
        Refill(store.user_story, [.. owned.user_story_infos ?? [], .. Newcomer.MissingStories(owned.user_story_infos ?? [])]);
        Refill(store.user_chara, owned.user_chara_infos);
        Refill(store.user_costume, owned.user_costume_infos);
        Refill(store.user_item, owned.user_item_infos);
        Refill(store.user_user_title, owned.user_user_title_infos);
        Refill(store.user_arena, [.. SavedRecords.Arenas(profile)]);

        SetDiffField("_user", ReadUser(profile));
        (status.battle_card_num, status.assist_card_num) = (store.user_battle_card.Count, store.user_assist_card.Count);
        SetDiffField("_user_status", status);
        SetDiffField("_user_favorite_card", folder.ReadOr(KEY_OFFLINE_USER_FAVORITE_CARD, static () => new UserFavoriteCardInfo()));
        SetDiffField("_user_present_box_count_cache", new UserPresentBoxCountCacheInfo());

        ceremonie = folder.ReadOr(KEY_OFFLINE_EVENT_CEREMONY, () => new CeremonieReceiveData(copy));
        if (!WasOnServer(copy))
        {
            userProfile.play_arena_class_tournament_rankings = [.. Newcomer.TournamentRankings()];
            ceremonie = Newcomer.PastEvents() ?? ceremonie;
        }
        runGameBestScore ??= new GetRunGameBestScoreReceiveData();
        runGameBestScore.best_score_info = folder.ReadOr(KEY_OFFLINE_RUNGAME_BEST_SCORE, static () => new RunGameBestScoreInfo());
    }

    /// <summary>A name that is lost there is still in the profile.</summary>
    private UserInfo ReadUser(OfflineUserProfileInfo profile)
    {
        var user = folder.ReadOr(KEY_OFFLINE_USER_INFO, () => SavedRecords.User(profile));
        if (user.name is { Length: > 0 } || userProfile?.user is not { name.Length: > 0 } known)
            return user;
        (user.name, user.comment, user.profile_cardid) = (known.name, known.comment, known.profile_cardid);
        folder.Replace(KEY_OFFLINE_USER_INFO, user);
        return user;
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
