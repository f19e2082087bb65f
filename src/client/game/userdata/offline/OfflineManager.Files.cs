using System;
using System.IO;
using System.Text;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>The save files: enciphered records under names that tell nothing.</summary>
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

    /// <summary>The folder of a save that is being written.</summary>
    private string? unfinishedFolder;

    /// <summary>Where the save files lie.</summary>
    public virtual string outputFolderPath => unfinishedFolder ?? saves.Newest;

    public string CreateFilePath(string file_name)
    {
        var (h1, h3, h4) = (Hash.GetHashCode(file_name, 0), Hash.GetHashCode(file_name, 3), Hash.GetHashCode(file_name, 1));
        var h2 = StableHash.Of(file_name);
        var name = default(AsciiString);
        foreach (var (value, digits) in new[]
        {
            (h1 & 255, 2), (h2 & 255, 2), (h3, 8), (h4, 8), (h4 & 255, 2), (h3 & 255, 2), (h2, 8), (h1, 8), (h1 << 1, 8), (h2 << 2, 8),
            ((h3 >> 1) & 255, 2), ((h4 >> 2) & 255, 2), (h4 >> 2, 8),
        })
        {
            // The name holds 64 digits; what comes after them is dropped.
            name.AppendHex((uint)value, digits, '0');
        }
        return Path.Combine(outputFolderPath, name.ToString());
    }

    /// <summary>The old file stays until the new one is whole.</summary>
    /// <exception cref="IOException">The disk would not take it.</exception>
    public void WriteFile(string file_name, string text) =>
        saves.Write(CreateFilePath(file_name), Encoding.UTF8.GetBytes(AES2.EncryptRJ256(text)));

    /// <summary>Empty when there is no such file.</summary>
    /// <exception cref="FormatException">The file is damaged.</exception>
    /// <exception cref="IOException">The file cannot be read now.</exception>
    public string ReadFile(string file_name) => SafeFile.Read(CreateFilePath(file_name)) is { } content ? Decipher(content) : "";

    public void DeleteFile(string file_name) => saves.Delete(CreateFilePath(file_name));

    private static string Decipher(byte[] content) => AES2.DecryptRJ256(Encoding.UTF8.GetString(content));
}
