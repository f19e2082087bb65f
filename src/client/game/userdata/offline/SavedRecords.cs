/*
 * Turns the server copy's offline profile and user data into the records that the rest of the
 * player's data uses, and a profile page back into an offline profile. Most methods build a new
 * object and copy field by field, while Show, Renew, SetFavorites and SetFavorite write into the
 * objects they are given. Both Status overloads lead through SetFavorites to SetFavorite, which
 * spreads an array of favorites over numbered fields, and HasFavorites runs the same path on a
 * copy to compare. The class keeps no state of its own.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using cache;
using proto;

namespace Paperlight;

/// <summary>The records of the player's data that a copy from the server holds in another form.</summary>
internal static class SavedRecords
{
    /// <summary>
    /// Has to agree with the cases in SetFavorite: a slot number without a case there is passed
    /// over without an error.
    /// </summary>
    private const int FavoriteSlots = 6;

    /// <summary>
    /// Runs only while the result is enumerated, so the profile is read then and not at the call.
    /// An arena that is null yields no record, which gives none, one or two in all, the normal one
    /// first.
    /// </summary>
    public static IEnumerable<UserArenaInfo> Arenas(OfflineUserProfileInfo profile)
    {
        if (profile.arena_info is { } normal)
            yield return Arena(ArenaType.Normal, normal);
        if (profile.arena_trinity_info is { } trinity)
            yield return Arena(ArenaType.Trinity, trinity);
    }

    /// <summary>
    /// The invite id of the profile becomes the user id here. Fields not named keep their defaults.
    /// </summary>
    public static UserInfo User(OfflineUserProfileInfo profile) => new()
    {
        userid = profile.user_inviteid,
        name = profile.name,
        comment = profile.comment,
        profile_cardid = profile.profile_cardid,
    };

    /// <summary>
    /// The card counts come from the caller, as nothing here counts them in the data; the rest is
    /// copied from the profile.
    /// </summary>
    public static UserStatusInfo Status(GetOfflineUserInfoReceiveData data, int battleCards, int assistCards)
    {
        var profile = data.user_profile_info;
        var status = new UserStatusInfo
        {
            rank = profile.rank,
            quest_complete_num = profile.quest_complete_num,
            select_user_titleid = profile.select_user_titleid,
            select_user_title_param = profile.select_user_title_param,
            total_chara_power = profile.total_chara_power,
            battle_card_num = battleCards,
            assist_card_num = assistCards,
        };
        // Done even when there are no favorites: null is accepted and fills all six slots with
        // empty ones.
        SetFavorites(status, data.user_favorites);
        return status;
    }

    /// <summary>The title is the one that the player wears by now.</summary>
    public static UserStatusInfo Status(GetOfflineUserInfoReceiveData data, ReadOnlyUser? shown)
    {
        // Both card counts are 0 in this result, so it says nothing about how many cards the
        // player has.
        var status = Status(data, 0, 0);
        // Without a shown user, or with a title id of 0 or less, the title from the profile stays.
        // Id and parameter are replaced together, since the parameter belongs to its title.
        if (shown is { user_titleid: > 0 })
            (status.select_user_titleid, status.select_user_title_param) = (shown.user_titleid, shown.user_title_param);
        return status;
    }

    /// <summary>What the player's own profile page shows.</summary>
    public static GetUserProfileReceiveData Profile(OfflineUserProfileInfo profile) => new()
    {
        play_arena_class_tournament_rankings = profile.play_arena_class_tournament_rankings,
        arena_class_info = profile.arena_class_info,
        user = new ReadOnlyUser
        {
            name = profile.name,
            comment = profile.comment,
            profile_cardid = profile.profile_cardid,
            quest_complete_num = profile.quest_complete_num,
            trial_object_complete_flag = profile.trial_object_complete_flag,
            rank = profile.rank,
            user_inviteid = profile.user_inviteid,
            user_titleid = profile.select_user_titleid,
            user_title_param = profile.select_user_title_param,
            arena = [ProfileArena(profile.arena_info), ProfileArena(profile.arena_trinity_info)],
        },
    };

    /// <summary>The other way round.</summary>
    public static OfflineUserProfileInfo ProfileInfo(GetUserProfileReceiveData profile) => new()
    {
        play_arena_class_tournament_rankings = profile.play_arena_class_tournament_rankings,
        arena_class_info = profile.arena_class_info,
        name = profile.user.name,
        comment = profile.user.comment,
        profile_cardid = profile.user.profile_cardid,
        quest_complete_num = profile.user.quest_complete_num,
        trial_object_complete_flag = profile.user.trial_object_complete_flag,
        rank = profile.user.rank,
        select_user_titleid = profile.user.user_titleid,
        select_user_title_param = profile.user.user_title_param,
        arena_info = ArenaInfo(profile, ArenaType.Normal),
        arena_trinity_info = ArenaInfo(profile, ArenaType.Trinity),
    };

    /// <summary>Takes over what the player can change.</summary>
    public static void Show(ReadOnlyUser shown, UserInfo user, UserStatusInfo status)
    {
        (shown.name, shown.comment, shown.profile_cardid) = (user.name, user.comment, user.profile_cardid);
        (shown.user_titleid, shown.user_title_param) = (status.select_user_titleid, status.select_user_title_param);
    }

    public static UserStoryInfo OpenStory(int storyid) => new() { storyid = storyid, state = StoryState.Open };

    /// <summary>
    /// In early saves titles have numbers that do not say what they are for, and an encore that of another kind of story.
    /// </summary>
    public static void Renew(GetOfflineUserInfoReceiveData data)
    {
        // Changes the records in place, and a missing array counts as empty. A second run does no
        // harm, because no new number is itself one of the old ones.
        foreach (var title in data.user_user_title_infos ?? [])
            title.user_titleid = RenewTitle(title.user_titleid);
        foreach (var story in data.user_story_infos ?? [])
            story.storyid = story.storyid == 1100010101 ? 900010101 : story.storyid;
    }

    /// <summary>
    /// Only the four listed ids change: 2001 becomes 50003001, and 50003001 given again comes back
    /// as it is.
    /// </summary>
    public static int RenewTitle(int id) => id switch
    {
        1001 => 10001001,
        1002 => 10012001,
        2001 => 50003001,
        3001 => 60004001,
        _ => id,
    };

    /// <summary>
    /// Overwrites all six slots, whatever the length of the array. With two entries, places 0 and 1
    /// go to slots 1 and 2, and slots 3 to 6 are reset by an empty record; a null entry resets its
    /// slot too. Entries after the sixth are ignored.
    /// </summary>
    public static void SetFavorites(UserStatusInfo status, OfflineUserFavoriteInfo[]? infos)
    {
        for (var place = 0; place < FavoriteSlots; place++)
            SetFavorite(status, place + 1, infos?.ElementAtOrDefault(place) ?? new());
    }

    /// <summary>These live at home, and nobody else.</summary>
    public static bool HasFavorites(UserStatusInfo status, OfflineUserFavoriteInfo[]? infos)
    {
        // Writing the status out and reading it back gives a separate copy, so that the trial
        // below leaves the caller's status untouched.
        var text = Json.Write(status);
        var other = Json.Read<UserStatusInfo>(text);
        SetFavorites(other, infos);
        // The same text means that setting the favorites changed nothing. Order counts: the same
        // favorites in other slots give false.
        return Json.Write(other) == text;
    }

    /// <summary>Writes one of the six slots, counted from 1; there are no others.</summary>
    public static void SetFavorite(UserStatusInfo status, int slot, OfflineUserFavoriteInfo info)
    {
        var (chara, card, costume) = (info.charaid, info.cardid, info.costumeid);
        var (effect, anime) = (info.card_effect_on, info.costume_anime_on);
        // A number outside 1 to 6 matches no case and leaves the status as it was.
        switch (slot)
        {
            case 1:
                (status.favorite_charaid1, status.favorite_cardid1, status.favorite_costumeid1) = (chara, card, costume);
                (status.favorite_card_effect_on1, status.favorite_costume_anime_on1) = (effect, anime);
                break;
            case 2:
                (status.favorite_charaid2, status.favorite_cardid2, status.favorite_costumeid2) = (chara, card, costume);
                (status.favorite_card_effect_on2, status.favorite_costume_anime_on2) = (effect, anime);
                break;
            case 3:
                (status.favorite_charaid3, status.favorite_cardid3, status.favorite_costumeid3) = (chara, card, costume);
                (status.favorite_card_effect_on3, status.favorite_costume_anime_on3) = (effect, anime);
                break;
            case 4:
                (status.favorite_charaid4, status.favorite_cardid4, status.favorite_costumeid4) = (chara, card, costume);
                (status.favorite_card_effect_on4, status.favorite_costume_anime_on4) = (effect, anime);
                break;
            case 5:
                (status.favorite_charaid5, status.favorite_cardid5, status.favorite_costumeid5) = (chara, card, costume);
                (status.favorite_card_effect_on5, status.favorite_costume_anime_on5) = (effect, anime);
                break;
            case 6:
                (status.favorite_charaid6, status.favorite_cardid6, status.favorite_costumeid6) = (chara, card, costume);
                (status.favorite_card_effect_on6, status.favorite_costume_anime_on6) = (effect, anime);
                break;
        }
    }

    private static UserArenaInfo Arena(ArenaType type, OfflineUserArenaInfo info) => new()
    {
        arena_type = type,
        arena_groupid = info.groupid,
        arena_last_rank = info.last_rank,
        arena_best_rank = info.best_rank,
    };

    /// <summary>
    /// The number of the type is the place in the array, so the order in which Profile lists the
    /// arenas has to match the values of ArenaType. A missing array or place gives an empty record
    /// instead of null, and Arenas therefore yields both types for a profile made by ProfileInfo.
    /// </summary>
    private static OfflineUserArenaInfo ArenaInfo(GetUserProfileReceiveData profile, ArenaType type) =>
        profile.user.arena?.ElementAtOrDefault((int)type) is { } arena
            ? new() { groupid = arena.arena_groupid, last_rank = arena.arena_last_rank, best_rank = arena.arena_best_rank }
            : new();

    /// <summary>
    /// Carries no type, because the place in the array that Profile builds tells which arena it is.
    /// </summary>
    private static ReadOnlyUser_Arena ProfileArena(OfflineUserArenaInfo info) => new()
    {
        arena_groupid = info.groupid,
        arena_last_rank = info.last_rank,
        arena_best_rank = info.best_rank,
    };
}
