using Quarn;

namespace Paperlight;

/// <summary>The places of the town and what happens there.</summary>
public partial class SpotManager : SceneSingleton<SpotManager>;
