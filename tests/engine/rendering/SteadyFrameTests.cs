/*
 * Measures that a running scene allocates no managed memory once it has settled. It fills a small
 * studio with lights, animated and still renderers, particles and a command buffer, lets it run
 * for a while, and then compares the thread's allocation counter around short runs of frames.
 */
using System;
using System.Numerics;
using Xunit;

namespace Engine.Tests.Rendering;

public class SteadyFrameTests
{
    /// <summary>Everything that draws in the world at once: each moves, none may leave garbage behind.</summary>
    [Fact]
    public void AMovingPictureAllocatesNothing()
    {
        using var studio = new Studio(64, 36);
        var light = new SceneObject("Light").Add<DirectionalLight>();
        (light.ShadowStrength, light.ShadowSoftness) = (1f, 0.1f);
        new SceneObject("Lamp").Add<PointLight>();
        var paper = new Material(Shader.Find("Paper"));
        // The skinned figure and the plain card share this mesh, so it carries bone weights, one
        // for each vertex, which all name bone 0.
        var mesh = new Mesh();
        mesh.Vertices.AddRange([new(-1, -1, 0), new(-1, 1, 0), new(1, 1, 0)]);
        mesh.Weights.AddRange([new BoneWeights(0), new BoneWeights(0), new BoneWeights(0)]);
        mesh.BindPlaces.Add(Matrix4x4.Identity);
        mesh.Triangles.Add([0, 1, 2]);
        mesh.RecalculateNormals();
        mesh.Apply();

        var clip = new ClipBuilder(1f, true).Move("", static time => new Vector3(time, 0f, 5f)).Build("Walk");
        var figure = Place<SkinnedMeshRenderer>();
        (figure.Mesh, figure.Bones, figure.SharedMaterial) = (mesh, [figure.Transform], paper);
        figure.SceneObject.Add<SimpleAnimation>().Clip = clip;
        figure.SceneObject.Get<SimpleAnimation>()!.Play();
        var card = Place<MeshRenderer>();
        (card.Mesh, card.SharedMaterial) = (mesh, paper);
        Place<SpriteRenderer>().Sprite = new Sprite(Texture.White);
        Place<LensFlare>().Spots = [new FlareSpot()];
        var trail = Place<TrailRenderer>();
        trail.SceneObject.Add<SimpleAnimation>().Clip = clip;
        trail.SceneObject.Get<SimpleAnimation>()!.Play();
        var sparks = Place<ParticleSystem>();
        (sparks.Lifetime, sparks.Rate, sparks.MaxCount) = (new Vector2(0.5f, 1f), 100f, 200);

        // The temporary picture is half as wide and high as the studio. It must be requested
        // before the copies that use it and released after them.
        var commands = new CommandBuffer();
        commands.GetTemporary("_Half", 32, 18);
        commands.Copy(CommandTarget.Camera, "_Half");
        commands.Copy("_Half", CommandTarget.Camera);
        commands.ReleaseTemporary("_Half");
        studio.Camera.AddCommandBuffer(CameraEvent.AfterEverything, commands);

        // At first lists still grow, and the runtime has not compiled its own code to the end. What comes in every frame stays.
        studio.Host.Step(100);
        // Only the best round counts. A single stray allocation spoils one round of ten frames,
        // but something allocated in every frame shows in all of them and keeps this above zero.
        // The loop ends at the first clean round.
        long least = long.MaxValue;
        for (int round = 0; round < 30 && least > 0; round++)
        {
            // The counter covers the calling thread alone, so what other threads allocate is not
            // measured.
            long before = GC.GetAllocatedBytesForCurrentThread();
            studio.Host.Step(10);
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }

        Assert.Equal(0, least);
        // Without this the test would also pass if the frames had stopped being drawn.
        Assert.True(Drawing.HasNewPicture);
    }

    /// <summary>
    /// Stands the renderer at a depth of 5, between the camera's near plane at 0 and its far plane
    /// at 10.
    /// </summary>
    private static T Place<T>() where T : Renderer, new()
    {
        var made = new SceneObject(typeof(T).Name).Add<T>();
        made.Transform.Position = new Vector3(0f, 0f, 5f);
        return made;
    }
}
