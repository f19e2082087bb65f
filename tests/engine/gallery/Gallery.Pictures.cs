/*
 * Builds the two panels of the gallery that are about drawing rather than about controls. AddMasks
 * cuts one picture in several ways and fades groups; AddLayers stacks canvases and meshes by their
 * sorting order and shows a texture that a second camera fills. Both place their parts with the
 * helpers Add, Show and Write and need Camera, Font and Root to be set already. FilmStage also
 * changes the main camera, which must not see the stage.
 */
using System;
using System.Linq;
using System.Numerics;

namespace Engine.Tests.Gallery;

internal sealed partial class Gallery
{
    private static readonly Color sea = Color.FromBytes(42, 157, 143);
    private static readonly Color plum = Color.FromBytes(106, 76, 147);
    private static readonly Color gold = Color.FromBytes(233, 180, 76);

    private readonly Sprite scenery = GallerySprites.Scenery();

    /// <summary>The same picture cut at hard and soft edges, to a shape, and to shapes within a shape; and groups that fade.</summary>
    private void AddMasks(RectTransform panel)
    {
        AddWindow("Hard", panel, 24f, 64f);
        // A material of its own, so that only this window gets soft edges. AddWindow returns the
        // picture and not its window, so the picture is what is drawn with it.
        var soft = new Material(Shader.Find("Canvas"));
        soft.EnableKeyword("CLIPPING");
        soft.EnableKeyword("SOFT_CLIPPING");
        soft.SetVector("_ClipRectSoft", new Vector4(-1f / 32f, -1f / 32f, 1f / 32f, 1f / 32f));
        AddWindow("Soft", panel, 192f, 64f).Material = soft;

        var round = Add("Shape", panel, 360f, 64f, 152f, 152f);
        Show(round, disc, Color.White, false);
        // The disc shown on the same object gives the mask its shape, and what lies below it is
        // cut to that. The inner discs are masks again, so Half is cut by both.
        round.SceneObject.Add<Mask>();
        AddPicture(round);
        foreach (float x in new[] { 20f, 84f })
        {
            var hole = Add("Inner", round, x, 84f, 48f, 48f);
            Show(hole, disc, Color.White, false);
            hole.SceneObject.Add<Mask>();
            Show(Add("Half", hole, 0f, 24f, 48f, 24f), null, Accent);
        }

        for (int i = 0; i < 4; i++)
        {
            var group = Add($"Group {i}", panel, 24f + i * 124f, 268f, 116f, 116f);
            // Opacity falls from 1 over 0.7 and 0.4 to 0.1, in step with the labels. The two discs
            // overlap by 36 units, where the fading of a group shows best.
            group.SceneObject.Add<CanvasGroup>().Alpha = 1f - i * 0.3f;
            Show(Add("Left", group, 0f, 0f, 76f, 76f), disc, sea, false);
            Show(Add("Right", group, 40f, 20f, 76f, 76f), disc, gold, false);
            Write(Add("Alpha", group, 0f, 92f, 116f, 28f), $"{100 - i * 30} %", 16f, Ink, TextAnchor.MiddleCenter);
        }
    }

    /// <summary>Paper kites that fly between two canvases of one camera, and a small stage that a second camera films.</summary>
    private void AddLayers(RectTransform panel)
    {
        Show(Add("Sky", panel, 24f, 64f, 492f, 156f), box, Color.FromBytes(206, 226, 232));
        // Order 120 lies over the kites at 110, and those over the main canvas at 100. Places on
        // this canvas count from the screen's corner and not from the panel's: the sky begins at
        // 1140 + 24 = 1164, the first cloud at 1180.
        var front = AddCanvas("Front", 120);
        var frontRoot = front.RectTransform;
        foreach (float x in new[] { 0f, 164f, 328f })
            Show(Add("Cloud", frontRoot, 1180f + x, 640f, 130f, 44f), pill, Color.White with { A = 0.85f }).TakesPointers = false;
        var kites = new[] { Accent, gold, plum };
        for (int i = 0; i < kites.Length; i++)
            AddKite(kites[i], new Vector3(1230f + i * 164f, 628f, 9f), i * 35f - 40f);

        // Twice as wide and high as the 492 x 170 units it is shown at.
        var film = new RenderTexture(984, 340, 24) { Name = "Film" };
        FilmStage(film);
        var screen = Add("Film", panel, 24f, 236f, 492f, 170f).SceneObject.Add<RawImage>();
        screen.Texture = film;
    }

    private Image AddWindow(string name, Transform panel, float x, float y)
    {
        var window = Add(name, panel, x, y, 152f, 152f);
        window.SceneObject.Add<RectMask>();
        Write(Add($"{name} label", panel, x, y + 156f, 152f, 28f), name, 16f, Ink, TextAnchor.MiddleCenter);
        return AddPicture(window);
    }

