using Paperlight;

namespace Skit;

/// <summary>"arena_league_final_opening": the curtain before a tournament's winners, until it has opened.</summary>
public class ArenaLeagueFinalResultOpeningCmd()
    : CeremonyPageCmd<ArenaLeagueTournamentFinalResultOpening>("arena_league_final_opening", "ArenaLeagueTournamentFinalResultOpening");
