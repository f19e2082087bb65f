using System.Numerics;
using Engine;

namespace Paperlight;

/// <summary>Says from where a pattern of light falls on the scene, to all shaders that show it.</summary>
public class LightmapProjectorDir : Component
{
    private static readonly PropertyName published = "_WrapTextureProjector_Matrix";

    /// <summary>How often the pattern repeats on a metre.</summary>
    public Vector3 scale = Vector3.One;

    private static int active;

    private Matrix4x4 mat;

    /// <summary>Whether any pattern falls on the scene. It is laid on what is seen by its depth.</summary>
    public static bool isAnyActive => active > 0;

    protected override void OnEnabled() => active++;

    protected override void OnDisabled() => active--;

    protected override void OnFrame()
    {
        var now = Matrix4x4.CreateScale(scale) * Matrix4x4.CreateFromQuaternion(Quaternion.Inverse(Transform.Rotation));
        if (now == mat)
            return;
        mat = now;
        Shader.Globals.SetMatrix(published, mat);
    }
}
