using System.Numerics;
using Engine;

namespace Quarn;

/// <summary>The scene that a <see cref="Monitor"/> has been lent. Empty without one.</summary>
public struct MonitorItem
{
    /// <summary>-1 while it is not lent.</summary>
    public int id;

    public Monitor? monitor;
    public SceneObject rootObject;
    public Camera camera;

    public readonly bool isValid => monitor != null;

    /// <summary>What is shown belongs here.</summary>
    public readonly Transform rootTransform => rootObject.Transform;

    public readonly Transform cameraTransform => camera.Transform;

    public readonly void SetCameraParamsFromMonitor()
    {
        if (monitor == null)
            return;
        camera.Clear = monitor.clearFlags;
        camera.Background = monitor.clearColor;
        SetCameraParams(
            monitor.fieldOfView, monitor.nearClipPlane, monitor.farClipPlane, monitor.positionY, monitor.positionZ, monitor.rotationX,
            monitor.rotationZ);
    }

    /// <summary>Places the camera above and before the root. Angles are degrees.</summary>
    public readonly void SetCameraParams(
        float fov, float near, float far, float position_y, float position_z, float rotation_x, float rotation_z)
    {
        camera.FieldOfView = fov;
        camera.Near = near;
        camera.Far = far;
        cameraTransform.LocalPosition = new Vector3(0f, position_y, position_z);
        cameraTransform.LocalEulerAngles = new Vector3(rotation_x, 0f, rotation_z);
    }

    /// <summary>Brings all that lies under the root onto the layer that the camera sees.</summary>
    public readonly void SetLayerChildren()
    {
        if (rootObject == null)
            return;
        for (int i = 0; i < rootTransform.ChildCount; i++)
        {
            if (rootTransform.GetChild(i) != cameraTransform)
                rootTransform.GetChild(i).SetLayerDeep(camera.SceneObject.Layer);
        }
    }
}
