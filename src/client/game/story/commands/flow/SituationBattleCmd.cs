namespace Skit;

/// <summary>"situation_battle,ID": no battle follows on a story.</summary>
public class SituationBattleCmd() : DummyCmd("situation_battle");
