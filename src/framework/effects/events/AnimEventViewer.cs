namespace Quarn;

/// <summary>Stands in for the owner of a model that is only looked at: it takes the model's movement and leaves it on the spot.</summary>
public class AnimEventViewer : ProceduralEventViewer, IRootMotionTransfer
{
    public virtual void OnRootMotion()
    {
    }
}
