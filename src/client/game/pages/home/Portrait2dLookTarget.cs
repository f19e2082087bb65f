using System.Numerics;
using Engine;

namespace Paperlight;

/// <summary>Lets a living model look at the pointer as long as it is held, and else straight ahead.</summary>
public class Portrait2dLookTarget : Component, ILookTarget
{
    /// <summary>How far from the middle of the screen the model's picture has its own.</summary>
    public Vector2 offset;

    private Camera? cacheCamera;

    private Camera? MainCamera => cacheCamera != null ? cacheCamera : cacheCamera = Portrait2dHitTest.FindCamera(this);

    public bool IsActive() => true;

    public Vector3 GetPosition()
    {
        foreach (var pointer in Input.Pointers)
        {
            if (pointer.IsDown && MainCamera is { } camera)
                return Transform.TransformPoint(new Vector3(Direction(pointer.Position, camera), 0f));
        }

        return Transform.Position;
    }

    /// <summary>From the model's face to the pointer, in halves of the screen.</summary>
    private Vector2 Direction(Vector2 pointer, Camera camera)
    {
        var face = camera.WorldToScreen(Transform.Position);
        return (pointer - offset - new Vector2(face.X, face.Y) * Screen.Size / camera.PictureSize) * 2f / Screen.Size;
    }
}