    private Image AddPicture(Transform parent) => Show(Add("Picture", parent, -40f, -24f, 232f, 232f), scenery, Color.White, false);

    /// <summary>A folded square of paper, one half in the light.</summary>
    private void AddKite(Color color, Vector3 screenPoint, float angle)
    {
        var mesh = new Mesh();
        // Both ends of the fold are listed twice, so that each half has three vertices of its own
        // and a flat colour: plain for the first three, lighter for the last three.
        mesh.Vertices.AddRange([new(0, -1, 0), new(-0.6f, 0.2f, 0), new(0, 0.8f, 0), new(0, -1, 0), new(0, 0.8f, 0), new(0.6f, 0.2f, 0)]);
        mesh.Colors.AddRange(Enumerable.Repeat((Color32)color, 3));
        mesh.Colors.AddRange(Enumerable.Repeat((Color32)Color.Lerp(color, Color.White, 0.3f), 3));
        mesh.Triangles.Add([0, 1, 2, 3, 4, 5]);
        mesh.Apply();
        var kite = new SceneObject("Kite").Add<MeshRenderer>();
        kite.Mesh = mesh;
        kite.SharedMaterial = new Material(Shader.Find("Canvas"));
        kite.SortingOrder = 110;
        // Places in the gallery count down from the top but the camera's screen points count up
        // from the bottom, so y is turned over.
        kite.Transform.Position = Camera.ScreenToWorld(screenPoint with { Y = Screen.Height - screenPoint.Y });
        kite.Transform.LocalScale = new Vector3(0.62f);
        kite.Transform.EulerAngles = new Vector3(0f, 0f, angle);
    }

    /// <summary>A pop-up book: sheets that stand one behind the other, seen in perspective and drawn with depth.</summary>
    private void FilmStage(RenderTexture film)
    {
        const int Layer = 8;
        // The main camera leaves this layer out and the film camera sees nothing else. A sheet
        // without the layer would stand in the gallery and be missing from the film.
        Camera.LayerMask = ~(1 << Layer);
        var camera = new SceneObject("Film camera").Add<Camera>();
        camera.TargetTexture = film;
        camera.Depth = -1f;
        camera.LayerMask = 1 << Layer;
        camera.Background = Color.FromBytes(34, 48, 74);
        camera.FieldOfView = 26f;
        camera.Transform.Position = new Vector3(0f, 2.2f, -7f);
        camera.Transform.EulerAngles = new Vector3(9f, 0f, 0f);

        var solid = new Material(Shader.Load("""
            @shader Gallery/Paper
            @queue 2000
            @pass
            @blend off
            @depth test write
            @fragment
            void main() { result = tint; }
            """));
        var colors = new[] { Color.FromBytes(247, 238, 214), sea, gold, plum, Accent };
        for (int i = 0; i < 24; i++)
        {
            // Out of order on purpose: the depth decides what is in front.
            int row = i * 7 % 4;
            int column = i % 6;
            float height = 0.7f + (i * 5 % 3) * 0.35f;
            // Rows come as 0, 3, 2, 1 and over again. Each row stands 1.6 further back and 0.35
            // further right, so that it shows between the sheets in front.
            var sheet = AddSheet(column * 1.4f - 3.9f + row * 0.35f, height, row * 1.6f, colors[(i + row) % colors.Length], solid);
            sheet.Layer = Layer;
        }

        // A sheet laid flat by a quarter turn: its height of 24 becomes depth, and the scale
        // widens it from 1 to 24.
        var floor = AddSheet(0f, 24f, 0f, Color.FromBytes(58, 74, 104), solid);
        floor.Layer = Layer;
        floor.Transform.EulerAngles = new Vector3(90f, 0f, 0f);
        floor.Transform.Position = new Vector3(0f, 0f, -4f);
        floor.Transform.LocalScale = new Vector3(24f, 1f, 1f);
    }

    private static SceneObject AddSheet(float x, float height, float z, Color color, Material material)
    {
        var mesh = new Mesh();
        mesh.Vertices.AddRange([new(-0.5f, 0, 0), new(-0.5f, height, 0), new(0, height + 0.25f, 0), new(0.5f, height, 0), new(0.5f, 0, 0)]);
        // Fades by 12 % for each unit of depth towards the film camera's background, which makes
        // 57.6 % at z = 4.8 in the last row.
        var shade = (Color32)Color.Lerp(color, Color.FromBytes(34, 48, 74), MathF.Max(0f, z) * 0.12f);
        mesh.Colors.AddRange([shade, shade, shade, shade, shade]);
        mesh.Triangles.Add([0, 1, 3, 3, 4, 0, 1, 2, 3]);
        mesh.Apply();
        var renderer = new SceneObject("Sheet").Add<MeshRenderer>();
        renderer.Mesh = mesh;
        renderer.SharedMaterial = material;
        renderer.Transform.Position = new Vector3(x, 0f, z);
        return renderer.SceneObject;
    }
}
