/*
 * Packs a small glTF binary with ContentPacker and checks that it looks and moves as its author
 * meant, or that a damaged one is refused with a fitting reason. StripModel supplies both the file
 * and the expected vertex places, and Change spoils the JSON in that file for the refusals. Pack
 * is the way into the packer for each test and returns its errors as text. The good model is then
 * loaded through Folders.Content, which all code in the process shares, so Dispose puts it back.
 */
using System;
using System.IO;
using System.Linq;
using System.Numerics;
using System.Text;
using System.Text.RegularExpressions;
using Engine;
using Engine.Testing;
using Xunit;

namespace Paperlight.Packer.Tests;

public sealed class GlbTests : IDisposable
{
    /// <summary>
    /// Paints front faces white and drops back faces, so a strip with its winding turned round
    /// would vanish.
    /// </summary>
    private const string OnlyFronts = "@shader Fronts\n@pass\n@cull back\n@fragment\nvoid main() { result = vec4(1.0); }\n";

    private readonly string folder = Directory.CreateTempSubdirectory("packer-").FullName;
    /// <summary>
    /// Read when the test class is made, before a test can point the content folder elsewhere.
    /// </summary>
    private readonly string shipped = Folders.Content;

    public void Dispose()
    {
        Folders.Content = shipped;
        Directory.Delete(folder, true);
    }

    [Fact]
    public void AForeignModelStandsAndMovesAsItsAuthorSawIt()
    {
        var strip = new StripModel();
        Assert.Empty(Pack(strip.Write()));

        using var host = new TestHost(480, 480);
        // Must come before the first load, or the resources would be looked for in the shipped
        // content.
        Folders.Content = Path.Combine(folder, "output");
        var figure = EngineObject.Instantiate(Resources.Load<SceneObject>("strip")!);
        var renderer = figure.Transform.Find("Body")!.Get<SkinnedMeshRenderer>()!;
        AssertPose(strip, 0f, renderer);
        Assert.All(renderer.Mesh!.Normals, static normal => Assert.Equal(Vector3.UnitZ, normal));

        // Seen from the front. To the right of whoever looks there is more and more x for the author, and less and less here.
        var camera = new SceneObject("Camera").Add<Camera>();
        // Mirrored in x, the strip spans -1.5 to -0.5, so the camera stands in front of its middle
        // at x = -1.
        camera.Transform.Position = new Vector3(-1f, 1f, 4f);
        camera.Transform.LookAt(new Vector3(-1f, 1f, 0f));
        host.Step();
        // The author's x = 0.75, y = 1.5 lies in the upper left quarter of the picture, which is
        // red. Here that place is x = -0.75.
        Assert.Equal("red", ColorAt(host, camera, new Vector3(-0.75f, 1.5f, 0f)));
        Assert.Equal("green", ColorAt(host, camera, new Vector3(-1.25f, 1.5f, 0f)));
        Assert.Equal("blue", ColorAt(host, camera, new Vector3(-0.75f, 0.5f, 0f)));
        Assert.Equal("white", ColorAt(host, camera, new Vector3(-1.25f, 0.5f, 0f)));

        renderer.SharedMaterial = new Material(Shader.Load(OnlyFronts));
        host.Step();
        // This place was red before. White now means that the new material is in use and that the
        // front still faces the viewer.
        Assert.Equal("white", ColorAt(host, camera, new Vector3(-0.75f, 1.5f, 0f)));

        var player = figure.Add<SimpleAnimation>();
        player.Clip = Resources.Load<AnimationClip>("strip__Bow_down");
        player.Play();
        // The clip lasts one second and 15 steps must reach its middle, so a step counts for a
        // thirtieth of a second.
        host.Step(15);
        AssertPose(strip, 0.5f, renderer);
    }

    /// <summary>
    /// Each case gives a pattern, its replacement and a piece of the expected error. The braces in
    /// ${1} keep the digits that follow from being read as part of the group's number. Node 0 has
    /// node 1 as its child, so "children":[0] makes it its own child.
    /// </summary>
    [Theory]
    [InlineData("\"buffers\":\\[\\{", "$0\"uri\":\"strip.bin\",", "its buffers must lie in the file itself")]
    [InlineData("(\"byteLength\":)\\d+\\}\\],\"images", "${1}2000000000}],\"images", "ByteLength")]
    [InlineData("(\"bufferView\":1,.*?\"count\":)6", "${1}600000000", "BufferView")]
    [InlineData("\"bufferView\":1,(.*?\"count\":)6", "${1}2000000000", "values that are not there")]
    [InlineData("\"byteOffset\":460", "\"byteOffset\":2147483600", "damaged")]
    [InlineData("^\\{", "{\"extensionsUsed\":[\"KHR_draco_mesh_compression\"],\"extensionsRequired\":[\"KHR_draco_mesh_compression\"],",
        "KHR_draco")]
    [InlineData("\"material\":0", "$0,\"mode\":0", "only triangles can be shown")]
    [InlineData("\"indices\":5", "\"indices\":3", "damaged")]
    [InlineData("\"mesh\":0", "\"mesh\":9", "damaged")]
    [InlineData("\"children\":\\[1\\]", "\"children\":[0]", "damaged")]
    [InlineData("\"bufferView\":10", "\"bufferView\":1", "mage")]
    [InlineData("\"scenes\":.*?\\}\\],", "", "it shows no scene")]
    [InlineData("\"nodes\":\\[\\{.*", "\"nodes\":[", "damaged")]
    public void RefusesWhatIsDamagedOrUnsupported(string pattern, string replacement, string reason) =>
        AssertRefused(Change(new StripModel().Write(), pattern, replacement), reason);

