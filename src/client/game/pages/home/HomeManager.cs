using Quarn;

namespace Paperlight;

/// <summary>The home page and who stands there.</summary>
public partial class HomeManager : SceneSingleton<HomeManager>;
