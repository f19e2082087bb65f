using System;
using System.IO;
using Engine;
using proto;

namespace Paperlight;

/// <summary>Gives every player what new players have by now.</summary>
public partial class OfflineManager
{
    /// <summary>
    /// What the player has. Whoever was on a server had their own chances there: they are given only what has come since the service ended.
    /// </summary>
    /// <param name="copy">What the player had when the save was made.</param>
    /// <param name="status">Says who lives at home.</param>
    /// <param name="renewed">To be remembered; null when nothing has changed.</param>
    private GetOfflineUserInfoReceiveData FindBelongings(GetOfflineUserInfoReceiveData copy, UserStatusInfo status, out Belongings? renewed)
    {
        renewed = null;
        var saved = ReadBelongings();
        if (saved is null && folder.IsDamaged(KEY_OFFLINE_USER_BELONGINGS))
            ReadLists(copy);
        if (WasOnServer(copy) && isAvailableServer)
            return saved?.owned ?? copy;
        var belongings = saved ?? new Belongings
        {
            owned = copy,
            given = WasOnServer(copy) ? Newcomer.Create() : Json.Read<GetOfflineUserInfoReceiveData>(Json.Write(copy)),
        };
        SavedRecords.Renew(belongings.owned);
        SavedRecords.Renew(belongings.given);
        if (belongings.Receive(Newcomer.Create(), status) || saved is null)
            renewed = belongings;
        return belongings.owned;
    }

    private static bool WasOnServer(GetOfflineUserInfoReceiveData data) => data.user_profile_info.user_inviteid != Newcomer.Player;

    /// <summary>Those of another save say nothing about this one.</summary>
    private Belongings? ReadBelongings() =>
        folder.Has(KEY_OFFLINE_USER_BELONGINGS) ? folder.Read<Belongings>(KEY_OFFLINE_USER_BELONGINGS) : null;

    /// <summary>Where the disk will not take it, the player has it all the same, and is given it again with the next start.</summary>
    private void Remember(Belongings belongings, UserStatusInfo status)
    {
        try
        {
            folder.Write(KEY_OFFLINE_USER_STATUS_INFO, status);
            folder.Write(KEY_OFFLINE_USER_BELONGINGS, belongings);
            WriteLists(belongings.owned);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"What is new for the player could not be saved: {error.Message}");
        }
    }
}