    [Fact]
    public void RefusesWhatWouldTakeEndlessMemory()
    {
        AssertRefused(new StripModel(1e9f).Write(), "its animations are too long");
        // The model has nodes 0 to 2. The chain adds nodes 3 to 100002, each the parent of the
        // next, and the empty node put after them is 100003, the last child.
        string nodes = string.Join(',', Enumerable.Range(4, 100_000).Select(static next => $"{{\"children\":[{next}]}}"));
        AssertRefused(Change(new StripModel().Write(), "(\"skin\":0\\})", $"$1,{nodes},{{}}"), "nodes");
    }

    [Fact]
    public void RefusesAFileThatIsCutShort()
    {
        byte[] file = new StripModel().Write();
        // The cuts leave nothing at all, part of the four magic bytes, a header with the JSON
        // length but no chunk type, the first 1000 bytes, and all but the last four bytes.
        foreach (int length in (int[])[0, 3, 16, 1000, file.Length - 4])
            AssertRefused(file[..length], "damaged");
    }

    private void AssertRefused(byte[] model, string reason)
    {
        // Single also fails on a second error, so one bad model must give exactly one message.
        string error = Assert.Single(Pack(model));
        Assert.Contains("strip.glb: ", error, StringComparison.Ordinal);
        Assert.Contains(reason, error, StringComparison.Ordinal);
    }

    private static void AssertPose(StripModel strip, float time, SkinnedMeshRenderer renderer)
    {
        var seen = renderer.Pose().ToArray().Select(static vertex => vertex.Place);
        // Vertices are paired by their index, so packing must keep their order. An author's (0.5,
        // 1, 0) is expected at (-0.5, 1, 0).
        foreach (var (expected, place) in strip.PoseAt(time).Zip(seen))
            Assert.True(Vector3.Distance(expected with { X = -expected.X }, place) < 1e-3f,
                $"{place} is not the mirror image of {expected}");
    }

    private static string ColorAt(TestHost host, Camera camera, Vector3 place)
    {
        // Screen units are turned into pixels of the picture that was read, which can be denser.
        var point = camera.WorldToScreen(place) * Screen.PixelScale;
        var color = host.ReadScreen()[(int)point.X, (int)point.Y];
        return (color.R > 100, color.G > 100, color.B > 100) switch
        {
            (true, false, false) => "red",
            (false, true, false) => "green",
            (false, false, true) => "blue",
            (true, true, true) => "white",
            _ => color.ToString(),
        };
    }

    /// <summary>Writes something else into the part of the file that says what is in it.</summary>
    private static byte[] Change(byte[] file, string pattern, string replacement)
    {
        // A GLB file starts with 12 bytes of header, whose last four hold the total size. The JSON
        // chunk follows: its length at 12, its type at 16 and its text from 20.
        int length = BitConverter.ToInt32(file, 12);
        string before = Encoding.UTF8.GetString(file, 20, length);
        string text = Regex.Replace(before, pattern, replacement);
        // A pattern that matches nothing would leave a sound file and test the wrong thing.
        Assert.NotEqual(before, text);
        // Chunks must end on a multiple of four bytes, and JSON is filled up with spaces: 10
        // characters become 12.
        byte[] json = Encoding.UTF8.GetBytes(text.PadRight((text.Length + 3) / 4 * 4));
        int size = file.Length - length + json.Length;
        // Both lengths are written anew. Magic, version, chunk type and the binary chunk are taken
        // over as they were.
        return [.. file[..8], .. BitConverter.GetBytes(size), .. BitConverter.GetBytes(json.Length), .. file[16..20], .. json,
            .. file[(20 + length)..]];
    }

    private string[] Pack(byte[] model)
    {
        string sources = Path.Combine(folder, "content");
        Directory.CreateDirectory(Path.Combine(sources, "resources"));
        // A second call in the same test overwrites the model and packs again with the same cache
        // and output.
        File.WriteAllBytes(Path.Combine(sources, "resources", "strip.glb"), model);
        var packer = new ContentPacker(sources, Path.Combine(folder, "cache"));
        packer.Pack(Path.Combine(folder, "output"));
        return [.. packer.Errors.Select(static error => error.ToString())];
    }
}
