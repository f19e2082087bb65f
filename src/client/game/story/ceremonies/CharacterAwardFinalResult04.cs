namespace Paperlight;

/// <summary>The best places of a category, as they take their bow together.</summary>
public class CharacterAwardFinalResult04 : CharacterAwardLineUp;
