namespace Paperlight;

/// <summary>Rules over characters. Some share their character points: those points belong to the one that the others name.</summary>
public static class CharaContainerEx
{
    public static string shortName(this CharaContainer.Item chara) => chara.short_name.Length > 0 ? chara.short_name : chara.name;

    public static bool IsReleased(this CharaContainer.Item chara) =>
        ScheduleTags.IsReleased(chara.scheduleTag) && ScheduleTags.IsReleased(chara.scheduleTag2);

    public static bool IsCpShare(this CharaContainer self, int charaid)
    {
        if (self.Get(charaid) is not { } chara || !chara.IsReleased())
            return false;
        if (chara.cp_share_charaid > 0)
            return true;
        foreach (var other in self.items)
        {
            if (other.cp_share_charaid == charaid && other.IsReleased())
                return true;
        }

        return false;
    }

    /// <summary>The character whose points this one uses.</summary>
    public static CharaContainer.Item? GetCpShareChara(this CharaContainer self, int charaid) =>
        self.Get(charaid) is { cp_share_charaid: > 0 } chara ? self.Get(chara.cp_share_charaid) : self.Get(charaid);

    /// <summary>All that use the same points, the owner first; empty for a character on its own.</summary>
    public static Lenient.List<CharaContainer.Item> GetCpShareCharas(this CharaContainer self, int charaid)
    {
        var sharers = new Lenient.List<CharaContainer.Item>();
        if (self.Get(charaid) is not { } chara || !chara.IsReleased())
            return sharers;
        int owner = chara.cp_share_charaid > 0 ? chara.cp_share_charaid : charaid;
        if (self.Get(owner) is { } first)
            sharers.Add(first);
        foreach (var other in self.items)
        {
            if (other.cp_share_charaid == owner && other.IsReleased())
                sharers.Add(other);
        }

        if (sharers.Count == 1)
            sharers.Clear();
        return sharers;
    }
}
