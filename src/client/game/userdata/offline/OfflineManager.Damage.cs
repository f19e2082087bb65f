using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using Engine;
using proto;

namespace Paperlight;

/// <summary>
/// Keeps what is whole of a save whose files are damaged: each gives way to the one before it, or else to what other files know of the same.
/// </summary>
public partial class OfflineManager
{
    /// <summary>Nothing else has what these say.</summary>
    private static readonly string[] irreplaceableFiles = [KEY_OFFLINE_USER_STATUS_INFO, KEY_OFFLINE_USER_FAVORITE_CARD, KEY_OFFLINE_RUNGAME_BEST_SCORE];

    /// <summary>Files of which the last load has found a damaged copy.</summary>
    private readonly HashSet<string> damagedFiles = [];

    /// <summary>What stands in for the files that are lost.</summary>
    private readonly Dictionary<string, IRecord> replacements = [];

    /// <summary>From the newest save of this player that has the file whole; null when none has.</summary>
    private T? ReadRecord<T>(string file_name) where T : class, IRecord, new()
    {
        if (isUnreadable)
            return null;
        var path = CreateFilePath(file_name);
        return SafeFile.Read(path, saves.FindEarlier(Path.GetFileName(path)), content =>
        {
            // It counts as damaged until it has been read whole.
            var isNew = damagedFiles.Add(file_name);
            var record = Json.Read<T>(Decipher(content));
            if (record is not null && isNew)
                damagedFiles.Remove(file_name);
            return record;
        });
    }

    private T ReadOr<T>(string file_name, Func<T> replace) where T : class, IRecord, new()
    {
        if (ReadRecord<T>(file_name) is { } record)
            return record;
        record = replace();
        if (!optionalFiles.Contains(file_name))
            damagedFiles.Add(file_name);
        if (damagedFiles.Contains(file_name))
            replacements[file_name] = record;
        return record;
    }

    /// <summary>The file as it is in the newest save that has it whole.</summary>
    private byte[]? FindWhole(string file_name)
    {
        var file = Path.GetFileName(CreateFilePath(file_name));
        return saves.FindEarlier(file).Prepend(Path.Combine(saves.Newest, file)).Select(SafeFile.Read)
            .FirstOrDefault(static content => content is not null && IsWhole(content));
    }

    /// <summary>The copy of the player's data as other files know it. Null when nothing is whole, or the server can still be asked.</summary>
    private GetOfflineUserInfoReceiveData? Rebuild()
    {
        if (IsKnownToServer)
            return null;
        var copy = ReadBelongings()?.owned;
        if (copy is null)
        {
            if (!playerFiles.Any(name => FindWhole(name) is not null))
                return null;
            copy = Newcomer();
            ReadLists(copy);
            if (ReadRecord<GetUserProfileReceiveData>(KEY_OFFLINE_USER_PROFILE) is { user: not null } profile)
                copy.user_profile_info = SavedRecords.ProfileInfo(profile);
            copy.user_profile_info.user_inviteid = saves.Player ?? NeverOnAServer;
        }
        replacements[KEY_OFFLINE_USER_DATA] = copy;
        return copy;
    }

    /// <summary>Each list of what the player has is also in a file of its own. One that is lost stays as it is here.</summary>
    private void ReadLists(GetOfflineUserInfoReceiveData data)
    {
        data.user_battle_card_infos = ReadRows(KEY_OFFLINE_USER_BATTLE_CARD_INFO_LIST, data.user_battle_card_infos);
        data.user_assist_card_infos = ReadRows(KEY_OFFLINE_USER_ASSIST_CARD_INFO_LIST, data.user_assist_card_infos);
        data.user_faction_infos = ReadRows(KEY_OFFLINE_USER_FACTION_INFO_LIST, data.user_faction_infos);
        data.user_story_infos = ReadRows(KEY_OFFLINE_USER_STORY_INFO_LIST, data.user_story_infos);
        data.user_chara_infos = ReadRows(KEY_OFFLINE_USER_CHARA_INFO_LIST, data.user_chara_infos);
        data.user_costume_infos = ReadRows(KEY_OFFLINE_USER_COSTUME_INFO_LIST, data.user_costume_infos);
        data.user_item_infos = ReadRows(KEY_OFFLINE_USER_ITEM_INFO_LIST, data.user_item_infos);
        data.user_user_title_infos = ReadRows(KEY_OFFLINE_USER_USER_TITLE_INFO_LIST, data.user_user_title_infos);
    }

    private T[] ReadRows<T>(string file_name, T[] otherwise) where T : class, IRecord, new() =>
        File.Exists(CreateFilePath(file_name)) ? ReadOr(file_name, () => new SavedRows<T> { datas = otherwise ?? [] }).datas : otherwise;

    /// <summary>The damaged files lie elsewhere too by now.</summary>
    private void Mend()
    {
        foreach (var (name, record) in replacements)
            WriteFile(name, Json.Write(record));
    }

    /// <summary>
    /// The profile has the player's name and title too, and makes good for them when they are lost. Where the disk will not take it, the next
    /// start does it again.
    /// </summary>
    private void RenewProfile()
    {
        if (userProfile?.user is not { } shown || PlayerData.Store is not { user: { } user, user_status: { } status })
            return;
        var before = Json.Write(shown);
        SavedRecords.Show(shown, user, status);
        if (!isUnsaved && Json.Write(shown) != before)
            TidySaves(() => WriteFile(KEY_OFFLINE_USER_PROFILE, Json.Write(userProfile)));
    }

    /// <summary>What the player is told when something is gone for good; else null.</summary>
    private string? DescribeLoss(bool isNamed)
    {
        if (isUnsaved)
            return null;
        if (!isNamed && (damagedFiles.Contains(KEY_OFFLINE_USER_INFO) || damagedFiles.Contains(KEY_OFFLINE_USER_PROFILE)))
            return WithOldSaves(6);

        // Of the lists there is another copy as long as that of it all is whole.
        var isLost = irreplaceableFiles.Any(replacements.ContainsKey)
            || (replacements.ContainsKey(KEY_OFFLINE_USER_DATA) && listFiles.Any(replacements.ContainsKey));
        return isLost ? WithOldSaves(5) : null;
    }

    /// <summary>The text, and where the old files are, unless the disk would not take them there.</summary>
    private string WithOldSaves(int text, int where = 7)
    {
        var screens = GameScreens.Current;
        var place = saveFailure is null ? string.Format(CultureInfo.InvariantCulture, screens.Text("offline_error", where), oldSaves.Root) : "";
        return $"{screens.Text("offline_error", text)}\n{place}".TrimEnd();
    }
}
