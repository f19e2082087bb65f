using Quarn;

namespace Paperlight;

/// <summary>The running game outside of a run.</summary>
public partial class RunGameManager : SceneSingleton<RunGameManager>;
