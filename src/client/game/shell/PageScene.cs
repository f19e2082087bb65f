using Quarn;

namespace Paperlight;

/// <summary>A scene of the game that needs nothing of its own.</summary>
public class PageScene : PageSceneBase;
