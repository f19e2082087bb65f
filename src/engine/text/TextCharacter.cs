namespace Engine;

/// <summary>A character of a laid out text. <see cref="X"/> is the pen's place before it; markup and line ends have no advance.</summary>
public readonly record struct TextCharacter(float X, float Advance);
