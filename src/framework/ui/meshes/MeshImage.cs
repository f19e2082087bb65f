using Engine;

namespace Quarn;

/// <summary>Shows its sprite on a mesh of any shape.</summary>
public class MeshImage : SplitAlphaImage
{
    [Authored]
    private UIMeshDataBase? meshData;

    private IMeshDrawer? _drawer;

    /// <summary>Images of different sizes need one each.</summary>
    public UIMeshDataBase? mesh
    {
        get => meshData;
        set => Set(ref meshData, value);
    }

    /// <summary>Draws in place of the mesh while it is set.</summary>
    public IMeshDrawer? drawer
    {
        get => _drawer;
        set => Set(ref _drawer, value);
    }

    /// <summary>To be called when the mesh was changed.</summary>
    public void UpdateMesh() => SetVerticesDirty();

    protected override void BuildMesh(MeshBuilder mesh)
    {
        if (Color.A == 0f)
            return;
        if (_drawer is not null)
            _drawer.Draw(mesh, Color, RectTransform);
        else if (meshData != null)
            meshData.Draw(mesh, Color, RectTransform);
    }

    private void Set<T>(ref T? field, T? value) where T : class
    {
        if (ReferenceEquals(field, value))
            return;
        field = value;
        UpdateMesh();
    }
}
