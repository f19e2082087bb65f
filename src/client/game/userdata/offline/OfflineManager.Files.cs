using System;
using System.IO;

namespace Paperlight;

/// <summary>The names of save files and preferences, and the files by their names.</summary>
public partial class OfflineManager
{
    public const string KEY_OFFLINE_USER = "Offline_User";
    public const string KEY_OFFLINE_STEPTRANSFER = "Offline_StepTransfer";
    public const string KEY_OFFLINE_USER_BATTLE_CARD_INFO_LIST = "OfflineUserBattleCardInfoList";
    public const string KEY_OFFLINE_USER_ASSIST_CARD_INFO_LIST = "OfflineUserAssistCardInfoList";
    public const string KEY_OFFLINE_USER_FACTION_INFO_LIST = "OfflineUserFactionInfoList";
    public const string KEY_OFFLINE_USER_STORY_INFO_LIST = "OfflineUserStoryInfoList";
    public const string KEY_OFFLINE_USER_CHARA_INFO_LIST = "OfflineUserCharaInfoList";
    public const string KEY_OFFLINE_USER_COSTUME_INFO_LIST = "OfflineUserCostumeInfoList";
    public const string KEY_OFFLINE_USER_ITEM_INFO_LIST = "OfflineUserItemInfoList";
    public const string KEY_OFFLINE_USER_USER_TITLE_INFO_LIST = "OfflineUserUserTitleInfoList";
    public const string KEY_OFFLINE_USER_ARENA_INFO_LIST = "OfflineUserArenaInfoList";
    public const string KEY_OFFLINE_USER_INFO = "OfflineUserInfo";
    public const string KEY_OFFLINE_USER_STATUS_INFO = "OfflineUserStatusInfo";
    public const string KEY_OFFLINE_USER_PROFILE = "OfflineUserProfile";
    public const string KEY_OFFLINE_RUNGAME_BEST_SCORE = "OfflineRungameBestScore";
    public const string KEY_OFFLINE_ENABLE_OFFLINE_USER_DATA = "EnableOfflineUserData";
    public const string KEY_OFFLINE_EVENT_CEREMONY = "OfflineEventCeremony";
    public const string KEY_OFFLINE_USER_DATA = "OfflineUserData";
    public const string KEY_OFFLINE_USER_FAVORITE_CARD = "OfflineUserFavoriteCardInfo";
    public const string KEY_OFFLINE_USER_BELONGINGS = "OfflineUserBelongings";

    /// <summary>Where the save files lie.</summary>
    public virtual string outputFolderPath => folder.Place;

    public string CreateFilePath(string file_name) => folder.Locate(file_name);

    /// <summary>The old file stays until the new one is whole.</summary>
    /// <exception cref="IOException">The disk would not take it.</exception>
    public void WriteFile(string file_name, string text) => folder.Write(file_name, text);

    /// <summary>Empty when there is no such file.</summary>
    /// <exception cref="FormatException">The file is damaged.</exception>
    /// <exception cref="IOException">The file cannot be read now.</exception>
    public string ReadFile(string file_name) => folder.ReadText(file_name);

    public void DeleteFile(string file_name) => folder.Delete(file_name);
}
