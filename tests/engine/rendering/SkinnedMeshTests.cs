/*
 * Checks that a skinned mesh is placed by its bones, both on the screen and in the vertices that
 * Pose returns. AddArm builds a bar of three pairs of vertices: the left pair follows the upper
 * arm, the right pair the hand, and the middle pair both by halves. The tests then move the hand
 * and look where the bar went.
 */
using System.Numerics;
using Xunit;
using static Engine.Tests.Rendering.Paint;

namespace Engine.Tests.Rendering;

public class SkinnedMeshTests
{
    [Fact]
    public void VerticesFollowTheirBones()
    {
        using var studio = new Studio();
        var figure = AddArm(studio);
        var hand = figure.Bones[1]!;
        Assert.Equal(Red, studio.Look(100, 0));
        Assert.Equal(Black, studio.Read(0, 100));

        // Turned up at the elbow: what belonged to the hand stands, the joint between bends half way.
        hand.LocalEulerAngles = new Vector3(0f, 0f, 90f);
        Assert.Equal(Black, studio.Look(150, 0));
        Assert.Equal(Red, studio.Read(0, 150));
        // The end at (2, ±0.25) turns to (∓0.25, 2), so the bounds must reach up to 2 and no
        // longer far to the right.
        Assert.True(figure.Bounds.Max.Y > 1.9f && figure.Bounds.Max.X < 0.5f);

        // The renderer's own object does not count, only its bones do.
        figure.Transform.Position = new Vector3(100f, 0f, 0f);
        Assert.Equal(Red, studio.Look(0, 150));

        EngineObject.Destroy(figure.SceneObject);
        Assert.Equal(Black, studio.Look(0, 150));
    }

    [Fact]
    public void JointsMixTheirBones()
    {
        using var studio = new Studio();
        var figure = AddArm(studio);
        figure.Bones[1]!.LocalPosition = new Vector3(0f, 1f, 0f);
        // The hand is lifted by 1. From -0.25 the lower vertices rise by 0, 0.5 and 1, according
        // to the hand's share in each.
        var vertices = figure.Pose();
        Assert.Equal(-0.25f, vertices[0].Place.Y, 3);
        Assert.Equal(0.25f, vertices[2].Place.Y, 3);
        Assert.Equal(0.75f, vertices[4].Place.Y, 3);
    }

    /// <summary>A bar from -2 to 2 with its elbow in the middle, one unit being 96 points of the screen.</summary>
    private static SkinnedMeshRenderer AddArm(Studio studio)
    {
        studio.Camera.OrthographicSize = 5f;
        var mesh = new Mesh();
        for (int i = 0; i < 3; i++)
        {
            // Lower vertex first, then upper: even indices form the bottom edge and odd ones the
            // top, which the triangles below rely on.
            foreach (float y in (float[])[-0.25f, 0.25f])
            {
                mesh.Vertices.Add(new Vector3(i * 2 - 2, y, 0f));
                mesh.Colors.Add(Red);
                mesh.Weights.Add(i switch { 0 => new BoneWeights(0), 1 => new BoneWeights(0, 1, 0.5f), _ => new BoneWeights(1) });
            }
        }

        mesh.Triangles.Add([0, 1, 2, 1, 3, 2, 2, 3, 4, 3, 5, 4]);
        // With identity bind places the vertices count as already given in each bone's space. The
        // hand sits at the origin of the upper arm, so the elbow lies at x = 0.
        mesh.BindPlaces.AddRange([Matrix4x4.Identity, Matrix4x4.Identity]);
        mesh.Apply();
        var upper = new SceneObject("Arm").Transform;
        upper.Position = new Vector3(0f, 0f, 5f);
        var hand = new SceneObject("Hand", upper).Transform;
        var figure = new SceneObject("Figure").Add<SkinnedMeshRenderer>();
        figure.Mesh = mesh;
        figure.Bones = [upper, hand];
        figure.SharedMaterial = new Material(Shader.Find("Canvas"));
        return figure;
    }
}
