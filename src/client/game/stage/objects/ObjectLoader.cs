using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Brings the model of the stage object beside it, and holds what came with it.</summary>
public class ObjectLoader : Component
{
    protected Transform _transform = null!;

    public Transform? model { get; set; }

    public Animator? animator { get; set; }

    public AnimationController? animController { get; set; }

    public AnimEventData? animEventData { get; set; }

    protected override void OnCreated() => _transform = Transform;
}
