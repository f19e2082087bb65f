using Engine;

namespace DWAL;

/// <summary>3D sounds are heard from where this object is.</summary>
public class DwalListener : Component
{
    protected override void OnFrame()
    {
        var (position, forward, up) = (Transform.Position, Transform.Forward, Transform.Up);
        API.dwalLayListenerSetTransformation(position.X, position.Y, position.Z, forward.X, forward.Y, forward.Z, up.X, up.Y, up.Z, true);
    }
}
