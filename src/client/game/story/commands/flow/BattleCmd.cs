namespace Skit;

/// <summary>"battle,ID": no battle follows on a story.</summary>
public class BattleCmd() : DummyCmd("battle");
