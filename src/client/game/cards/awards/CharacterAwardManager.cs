using Quarn;

namespace Paperlight;

/// <summary>The votes for the player's favourite characters.</summary>
public partial class CharacterAwardManager : SceneSingleton<CharacterAwardManager>;
