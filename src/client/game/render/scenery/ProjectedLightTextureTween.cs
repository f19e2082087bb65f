using Quarn;

namespace Paperlight;

/// <summary>Moves the pattern of light that lies on a scene.</summary>
public class ProjectedLightTextureTween : TweenRendererGeneral;
