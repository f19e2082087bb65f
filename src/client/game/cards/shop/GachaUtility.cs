namespace Paperlight;

/// <summary>What a notice about the lucky lantern opens with.</summary>
public enum GACHA_NOTICE_TITLE_MOVIE_TYPE
{
    NONE,
    NEW,
    PICKUP,
    FESTIVAL,
    NEWOLD,
}

public static class GachaUtility
{
    /// <summary>The name of its film; empty for none.</summary>
    public static string GetNoticeTitleMovieName(GACHA_NOTICE_TITLE_MOVIE_TYPE type) =>
        type == GACHA_NOTICE_TITLE_MOVIE_TYPE.NONE ? "" : $"gachaadstitle_{(int)type:d2}";
}
