/*
 * Ties a mesh to an object's transform: it gives the bounds in the world and passes draws on to
 * the mesh with the renderer's property block.
 */
using System;

namespace Engine;

/// <summary>Draws a mesh where its object stands.</summary>
public sealed class MeshRenderer : Renderer
{
    [Authored]
    public Mesh? Mesh { get; set; }

    public override Bounds Bounds => Mesh == null ? new Bounds(Transform.Position, default) : Mesh.Bounds.Transform(Transform.LocalToWorld);

    /// <summary>
    /// Includes Version, so the number follows every Mesh.Apply.
    /// </summary>
    internal override int Shape => Mesh == null ? 0 : HashCode.Combine(Mesh.InstanceId, Mesh.Version);

    internal override void Draw(int part, int pass, Material? material, in DrawValues values)
    {
        if (Mesh != null)
            Mesh.Draw(part, material, pass, Properties, values);
    }
}
