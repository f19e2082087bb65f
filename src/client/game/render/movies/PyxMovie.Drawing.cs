using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>The film as a picture: a plane of its size, and a camera that sees nothing else.</summary>
public partial class PyxMovie
{
    /// <summary>Nothing else lies here, so that neither the scene nor a film appears in the other's picture.</summary>
    private const int FilmLayer = 9;

    private Camera cam = null!;
    private MeshRenderer meshRenderer = null!;
    private Mesh plane = null!;
    private ResolutionType resolutionType = ResolutionType.FullScreen;

    public ResolutionType GetResolutionType() => resolutionType;

    public Texture? GetRenderTexture() => cam.TargetTexture;

    /// <summary>Scales the picture within the texture; the windowed kinds leave room around films made for other screens.</summary>
    public void SetResolutionType(ResolutionType resolution_type)
    {
        resolutionType = resolution_type;
        var back = UIManager.instance.backScreenCanvas;
        var reference = back.scaler.ReferenceResolution;
        var scale = Vector2.One;
        if (resolution_type == ResolutionType.Windowsed_New)
        {
            float height = reference.Y * Screen.Size.X / reference.X;
            scale *= height > Screen.Size.Y ? Screen.Size.Y / height : height / Screen.Size.Y;
        }
        else if (resolution_type == ResolutionType.Windowsed_Old)
        {
            scale = reference / back.transform.Rect.Size;
        }

        Transform.LocalScale = new Vector3(scale, 1f);
    }

    /// <summary>Gives the camera a texture of the film's size, unless it has one.</summary>
    public void CreateRenderer()
    {
        var (width, height) = (currentMovieMaterial!.Width, currentMovieMaterial.Height);
        if (width > 0 && height > 0
            && (cam.TargetTexture == null || cam.TargetTexture.Width != width || cam.TargetTexture.Height != height))
        {
            Destroy(cam.TargetTexture);
            cam.TargetTexture = new RenderTexture(width, height) { Name = Name };
            cam.OrthographicSize = height * 0.5f;
            meshRenderer.Transform.LocalScale = new Vector3(width, height, 1f);
        }

        UpdateDraw(false);
    }

    /// <summary>Shows the film, or leaves nothing of it to be seen.</summary>
    public void UpdateDraw(bool draw)
    {
        meshRenderer.SharedMaterial = draw ? currentMovieMaterial!.Material : null;
        meshRenderer.Enabled = cam.Enabled = draw;
        if (targetImage == null)
            return;
        targetImage.Texture = draw ? cam.TargetTexture : null;
        targetImage.SceneObject.SetActive(draw);
    }

    private void CreateCamera()
    {
        cam = SceneObject.Add<Camera>();
        (cam.Background, cam.LayerMask, cam.Orthographic) = (Color.Black, 1 << FilmLayer, true);
        (cam.Near, cam.Far, cam.Enabled) = (0f, 1f, false);

        plane = new Mesh { Name = "SimplePlane" };
        plane.Vertices.AddRange([new(0.5f, 0.5f, 0f), new(-0.5f, -0.5f, 0f), new(-0.5f, 0.5f, 0f), new(0.5f, -0.5f, 0f)]);
        plane.Uv.AddRange([new(1f, 1f), new(0f, 0f), new(0f, 1f), new(1f, 0f)]);
        plane.Triangles.Add([0, 1, 2, 3, 1, 0]);
        plane.RecalculateNormals();
        plane.Apply();
        meshRenderer = new SceneObject("MovieMesh", Transform) { Layer = FilmLayer }.Add<MeshRenderer>();
        meshRenderer.Transform.LocalPosition = new Vector3(0f, 0f, 0.5f);
        (meshRenderer.Mesh, meshRenderer.Enabled) = (plane, false);
        (meshRenderer.Casts, meshRenderer.ReceivesShadows) = (ShadowCasting.Off, false);
    }
}
