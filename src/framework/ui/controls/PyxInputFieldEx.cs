namespace Quarn;

/// <summary>The input field of the game's pages.</summary>
public class PyxInputFieldEx : InputFieldEx;
