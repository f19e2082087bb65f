using System.Globalization;
using System.Linq;
using proto;

namespace Paperlight;

/// <summary>
/// Keeps what is whole of a save whose files are damaged: each gives way to the one before it, or else to what other files know of the
/// same.
/// </summary>
public partial class OfflineManager
{
    /// <summary>Nothing else has what these say.</summary>
    private static readonly string[] irreplaceableFiles =
        [KEY_OFFLINE_USER_STATUS_INFO, KEY_OFFLINE_USER_FAVORITE_CARD, KEY_OFFLINE_RUNGAME_BEST_SCORE];

    /// <summary>
    /// The copy of the player's data as other files know it. Null when nothing is whole, or the server can still be asked.
    /// </summary>
    private GetOfflineUserInfoReceiveData? Rebuild()
    {
        if (IsKnownToServer)
            return null;
        var copy = ReadBelongings()?.owned;
        if (copy is null)
        {
            if (!playerFiles.Any(folder.HasWhole))
                return null;
            copy = Newcomer.Create();
            ReadLists(copy);
            if (folder.Read<GetUserProfileReceiveData>(KEY_OFFLINE_USER_PROFILE) is { user: not null } profile)
                copy.user_profile_info = SavedRecords.ProfileInfo(profile);
            copy.user_profile_info.user_inviteid = saves.Player ?? Newcomer.Player;
        }
        folder.Replace(KEY_OFFLINE_USER_DATA, copy);
        return copy;
    }

    /// <summary>Each list of what the player has is also in a file of its own. One that is lost stays as it is here.</summary>
    private void ReadLists(GetOfflineUserInfoReceiveData data)
    {
        data.user_battle_card_infos = folder.ReadRows(KEY_OFFLINE_USER_BATTLE_CARD_INFO_LIST, data.user_battle_card_infos);
        data.user_assist_card_infos = folder.ReadRows(KEY_OFFLINE_USER_ASSIST_CARD_INFO_LIST, data.user_assist_card_infos);
        data.user_faction_infos = folder.ReadRows(KEY_OFFLINE_USER_FACTION_INFO_LIST, data.user_faction_infos);
        data.user_story_infos = folder.ReadRows(KEY_OFFLINE_USER_STORY_INFO_LIST, data.user_story_infos);
        data.user_chara_infos = folder.ReadRows(KEY_OFFLINE_USER_CHARA_INFO_LIST, data.user_chara_infos);
        data.user_costume_infos = folder.ReadRows(KEY_OFFLINE_USER_COSTUME_INFO_LIST, data.user_costume_infos);
        data.user_item_infos = folder.ReadRows(KEY_OFFLINE_USER_ITEM_INFO_LIST, data.user_item_infos);
        data.user_user_title_infos = folder.ReadRows(KEY_OFFLINE_USER_USER_TITLE_INFO_LIST, data.user_user_title_infos);
    }

    /// <summary>
    /// The profile has the player's name and title too, and makes good for them when they are lost. Where the disk will not take it, the
    /// next start does it again.
    /// </summary>
    private void RenewProfile()
    {
        if (userProfile?.user is not { } shown || PlayerData.Store is not { user: { } user, user_status: { } status })
            return;
        var before = Json.Write(shown);
        SavedRecords.Show(shown, user, status);
        if (!isUnsaved && Json.Write(shown) != before)
            TidySaves(() => folder.Write(KEY_OFFLINE_USER_PROFILE, userProfile));
    }

    /// <summary>What the player is told when something is gone for good; else null.</summary>
    private string? DescribeLoss(bool isNamed)
    {
        if (isUnsaved)
            return null;
        if (!isNamed && (folder.IsDamaged(KEY_OFFLINE_USER_INFO) || folder.IsDamaged(KEY_OFFLINE_USER_PROFILE)))
            return WithOldSaves(6);

        // Of the lists there is another copy as long as that of it all is whole.
        var isLost = irreplaceableFiles.Any(folder.IsReplaced)
            || (folder.IsReplaced(KEY_OFFLINE_USER_DATA) && listFiles.Any(folder.IsReplaced));
        return isLost ? WithOldSaves(5) : null;
    }

    /// <summary>The text, and where the old files are, unless the disk would not take them there.</summary>
    private string WithOldSaves(int text, int where = 7)
    {
        var screens = GameScreens.Current;
        var place = saveFailure is null
            ? string.Format(CultureInfo.InvariantCulture, screens.Text("offline_error", where), oldSaves.Root) : "";
        return $"{screens.Text("offline_error", text)}\n{place}".TrimEnd();
    }
}
