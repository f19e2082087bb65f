/*
 * Matches face text files to one special skill's links by putting the number from the list's own
 * name into each link before the base comparison.
 */
namespace Paperlight;

/// <summary>For one special skill.</summary>
public class FaceBattleLinkerSp : FaceBattleLinker
{
    public static readonly string[] DefNameList = [.. MotionBattleLinkerSp.DefNameList];

    public override string[] GetLinkNameList() => DefNameList;

    public override bool CheckAutoSettingFile(string file_name, string check_link_name, bool is_set_already) =>
        MotionFileName.OfSpecial(Name, check_link_name) is { } link && base.CheckAutoSettingFile(file_name, link, is_set_already);
}
