using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>
/// Light that falls everywhere along the object's forward axis. Each renderer is lit by one: the last to be switched on among those
/// whose mask holds its layer.
/// </summary>
public sealed class DirectionalLight : Component
{
    // The edge of a longer shadow spreads no further.
    private const float LongestSoftShadow = 3f;

    private static readonly List<DirectionalLight> active = new();

    private readonly LightBuffer buffer = new();
    private RenderTexture? shadows;
    private int shownInShadows;

    /// <summary>Switches all shadows on or off.</summary>
    public static bool ShadowsEnabled { get; set; } = true;

    [Authored]
    public Color Color { get; set; } = Color.White;

    [Authored]
    public float Intensity { get; set; } = 1f;

    /// <summary>One bit for each layer that it falls on.</summary>
    [Authored]
    public int LayerMask { get; set; } = -1;

    /// <summary>How dark its shadows are: 0 for none, 1 for no light in them.</summary>
    [Authored]
    public float ShadowStrength { get; set; }

    /// <summary>How much wider the edge of a shadow grows with each unit of its length; 0 keeps it hard.</summary>
    [Authored]
    public float ShadowSoftness { get; set; }

    /// <summary>How far from what casts it a shadow begins. Too little leaves stripes on what is lit.</summary>
    [Authored]
    public float ShadowBias { get; set; } = 0.02f;

    /// <summary>How far from the camera things still cast a shadow. The nearer the last one is, the finer are all of them.</summary>
    [Authored]
    public float ShadowReach { get; set; } = 1000f;

    /// <summary>Fills in who lights a renderer, and whether shadows fall on it.</summary>
    internal static void Choose(Renderer renderer, ref DrawValues values)
    {
        int layer = 1 << renderer.SceneObject.Layer;
        for (int i = active.Count - 1; i >= 0; i--)
        {
            var light = active[i];
            if ((light.LayerMask & layer) == 0)
                continue;
            (values.Light, values.ShadowMap) = (light.buffer, light.shadows);
            values.Lit = new Vector2(1f, renderer.ReceivesShadows && light.ShadowStrength > 0f ? 1f : 0f);
            values.HasSharpShadows = light.ShadowSoftness == 0f;
            return;
        }
    }

    /// <summary>
    /// Fills in what shaders are told of the air, and of each light with its shadow map if there is anything to see of it.
    /// </summary>
    internal static void Prepare(Camera camera, ref FrameValues frame)
    {
        var air = Scenes.Current is { } scene ? scene.Atmosphere : Atmosphere.Plain;
        frame.Ambient = air.Ambient.ToVector();
        frame.FogColor = air.FogColor.ToVector();
        frame.FogRange = new Vector4(air.FogStart, 1f / System.MathF.Max(air.FogEnd - air.FogStart, 1e-5f), air.FogDensity, (float)air.Fog);
        PointLight.Prepare(ref frame);
        foreach (var light in active)
        {
            if ((light.LayerMask & camera.LayerMask) != 0)
                light.Shine(camera, frame);
        }
    }

    private void Shine(Camera camera, in FrameValues frame)
    {
        var color = Color * Intensity;
        var values = new LightValues
        {
            Color = new Vector4(color.R, color.G, color.B, 0f),
            Way = new Vector4(-Transform.Forward, 0f),
        };
        if (ShadowsEnabled && ShadowStrength > 0f && DrawList.HasRenderers
            && ShadowMap.Draw(this, camera, frame, ref shadows, ref shownInShadows) is { } place)
        {
            (values.ShadowPlace, values.ShadowBlur) = (place, GetBlur(place));
            values.Color.W = System.Math.Clamp(ShadowStrength, 0f, 1f);
            values.Way.W = 1f / shadows!.Width;
        }

        buffer.Send(values);
    }

    /// <summary>The softness in steps of the shadow map, which is stretched to what it covers.</summary>
    private Vector4 GetBlur(in Matrix4x4 place)
    {
        float depth = new Vector3(place.M13, place.M23, place.M33).Length();
        float width = new Vector3(place.M11, place.M21, place.M31).Length();
        float height = new Vector3(place.M12, place.M22, place.M32).Length();
        return new Vector4(width / depth * ShadowSoftness, height / depth * ShadowSoftness, LongestSoftShadow * depth, 0f);
    }

    protected internal override void OnDestroyed()
    {
        buffer.Free();
        Destroy(shadows);
    }

    internal override void OnSwitched(bool nowOn) => Drawing.TakePart(active, this, nowOn);
}
