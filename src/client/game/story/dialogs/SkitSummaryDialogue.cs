namespace Paperlight;

/// <summary>Tells what happens in the story that the player wants to skip.</summary>
public class SkitSummaryDialogue : CommonScrollMessage;
