namespace Engine;

/// <summary>
/// A line of a laid out text: its first character, its left and upper edge, its height, the base line and the width of what it shows.
/// </summary>
public readonly record struct TextLine(int Start, float Left, float Top, float Height, float Baseline, float Width);
