using Engine;

namespace Paperlight;

/// <summary>Ceremonies, rankings and predictions of the arena league.</summary>
[Authored]
public class ArenaLeagueSetting
{
    public string classStarEffect = "ef_ui_01700_001_001_00";
    public int preliminaryBannerId = 6201;
    public int tournamentBannerId = 6300;
    public int[] tournamentGroupBannerIds = [];
}
