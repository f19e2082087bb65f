using Engine;

namespace Paperlight;

/// <summary>The curtain before the winners of a tournament are told.</summary>
public class ArenaLeagueTournamentFinalResultOpening : CeremonyOpening
{
    public SceneObject? go_EventLogos;
}
