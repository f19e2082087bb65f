namespace Paperlight;

/// <summary>The rank that a character reaches with its points.</summary>
public static class CharaRankContainerEx
{
    /// <summary>The highest rank that these points reach, and never less than the first.</summary>
    public static CharaRankContainer.Item? GetFromCp(this CharaRankContainer? self, int cp)
    {
        CharaRankContainer.Item? reached = null;
        foreach (var rank in self.Rows())
        {
            if (reached is not null && rank.totalExp > cp)
                break;
            reached = rank;
        }

        return reached;
    }

    public static int GetMaxRank(this CharaRankContainer? self) => self.Rows() is [.., var last] ? last.key : 0;
}
