using Engine;

namespace Paperlight;

/// <summary>Shows mouth and eyes of a model as its motions say.</summary>
public partial class FaceAnimation : Component
{
    /// <summary>The player's own character; others may make other faces in the same motion.</summary>
    [NotAuthored]
    public bool isSelf = true;

    /// <summary>Says which face belongs to which frame of a motion.</summary>
    /// <param name="text">Replaces what was there. An empty one changes nothing.</param>
    public void AddFaceFrameInfo(string motion_name, string? text)
    {
    }

    /// <summary>Finds the model's face. It runs by itself as the component is made; call it when the model comes later.</summary>
    public void Initialize()
    {
    }

    public void Reset()
    {
    }

    public void SetMouth(int index)
    {
    }

    public void SetRightEye(int index)
    {
    }

    public void SetLeftEye(int index)
    {
    }

    public void SetEye(int index)
    {
        SetRightEye(index);
        SetLeftEye(index);
    }
}
