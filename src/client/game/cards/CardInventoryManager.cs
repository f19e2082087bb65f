using Quarn;

namespace Paperlight;

/// <summary>The lists of cards, as the player has sorted and filtered them.</summary>
public partial class CardInventoryManager : SceneSingleton<CardInventoryManager>;
