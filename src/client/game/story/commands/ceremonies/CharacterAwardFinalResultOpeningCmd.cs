using Paperlight;

namespace Skit;

/// <summary>"characteraward_result_opening": the curtain before the audience's favourites, until it has opened.</summary>
public class CharacterAwardFinalResultOpeningCmd()
    : CeremonyPageCmd<CharacterAwardFinalResultOpening>("characteraward_result_opening", "CharacterAwardFinalResultOpening");
