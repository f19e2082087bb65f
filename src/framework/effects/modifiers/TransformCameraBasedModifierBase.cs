using System;
using Engine;

namespace Quarn;

/// <summary>A modifier that heeds where somebody looks from. It keeps its camera until it is reset.</summary>
public abstract class TransformCameraBasedModifierBase : TransformModifierBase
{
    private Camera? _targetCamera;
    private Camera? changeCamera;

    /// <summary>Finds the camera of a modifier that was given none.</summary>
    public static Func<TransformCameraBasedModifierBase, Camera?> GetTargetCamera { get; set; } = DefaultGetTargetCamera;

    /// <summary>Another camera counts from the next update on.</summary>
    public Camera? targetCamera
    {
        get => changeCamera != null ? changeCamera : _targetCamera;
        set
        {
            if (_targetCamera == value)
                return;
            ResetTransform();
            changeCamera = value;
        }
    }

    public static Camera? DefaultGetTargetCamera(TransformCameraBasedModifierBase c) => Camera.Main;

    /// <summary>The camera in use, or null when there is none at all.</summary>
    protected Camera? SetupTargetCamera()
    {
        if (_targetCamera == null)
        {
            _targetCamera = changeCamera != null ? changeCamera : GetTargetCamera(this);
            changeCamera = null;
        }

        return _targetCamera;
    }

    protected void ForgetCamera() => _targetCamera = null;
}
