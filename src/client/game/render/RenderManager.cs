using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Draws the scene behind the user interface.</summary>
public partial class RenderManager : SceneSingleton<RenderManager>
{
    /// <summary>What the scene is drawn to; none while it is drawn to the screen.</summary>
    public RenderTexture? renderTex { get; private set; }
}
