using System.Linq;

namespace Paperlight;

/// <summary>For one special skill, each part of it once for the player's characters and once for opponents.</summary>
public class CameraBattleLinkerSp : CameraBattleLinker
{
    public static readonly string[] DefNameList =
        [.. MotionBattleLinkerSp.DefNameList.SelectMany(static part => new[] { part, part + "_e" })];

    public override string[] GetLinkNameList() => DefNameList;

    public override bool CheckAutoSettingFile(string file_name, string check_link_name, bool is_set_already) =>
        MotionFileName.OfSpecial(Name, check_link_name) is { } link && base.CheckAutoSettingFile(file_name, link, is_set_already);
}
