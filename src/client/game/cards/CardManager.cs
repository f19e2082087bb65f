using Quarn;

namespace Paperlight;

/// <summary>The cards that the player owns, and how they look.</summary>
public partial class CardManager : SceneSingleton<CardManager>;
