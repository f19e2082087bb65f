using System.Linq;

namespace Paperlight;

/// <summary>The motions of one special skill. Its own number stands in place of the "X" in the names of their files.</summary>
public class MotionBattleLinkerSp : MotionBattleLinker
{
    public static readonly string[] DefNameList = [.. Enumerable.Range(0, 11).Select(static part => $"skill_spX_{part}")];

    public override string[] GetLinkNameList() => DefNameList;

    public override bool CheckAutoSettingFile(string file_name, string check_link_name, bool is_set_already) =>
        MotionFileName.OfSpecial(Name, check_link_name) is { } link && base.CheckAutoSettingFile(file_name, link, is_set_already);
}
