namespace Engine;

/// <summary>Between which two frames of a clip a time falls, and how far.</summary>
internal readonly record struct FramePlace(int Frame, int Next, float Share);
