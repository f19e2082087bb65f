using Quarn;

namespace Paperlight;

/// <summary>The decks of the player.</summary>
public partial class DeckManager : SceneSingleton<DeckManager>;
