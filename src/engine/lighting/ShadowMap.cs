using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>How far the light reaches, drawn from its side with the "shadow" passes of all that casts one.</summary>
internal static class ShadowMap
{
    private const int SmallSize = 1024;
    private const int LargeSize = 2048;

    /// <summary>As many metres as a small map shows sharply.</summary>
    private const float SmallWidth = 40f;

    /// <summary>A picture of so many points across shows no more than a small map has.</summary>
    private const float SmallPicture = 800f;

    private static readonly List<Renderer> casters = new();

    /// <summary>Gives the way from the world to the map, or null when nothing casts a shadow.</summary>
    /// <param name="shown">Tells what the map shows. It is drawn anew only when that is something else.</param>
    internal static Matrix4x4? Draw(DirectionalLight light, Camera camera, FrameValues frame, ref RenderTexture? map, ref int shown)
    {
        int layers = light.LayerMask & camera.LayerMask;
        var view = Matrix4x4.CreateFromQuaternion(Quaternion.Inverse(light.Transform.Rotation));
        Bounds? lit = null;
        foreach (var renderer in Renderer.Active)
        {
            if ((layers & (1 << renderer.SceneObject.Layer)) == 0 || renderer.Casts == ShadowCasting.Off || !HasShadowPass(renderer))
                continue;
            var bounds = renderer.Bounds;
            if (bounds.DistanceTo(camera.Transform.Position) > light.ShadowReach)
                continue;
            casters.Add(renderer);
            bounds = bounds.Transform(view);
            lit = lit is { } others ? others.Include(bounds) : bounds;
        }

        if (lit is not { } area)
            return null;
        frame.View = view;
        frame.Projection = Cover(area);
        int size = MathF.Max(area.Extents.X, area.Extents.Y) * 2f > SmallWidth && camera.PictureSize.X > SmallPicture
            ? LargeSize : SmallSize;
        if (map == null || map.Width != size)
        {
            EngineObject.Destroy(map);
            map = new RenderTexture(size, size, 24, TextureFormat.Depth) { Name = "Shadows", Filter = TextureFilter.Point };
        }

        int wanted = Describe(frame, map);
        if (wanted != shown)
            DrawCasters(frame, map);
        shown = wanted;
        casters.Clear();

        // From -1..1 to 0..1, and a little nearer to the light, so that nothing shades itself.
        var half = Matrix4x4.CreateScale(0.5f)
            * Matrix4x4.CreateTranslation(0.5f, 0.5f, 0.5f - light.ShadowBias * frame.Projection.M33 * 0.5f);
        return view * frame.Projection * half;
    }

    private static bool HasShadowPass(Renderer renderer)
    {
        foreach (var material in renderer.Used)
        {
            if (material != null && material.Shader != null && material.Shader.FillsShadows)
                return true;
        }

        return false;
    }

    private static Matrix4x4 Cover(in Bounds area)
    {
        var scale = Vector3.One / Vector3.Max(area.Extents * 1.01f, new Vector3(1e-3f));
        return Matrix4x4.CreateTranslation(-area.Center) * Matrix4x4.CreateScale(scale);
    }

    /// <summary>A number for all that the map depends on.</summary>
    private static int Describe(in FrameValues frame, RenderTexture map)
    {
        var all = default(HashCode);
        all.Add(Gpu.Generation);
        all.Add(map.ToDriver());
        all.Add(frame.View);
        all.Add(frame.Projection);
        foreach (var renderer in casters)
        {
            all.Add(renderer.InstanceId);
            all.Add(renderer.Shape);
            all.Add(renderer.Place);
            foreach (var material in renderer.Used)
            {
                if (material.Alive is { Shader.FillsShadows: true } used)
                    used.DescribeShadow(renderer.Properties, ref all);
            }
        }

        return all.ToHashCode();
    }

    private static void DrawCasters(in FrameValues frame, RenderTexture map)
    {
        Painter.SetTarget(new DrawTarget(null, map));
        Painter.SetFrame(frame);
        Painter.Clear(null, true);
        foreach (var renderer in casters)
        {
            var values = Painter.Place(renderer.Place);
            var materials = renderer.Used;
            for (int part = 0; part < materials.Length; part++)
            {
                if (materials[part].Alive is not { } material || material.Shader == null)
                    continue;
                var passes = material.Shader.Passes;
                for (int pass = 0; pass < passes.Length; pass++)
                {
                    if (passes[pass].FillsShadows)
                        renderer.Draw(part, pass, material, values);
                }
            }
        }
    }
}
