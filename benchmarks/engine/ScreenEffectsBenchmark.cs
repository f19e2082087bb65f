/*
 * Compares the engine's post-processing chain with the same bloom and edge passes issued by hand.
 * Setup loads the shaders, makes the textures of the bloom pyramid and switches on two effects in
 * the chain. ByHand borrows the chain's materials, so Setup must have run first, and walks down
 * and up the pyramid itself; Chain gets there through Camera.Draw. A second comparison times
 * Rebuild alone.
 */
using System;
using System.IO;
using Engine;

namespace Paperlight.Benchmarks.Ground;

/// <summary>
/// Bloom and smooth edges on a picture of 1280 x 720, beside the same passes drawn one by one between textures that are always
/// there. The chain may take a twentieth longer, and writing it down anew allocates nothing.
/// </summary>
public class ScreenEffectsBenchmark : PictureBenchmark
{
    private const int Width = 1280;
    private const int Height = 720;
    private const int Levels = 4;

    private readonly RenderTexture scene = new(Width, Height, 24);
    private readonly RenderTexture glowing = new(Width, Height);
    private readonly RenderTexture finished = new(Width, Height, 24);
    /// <summary>
    /// Half the picture, 640 x 360. Entry i of down and of up is level i + 1, so down runs from 320
    /// x 180 to 40 x 22.
    /// </summary>
    private readonly RenderTexture bright = MakeLevel(0);
    private readonly RenderTexture[] down = new RenderTexture[Levels];
    /// <summary>
    /// One fewer than down, because the way up starts from the smallest level itself.
    /// </summary>
    private readonly RenderTexture[] up = new RenderTexture[Levels - 1];
    private ScreenPostProcessPipeline chain = null!;

    private protected override void Setup()
    {
        foreach (string file in Directory.GetFiles(
            Path.Combine(AppContext.BaseDirectory, "shaders"), "*.glsl", SearchOption.AllDirectories))
            Shader.Load(File.ReadAllText(file));
        for (int i = 0; i < Levels; i++)
            down[i] = MakeLevel(i + 1);
        for (int i = 0; i < up.Length; i++)
            up[i] = MakeLevel(i + 1);

        Camera.Background = Color.FromBytes(200, 120, 40);
        chain = Camera.SceneObject.Add<ScreenPostProcessPipeline>();
        chain.Initialize(finished, finished.DepthBuffer, null);
        chain.SetFxEnabled(ScreenPostProcessPipeline.Fx.Bloom, true);
        chain.SetFxEnabled(ScreenPostProcessPipeline.Fx.Fxaa, true);
        chain.Rebuild();
        Host.Step(1.0 / 30.0);
    }

    private protected override void Measure()
    {
        Compare("bloom and smooth edges", ByHand, Chain);
        // The only side is its own measure, so the share reads 1.00 and the time and bytes are
        // what counts.
        Compare("written down anew", chain.Rebuild);
    }

    private void ByHand()
    {
        Painter.SetTarget(new DrawTarget(scene, scene.DepthBuffer.Texture));
        Painter.Clear(Camera.Background, true);
        var bloom = chain.bloom!.material;
        Fill(bright, scene, bloom, 0);
        // The first step down reads the bright picture with pass 1, the later ones read the level
        // above with pass 2.
        for (int i = 0; i < Levels; i++)
            Fill(down[i], i == 0 ? bright : down[i - 1], bloom, i == 0 ? 1 : 2);
        for (int i = up.Length - 1; i >= 0; i--)
        {
            // Set before the fill that draws with it. For i = 2 the base is down[2] and the source
            // down[3]; for i = 1 they are down[1] and up[2].
            Shader.Globals.SetTexture("_BaseTex", down[i]);
            Fill(up[i], i == up.Length - 1 ? down[Levels - 1] : up[i + 1], bloom, 3);
        }

        // The base is now the untouched scene, onto which the last bloom pass brings up[0]. Edges
        // are smoothed after that, from glowing into finished.
        Shader.Globals.SetTexture("_BaseTex", scene);
        Fill(glowing, up[0], bloom, 4);
        Fill(finished, glowing, chain.fxaa!.material, 0);
        Gpu.Gl.Finish();
    }

    private void Chain()
    {
        Camera.Draw();
        Gpu.Gl.Finish();
    }

    private static void Fill(RenderTexture target, RenderTexture source, Material material, int pass) =>
        Painter.Fill(new DrawTarget(target, null), source, material, pass);

    private static RenderTexture MakeLevel(int level) => new(Width / 2 >> level, Height / 2 >> level, 0, TextureFormat.Hdr);
}
