using Engine;

namespace Paperlight;

/// <summary>Answers every touch with a small effect.</summary>
public partial class TouchEffect : Component;
