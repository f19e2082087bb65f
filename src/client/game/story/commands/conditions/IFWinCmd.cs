namespace Skit;

/// <summary>"if_win": no battle is won behind a story, and the script just goes on.</summary>
public class IFWinCmd() : DummyCmd("if_win");
