using Quarn;

namespace Paperlight;

/// <summary>The curtain before the favourites of the audience are told.</summary>
public class CharacterAwardFinalResultOpening : CeremonyOpening
{
    public SplitAlphaImage? img_EventLogo;

    private protected override bool UncoversStory => false;

    private protected override void ShowBanner() => LoadBanner(img_EventLogo, CeremonyRecords.Vote?.event_topid ?? 0);
}
