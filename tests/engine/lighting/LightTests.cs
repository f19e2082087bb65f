/*
 * Checks directional lights, lamps, shadows, fog and ambient light by the grey that a wall shows.
 * The constructor, run anew for each test, puts the wall at depth 8 with 0.2 ambient and a light
 * of 0.5 shining straight at it, so 0.7 is fully lit and 0.2 unlit. Tests change the scene step by
 * step and ask AssertGray, which goes through Look to the studio's picture. Those that tilt the
 * light measure the lit grey at a point clear of the shadow and compare with that.
 */
using System;
using System.Numerics;
using Engine.Tests.Rendering;
using Xunit;

namespace Engine.Tests.Lighting;

public sealed class LightTests : IDisposable
{
    private readonly Studio studio = new();
    private readonly DirectionalLight light;
    private readonly MeshRenderer wall;

    public LightTests()
    {
        studio.Camera.OrthographicSize = 5f;
        light = new SceneObject("Light").Add<DirectionalLight>();
        wall = AddSheet("Wall", 4f, new Vector3(0f, 0f, 8f));
        Scenes.Current.Atmosphere = Atmosphere.Plain with { Ambient = new Color(0.2f, 0.2f, 0.2f) };
        light.Color = new Color(0.5f, 0.5f, 0.5f);
    }

    public void Dispose()
    {
        // The switch is static and outlives the test, so it is set back here even when an
        // assertion fails half way.
        DirectionalLight.ShadowsEnabled = true;
        studio.Dispose();
    }

    [Fact]
    public void LightFallsOnItsLayersOnly()
    {
        AssertGray(0.7f, 0, 0);
        light.LayerMask = 1 << 3;
        AssertGray(0.2f, 0, 0);
        wall.SceneObject.Layer = 3;
        AssertGray(0.7f, 0, 0);
        light.Intensity = 0f;
        AssertGray(0.2f, 0, 0);
    }

    [Fact]
    public void EachThingIsLitByTheLatestLightForItsLayer()
    {
        light.ShadowStrength = 1f;
        var card = AddSheet("Card", 0.5f, new Vector3(0f, 0f, 6f));
        card.Casts = ShadowCasting.Only;
        var own = new SceneObject("Own").Add<DirectionalLight>();
        (own.LayerMask, own.Intensity, own.ShadowStrength) = (1 << 3 | 1 << 4, 0.3f, 0.5f);
        AssertGray(0.2f, 0, 0);
        wall.SceneObject.Layer = 3;
        // On layer 3 the later light takes over alone, 0.2 + 0.3; the card is still on layer 0,
        // outside that light's mask, and casts nothing for it.
        AssertGray(0.5f, 0, 0);
        card.SceneObject.Layer = 4;
        // Now the card is in the mask too, and a shadow of half strength leaves 0.2 + 0.3 * 0.5.
        AssertGray(0.35f, 0, 0);
        own.Enabled = false;
        AssertGray(0.2f, 0, 0);
    }

    [Fact]
    public void ShadowsFallWhereTheLightIsKeptOff()
    {
        light.ShadowStrength = 1f;
        light.Transform.EulerAngles = new Vector3(0f, 45f, 0f);
        // Between card and wall the light covers 2 in depth and so 2 to the right: the shadow of a
        // card at x = -2 lies around x = 0, half a unit to each side.
        var card = AddSheet("Card", 0.5f, new Vector3(-2f, 0f, 6f));
        float lit = Look(150, 0);
        Assert.True(lit > 0.5f);

        // The light goes to the right as far as it goes ahead.
        AssertGray(0.2f, 0, 0);
        // This point is on the card itself, which faces the same way as the wall and shows the
        // same grey.
        Assert.Equal(lit, Look(-192, 0), 2);

        card.Casts = ShadowCasting.Only;
        AssertGray(0.2f, 0, 0);
        wall.ReceivesShadows = false;
        AssertGray(lit, 0, 0);
        wall.ReceivesShadows = true;
        card.Casts = ShadowCasting.Off;
        AssertGray(lit, 0, 0);
        card.Casts = ShadowCasting.On;
        light.ShadowReach = 6f;
        AssertGray(lit, 0, 0);
        light.ShadowReach = 7f;
        AssertGray(0.2f, 0, 0);
        DirectionalLight.ShadowsEnabled = false;
        AssertGray(lit, 0, 0);
    }

