using Paperlight;

namespace Skit;

/// <summary>"guild_tournament_result_opening": the curtain before the best guilds, until it has opened.</summary>
public class GuildTorunamentResultOpeningCmd()
    : CeremonyPageCmd<GuildTournamentFinalResultOpening>("guild_tournament_result_opening", "GuildTournamentResultOpening");
