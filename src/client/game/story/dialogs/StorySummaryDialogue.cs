namespace Paperlight;

/// <summary>Tells what has happened in a chapter.</summary>
public class StorySummaryDialogue : CommonScrollMessage;