    /// <summary>As long as nothing changes, shadows are not drawn anew.</summary>
    [Fact]
    public void AShadowFollowsEveryChangeOfWhatCastsIt()
    {
        light.ShadowStrength = 1f;
        light.Transform.EulerAngles = new Vector3(0f, 45f, 0f);
        var card = AddSheet("Card", 0.5f, new Vector3(-2f, 0f, 6f));
        var picture = new Texture(1, 1);
        picture.SetPixels([255, 255, 255, 255]);
        card.SharedMaterial!.MainTexture = picture;
        float lit = Look(150, 0);
        AssertGray(0.2f, 0, 0);

        card.Transform.Position -= Vector3.UnitY;
        AssertGray(lit, 0, 0);
        card.Transform.Position += Vector3.UnitY;
        AssertGray(0.2f, 0, 0);
        card.Mesh!.Vertices.Reverse(0, 2);
        // Three corners now meet in one point, which leaves both triangles without area and
        // nothing to cast a shadow.
        card.Mesh.Vertices[0] = card.Mesh.Vertices[1] = card.Mesh.Vertices[2];
        card.Mesh.Apply();
        AssertGray(lit, 0, 0);
        card.Mesh = wall.Mesh;
        card.Transform.LocalScale = new Vector3(0.1f);
        AssertGray(0.2f, 0, 0);
        // The picture is now transparent, so the card casts nothing although its shape and place
        // are unchanged.
        picture.SetPixels([0, 0, 0, 0]);
        AssertGray(lit, 0, 0);
        card.SharedMaterial = wall.SharedMaterial;
        AssertGray(0.2f, 0, 0);
    }

    [Fact]
    public void SoftShadowsFadeAtTheirEdges()
    {
        light.ShadowStrength = 1f;
        light.Transform.EulerAngles = new Vector3(0f, 45f, 0f);
        AddSheet("Card", 0.5f, new Vector3(-2f, 0f, 6f));
        float lit = Look(150, 0);
        // Just inside the hard edge; once softened, the same point must lie between shadow and
        // full light.
        AssertGray(0.2f, 44, 0);

        light.ShadowSoftness = 0.08f;
        AssertGray(0.2f, 0, 0);
        Assert.InRange(Look(44, 0), 0.25f, lit - 0.05f);
        AssertGray(lit, 150, 0);
    }

    [Fact]
    public void LampsLightWhatIsAroundThem()
    {
        light.Intensity = 0f;
        var lamp = new SceneObject("Lamp").Add<PointLight>();
        lamp.Transform.Position = new Vector3(0f, 0f, 6f);
        (lamp.Range, lamp.Intensity) = (4f, 0.5f);

        // Half of the way to its range, three quarters squared are left.
        AssertGray(0.2f + 0.5f * 0.5625f, 0, 0);
        AssertGray(0.2f, 360, 0);
        lamp.Enabled = false;
        AssertGray(0.2f, 0, 0);
    }

    [Theory]
    [InlineData(FogKind.None, 0.2f)]
    [InlineData(FogKind.Linear, 0.6f)]
    [InlineData(FogKind.Density, 0.8405f)]
    public void FogGrowsWithTheDistance(FogKind fog, float seen)
    {
        light.Intensity = 0f;
        var before = Scenes.Current.Atmosphere;
        // The wall is 8 away: linear fog is half way from 6 to 10, so 0.2 + 0.8 * 0.5 = 0.6; by
        // density, 1 - exp(-0.2015 * 8) is about 0.8, which gives 0.84.
        Scenes.Current.Atmosphere = before with { Fog = fog, FogColor = Color.White, FogStart = 6f, FogEnd = 10f, FogDensity = 0.2015f };
        AssertGray(seen, 0, 0);
        Scenes.Current.Atmosphere = before;
        AssertGray(0.2f, 0, 0);
    }

    [Fact]
    public void ASceneBringsItsOwnAirAndTakesAnother()
    {
        light.Intensity = 0f;
        var holder = new SceneObject("Air");
        holder.SetActive(false);
        var air = holder.Add<SceneAtmosphere>();
        (air.Ambient, air.Fog, air.FogColor, air.FogStart, air.FogEnd) =
            (new Color(0.4f, 0.4f, 0.4f), FogKind.Linear, Color.Black, 4f, 12f);
        AssertGray(0.2f, 0, 0);
        holder.SetActive(true);
        // Black fog from 4 to 12 takes half of the new ambient 0.4, so the grey stays at 0.2 until
        // the fog is removed below.
        AssertGray(0.2f, 0, 0);
        Scenes.Current.Atmosphere = Scenes.Current.Atmosphere with { Fog = FogKind.None };
        AssertGray(0.4f, 0, 0);
    }

    private static MeshRenderer AddSheet(string name, float half, Vector3 place)
    {
        // Each sheet gets its own mesh and material, so a test can change the card's without
        // touching the wall.
        var mesh = new Mesh();
        mesh.Vertices.AddRange([new(-half, -half, 0), new(-half, half, 0), new(half, half, 0), new(half, -half, 0)]);
        mesh.Triangles.Add([0, 1, 2, 2, 3, 0]);
        mesh.RecalculateNormals();
        mesh.Apply();
        var sheet = new SceneObject(name).Add<MeshRenderer>();
        sheet.Mesh = mesh;
        sheet.SharedMaterial = new Material(Shader.Find("Paper"));
        sheet.Transform.Position = place;
        return sheet;
    }

    private float Look(float x, float y) => studio.Look(x, y).R / 255f;

    private void AssertGray(float expected, float x, float y) => Assert.InRange(Look(x, y), expected - 0.01f, expected + 0.01f);
}
