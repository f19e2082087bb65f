namespace Skit;

/// <summary>"wait_gacha": a moment.</summary>
public class WaitGachaCmd() : PauseCmd("wait_gacha");
