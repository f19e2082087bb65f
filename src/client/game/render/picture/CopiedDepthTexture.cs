using System.Numerics;
using Engine;

namespace Paperlight;

/// <summary>Copies the depth of the solid things in a scene, for those who draw to the same depth later and want to read it.</summary>
public class CopiedDepthTexture
{
    private static readonly PropertyName published = "_CopiedDepthTexture";

    private Material? material;

    public RenderTexture? depthTexture { get; private set; }

    /// <summary>To be run when the solid things are drawn. Null where there is no copy.</summary>
    public CommandBuffer? commandBuffer { get; private set; }

    public bool isValid => commandBuffer is not null;

    /// <summary>Does nothing on a device that cannot do it.</summary>
    public void Initialize(string shader_path, Camera _camera, RenderTexture src_depth_tex)
    {
        Release();
        if (!RenderTexture.Supports(TextureFormat.Depth) || Shader.Find(shader_path) is not { IsSupported: true } shader)
            return;
        material = new Material(shader) { MainTexture = src_depth_tex };
        depthTexture = RenderManager.MakeDepth("Copied depth", src_depth_tex.Width, src_depth_tex.Height);
        if (!depthTexture.Create())
        {
            Release();
            return;
        }

        Shader.Globals.SetTexture(published, depthTexture);
        PublishRange(_camera);
        commandBuffer = new CommandBuffer("CopiedDepthTexture");
        commandBuffer.Copy(src_depth_tex, depthTexture, material);
    }

    public void Release()
    {
        if (depthTexture != null && Shader.Globals.GetTexture(published) == depthTexture)
            Shader.Globals.SetTexture(published, null);
        EngineObject.Destroy(depthTexture);
        EngineObject.Destroy(material);
        (depthTexture, material, commandBuffer) = (null, null, null);
    }

    /// <summary>
    /// With this, a shader turns the depth d into the distance 1 / (z d + w), or into its share of the farthest, 1 / (x d + y).
    /// </summary>
    private static void PublishRange(Camera camera)
    {
        float ratio = camera.Far / float.Max(camera.Near, 0.001f);
        var range = new Vector4(1f - ratio, ratio, (1f - ratio) / camera.Far, ratio / camera.Far);
        Shader.Globals.SetVector("_CopiedDepthTexture_ZParam", range);
    }
}
