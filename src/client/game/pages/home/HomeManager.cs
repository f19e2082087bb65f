using proto;
using Quarn;
using Quarn.Collections;

namespace Paperlight;

/// <summary>The home page and who stands there.</summary>
public partial class HomeManager : SceneSingleton<HomeManager>
{
    /// <summary>How the player did in the league, for the ceremony that tells of it.</summary>
    public List<EventArenaClassCeremonyInfo> arenaLeagueCeremonyInfos { get; } = new();
}
