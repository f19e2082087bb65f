namespace Skit;

/// <summary>"update_deck": the deck is up to date.</summary>
public class TutorialUpdateDeckCmd() : DummyCmd("update_deck");
