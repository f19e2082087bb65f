namespace Engine;

/// <summary>A line of a laid out text: its first character, its upper edge, its height, the base line and the width of what it shows.</summary>
public readonly record struct TextLine(int Start, float Top, float Height, float Baseline, float Width);
