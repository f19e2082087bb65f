using Quarn;

namespace Paperlight;

/// <summary>The items that the player owns.</summary>
public partial class ItemManager : SceneSingleton<ItemManager>;
