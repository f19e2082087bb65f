namespace Skit;

/// <summary>"print,TEXT": a note to whoever reads the script.</summary>
public class PrintCmd() : DummyCmd("print");
