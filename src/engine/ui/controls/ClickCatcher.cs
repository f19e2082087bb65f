namespace Engine;

/// <summary>Takes pointers over its whole rectangle and is never seen.</summary>
internal sealed class ClickCatcher : Graphic
{
    protected override void BuildMesh(MeshBuilder mesh)
    {
    }
}
