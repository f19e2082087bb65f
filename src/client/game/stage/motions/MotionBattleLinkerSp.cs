using System;
using System.Linq;

namespace Paperlight;

/// <summary>The motions of one special skill. Its own number stands in place of the "X" in the names of their files.</summary>
public class MotionBattleLinkerSp : MotionBattleLinker
{
    public static readonly string[] DefNameList = [.. Enumerable.Range(0, 11).Select(static part => $"skill_spX_{part}")];

    public override string[] GetLinkNameList() => DefNameList;

    /// <summary>The number is what follows the first "sp" in this list's own name.</summary>
    public override bool CheckAutoSettingFile(string file_name, string check_link_name, bool is_set_already)
    {
        int place = Name.IndexOf("sp", StringComparison.Ordinal);
        return place >= 0 && base.CheckAutoSettingFile(file_name, check_link_name.Replace("X", Name[(place + 2)..], StringComparison.Ordinal), is_set_already);
    }
}
