namespace Engine;

/// <summary>Cuts what lies below it at the edges of its rectangle, which must not be turned against its canvas.</summary>
public class RectMask : Component
{
    /// <summary>The clipping pass of a frame: hands each graphic below its rectangle.</summary>
    protected internal virtual void Clip()
    {
    }
}
