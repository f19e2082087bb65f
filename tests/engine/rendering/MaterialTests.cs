/*
 * Draws with shaders written in the tests and reads single pixels, to check how materials pick
 * variants and values and what happens when something is broken or gone. Each test sets up an
 * image or a mesh in a Studio, changes one setting at a time and calls Look after it, so each
 * colour can be traced to the last change. The theory at the end needs no picture: it checks the
 * messages of Shader.Load for faulty texts.
 */
using System;
using System.IO;
using System.Linq;
using System.Numerics;
using Xunit;
using static Engine.Tests.Rendering.Paint;

namespace Engine.Tests.Rendering;

public sealed class MaterialTests : IDisposable
{
    private readonly Studio studio = new();

    public void Dispose() => studio.Dispose();

    [Fact]
    public void ABrokenShaderDrawsMagentaAndComplainsOnce()
    {
        // A faulty shader is reported as an error, which this test expects. Loading it does not
        // throw: GLSL that fails to compile shows in IsSupported and in the magenta picture.
        studio.Host.ExpectsErrors = true;
        var image = Studio.Add<Image>(studio.AddCanvas(), 0, 0, 100, 100);
        image.Material = new Material(Shader.Load("@shader Test/Broken\n@pass\n@fragment\nvoid main()\n{\n    result = nonsense;\n}"));
        Assert.False(image.Material.Shader!.IsSupported);
        Assert.Equal(new Color32(255, 0, 255), studio.Look(0, 0));
        // Three more frames are drawn with the broken shader, and there must still be one
        // complaint, not one for each frame.
        studio.Host.Step(3);
        string complaint = Assert.Single(studio.Host.Errors);
        Assert.Contains("Test/Broken", complaint);
        Assert.Contains("6", complaint);
        Assert.Contains("nonsense", complaint);
    }

    [Fact]
    public void KeywordsOfTheMaterialAndOfAllMaterialsChooseTheVariant()
    {
        var material = new Material(Shader.Load("""
            @shader Test/Variants
            @keywords WARM BRIGHT
            @property _Color 0 0 0.5 1
            @pass
            @fragment
            uniform vec4 _Color;
            void main()
            {
                result = _Color;
            #ifdef WARM
                result.r = 1.0;
            #endif
            #ifdef BRIGHT
                result.g = 1.0;
            #endif
            }
            """));
        Studio.Add<Image>(studio.AddCanvas(), 0, 0, 100, 100).Material = material;
        // No keyword is on, so the default of _Color shows: 0.5 * 255 is 127.5, rounded to 128.
        Assert.Equal(new Color32(0, 0, 128), studio.Look(0, 0));
        Assert.True(material.Has("_Color"));
        Assert.Equal(0.5f, material.GetColor("_Color").B);

        material.EnableKeyword("WARM");
        Assert.Equal(new Color32(255, 0, 128), studio.Look(0, 0));

        // Turned on for all materials, while WARM is still on for this one. The two sets are
        // joined: red and green are both full.
        Shader.EnableKeyword("BRIGHT");
        Assert.Equal(new Color32(255, 255, 128), studio.Look(0, 0));

        // Each is turned off where it was turned on. After that _Color alone decides again.
        material.DisableKeyword("WARM");
        Shader.DisableKeyword("BRIGHT");
        material.SetColor("_Color", Green);
        Assert.Equal(Green, studio.Look(0, 0));
    }

    [Fact]
    public void APropertyBlockComesBeforeTheMaterialAndThatBeforeGlobalValues()
    {
        var shader = Shader.Load("@shader Test/Values\n@pass\n@fragment\nuniform vec4 _Shade;\nvoid main() { result = _Shade; }");
        var shared = new Material(shader) { Name = "Paint" };
        var renderer = new SceneObject("Quad").Add<MeshRenderer>();
        renderer.Mesh = new Mesh();
        renderer.Mesh.Vertices.AddRange([new(-1, -1, 0), new(-1, 1, 0), new(1, 1, 0), new(1, -1, 0)]);
        renderer.Mesh.Triangles.Add([0, 1, 2, 2, 3, 0]);
        renderer.Mesh.Apply();
        renderer.Transform.Position = new Vector3(0, 0, 5);
        renderer.SharedMaterial = shared;

        // Neither the material nor the shader text gives _Shade a value, so the global one is
        // used.
        Shader.Globals.SetColor("_Shade", Red);
        Assert.Equal(Red, studio.Look(0, 0));

        // Reading Material gives the renderer a copy of its own, so the green does not reach
        // others that share "Paint". The next reading returns the same copy, as the name with a
        // single "(Instance)" shows.
        renderer.Material!.SetColor("_Shade", Green);
        Assert.Equal(Green, studio.Look(0, 0));
        Assert.Equal("Paint (Instance)", renderer.Material.Name);
        Assert.False(shared.Has("_Shade"));

        // The block wins over the material's own green, which stays as it was.
        renderer.Properties = new PropertyBlock();
        renderer.Properties.SetColor("_Shade", Blue);
        Assert.Equal(Blue, studio.Look(0, 0));
    }

    [Fact]
    public void ADestroyedTextureDrawsNothing()
    {
        var canvas = studio.AddCanvas();
        Studio.Add<Image>(canvas, 0, 0, 200, 200, Blue);
        var image = Studio.Add<RawImage>(canvas, 0, 0, 100, 100);
        image.Texture = new Texture(4, 4);
        // Four by four pixels of four bytes each make 64, all at 255: opaque white.
        image.Texture.SetPixels(Enumerable.Repeat((byte)255, 64).ToArray());
        Assert.Equal(White, studio.Look(0, 0));

        EngineObject.Destroy(image.Texture);
        Assert.Equal(Blue, studio.Look(0, 0));
        // Looked at twice, so that neither the first picture after Destroy nor a later one shows
        // the old texture or a substitute for it.
        Assert.Equal(Blue, studio.Look(0, 0));
    }

    [Theory]
    [InlineData("@pass\n@color red", "Line 2")]
    [InlineData("@blend off", "pass")]
    [InlineData("@pass\n@blend One", "two or four")]
    [InlineData("@pass\n@blend One Nothing", "two or four")]
    [InlineData("@property _A", "value")]
    [InlineData("@property _A pink", "pink")]
    [InlineData("@queue", "@queue")]
    [InlineData("@shader Empty", "one pass")]
    public void AShaderFileSaysWhatIsWrongWithIt(string text, string complaint) =>
        Assert.Contains(complaint, Assert.Throws<InvalidDataException>(() => Shader.Load(text)).Message);
}
