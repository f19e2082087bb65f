using Engine;

namespace Paperlight;

/// <summary>Effects of a character's own room.</summary>
[Authored]
public class PrivateSetting
{
    public string cpRankupEffect = "ef_ui_00000_001_001_00";
    public string ApponitmentEffect = "ef_ui_00600_001_000_00";
    public string ApponitmentLateEffect = "ef_ui_00600_001_000_01";
}
