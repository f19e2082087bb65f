using Quarn;

namespace Paperlight;

/// <summary>The curtain before the best guilds are told.</summary>
public class GuildTournamentFinalResultOpening : CeremonyOpening
{
    public SplitAlphaImage? img_EventLogo;

    private protected override void ShowBanner() => LoadBanner(img_EventLogo, CeremonyRecords.GuildLeague?.event_topid ?? 0);
}
