/*
 * Setup scatters images over a canvas and keeps their places, from which QuadsByHand writes the
 * same number of quads into one Geometry. Measure compares three ways of making a frame, first
 * without drawing and then with it, switched by the draws field. MovingImages shifts all images
 * before the frame, StillImages leaves them alone, and both end in RunFrame.
 */
using System;
using System.Numerics;
using Engine;

namespace Paperlight.Benchmarks.Ground;

/// <summary>
/// 5,000 small images on a canvas, beside the same quads written by hand into one vertex buffer. Where the driver draws with
/// the processor, most of a frame is the driver's, and the same for both; without drawing, only what comes before it is left.
/// </summary>
public class CanvasBenchmark : PictureBenchmark
{
    private const int Count = 5000;
    private const float Size = 8f;

    private readonly Vector2[] places = new Vector2[Count];
    private readonly DrawVertex[] vertices = new DrawVertex[Count * 4];
    private readonly RectTransform[] images = new RectTransform[Count];
    private Canvas canvas = null!;
    private Geometry quads = null!;
    private Material material = null!;
    private int frame;
    private bool draws;

    private protected override void Setup()
    {
        Camera.Orthographic = true;
        canvas = new SceneObject("Canvas", rect: true).Add<Canvas>();
        canvas.Camera = Camera;
        // A fixed seed gives the same layout in every run, so results can be compared.
        var random = new Random(1);
        for (int i = 0; i < Count; i++)
        {
            places[i] = new Vector2(random.Next(-800, 800), random.Next(-400, 400));
            var image = new SceneObject("Image", canvas.Transform, rect: true).Add<Image>();
            image.RectTransform.SizeDelta = new Vector2(Size);
            images[i] = image.RectTransform;
        }

        WriteIndices();
        material = new Material(Shader.Find("Canvas"));
    }

    private protected override void Measure()
    {
        foreach (bool isDrawn in new[] { false, true })
        {
            draws = isDrawn;
            Compare(draws ? "drawn" : "prepared only", QuadsByHand, MovingImages, StillImages);
        }
    }

    private void QuadsByHand()
    {
        var move = NextMove();
        for (int i = 0; i < Count; i++)
        {
            var low = places[i] + move;
            for (int corner = 0; corner < 4; corner++)
            {
                // The corners come out as (0,0), (0,1), (1,1) and (1,0), going round the quad as
                // the order in WriteIndices expects.
                var share = new Vector2(corner >> 1, (corner + 1 >> 1) & 1);
                vertices[i * 4 + corner] =
                    new DrawVertex { Place = new Vector3(low + share * Size, 0f), Color = uint.MaxValue, Uv = share };
            }
        }

        quads.SetVertices(vertices);
        // Writing and handing over the vertices counts in both passes; only clearing and drawing
        // are left out.
        if (!draws)
            return;
        Painter.SetTarget(default);
        Painter.Clear(Color.Black, true);
        var values = Painter.Place(canvas.Transform.LocalToWorld);
        values.MainTexture = Texture.White;
        Painter.DrawAll(quads, 0, Count * 6, material, null, values);
        // Finish waits until the commands are carried out, so their cost falls into this frame and
        // not a later one.
        Gpu.Gl.Finish();
    }

    private void MovingImages()
    {
        var move = NextMove();
        for (int i = 0; i < Count; i++)
            images[i].AnchoredPosition = places[i] + move;
        RunFrame();
    }

    private void StillImages()
    {
        RunFrame();
    }

    private void RunFrame()
    {
        if (draws)
        {
            Drawing.Run(true);
            Gpu.Gl.Finish();
            return;
        }

        // These two calls bring the canvas up to date without drawing it.
        Canvas.UpdateAll();
        canvas.Prepare();
    }

    /// <summary>
    /// The left operand is evaluated first, so both halves use the raised frame: 40 gives (40, 8),
    /// and 64 is back at (0, 0).
    /// </summary>
    private Vector2 NextMove() => new(++frame & 63, frame & 31);

    private void WriteIndices()
    {
        quads = new Geometry();
        uint[] indices = new uint[Count * 6];
        ReadOnlySpan<uint> quad = [0, 1, 2, 2, 3, 0];
        // Six indices make a quad of four vertices. Index 8 belongs to quad 1, so it is 4 + 2 = 6.
        for (int i = 0; i < indices.Length; i++)
            indices[i] = (uint)(i / 6 * 4) + quad[i % 6];
        quads.SetIndices(indices);
    }
}
