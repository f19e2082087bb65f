using proto;

namespace Paperlight;

/// <summary>The characters that the player has met.</summary>
public static class UserCharaInfoEx
{
    public static UserCharaInfo? GetCharaInfo(int charid)
    {
        foreach (var chara in PlayerData.Store?.user_chara ?? [])
        {
            if (chara.charaid == charid)
                return chara;
        }

        return null;
    }

    public static int GetImageID(UserCharaInfo info) => CharaContainer.instance.Get(info.charaid)?.imageid ?? 0;

    /// <summary>The player's first battle card of that character.</summary>
    public static UserBattleCardInfo? GetBattleCardInfo(UserCharaInfo info) =>
        CardManager.isValid ? CardManager.instance.GetCardFromCharaId(info.charaid) : null;

    /// <summary>The player's first assist card of that character.</summary>
    public static UserAssistCardInfo? GetAssistCardInfo(UserCharaInfo info) =>
        CardManager.isValid ? CardManager.instance.GetAssistCardFromCharaId(info.charaid) : null;
}
