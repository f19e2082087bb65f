using Quarn;

namespace Paperlight;

/// <summary>The ground and backdrop of the stage.</summary>
public partial class StageGroundManager : SceneSingleton<StageGroundManager>;
