/*
 * Plays an effect with a figure on a stage twice and follows it from its start to after its stop.
 * A camera draws the stage into a texture that UIManager shows as the back screen, so the picture
 * goes through both. The constructor sets up names and paths, loads the effect and only then opens
 * the stage. The test reads the animator's state, counts the calls of OnEnd and checks that ended
 * effects are switched off.
 */
using System;
using System.Numerics;
using Engine;
using Quarn;
using Xunit;

namespace Paperlight.Tests.Gallery;

/// <summary>An effect that brings a figure: it bows, its events light a glow, and it waves when the effect is stopped.</summary>
public sealed class EncoreTests : IDisposable
{
    private const string Name = "ef_com_bow_01";

    private readonly RenderTexture film = new(1704, 960, 24) { Name = "Stage" };
    private readonly Gallery gallery;
    private readonly EffectManagerEx effects;

    public EncoreTests()
    {
        ProceduralEventFormat.InitializeID();
        // Has to be set before LoadAhead below, which is given only a name.
        EffectManager.nameToPath = static name => new AssetPath(AssetPacking.one, AssetEncrypt.off, "effect", name);
        gallery = new Gallery("effects");
        UIManager.instance.SetBackScreenTexture(film, UISystemManager.BackscreenMatchMode.Stretch);
        effects = new SceneObject("Effects").Add<EffectManagerEx>();
        effects.SceneObject.KeepAcrossScenes();
        effects.LoadAhead(Name);
        gallery.StepUntil(() => !effects.isLoading);
        gallery.OpenScene("xor/one/stage/stage_100000101");
        EngineObject.Destroy(gallery.Root.Find("Ground")!.SceneObject);
    }

    public void Dispose() => gallery.Dispose();

    [Fact]
    public void AFigureBowsAndWavesGoodbye()
    {
        var camera = new SceneObject("Stage camera").Add<Camera>();
        // Switched off, the camera draws only when Draw is called.
        camera.Enabled = false;
        (camera.TargetTexture, camera.FieldOfView) = (film, 22f);
        (camera.Transform.Position, camera.Transform.EulerAngles) = (new Vector3(0f, 1.5f, -7f), new Vector3(6f, 0f, 0f));

        // The second round starts once the first has ended, and it is the one pictured, so
        // leftovers of the first would show.
        for (int time = 0; time < 2; time++)
        {
            int ends = 0;
            var effect = effects.PlayOneShot(new Vector3(0f, 0f, -0.9f), Euler.ToRotation(0f, 180f, 0f), Name)!;
            effect.OnEnd = _ => ends++;
            gallery.Host.Step(24);
            if (time == 1)
            {
                camera.Draw();
                // Brings the fresh film to the screen without letting time pass.
                gallery.Host.StepBy(0.0);
                StoredPictures.Compare("Encore", StoredPictures.Halve(gallery.Host.ReadScreen()));
            }

            gallery.Host.Step(60);
            Assert.True(effect.animator!.GetState().Is("wait"));

            effect.Stop();
            gallery.Host.Step(15);
            Assert.True(effect.animator!.GetState().Is("END"));
            // Stopping isn't ending: 15 steps later the figure is still in its last motion, and
            // OnEnd comes only after that.
            Assert.Equal(0, ends);
            gallery.StepUntil(() => ends > 0);
            Assert.False(effect.SceneObject.Active);
            gallery.Host.Step(60);
        }

        for (int i = 0; i < effects.Transform.ChildCount; i++)
            Assert.False(effects.Transform.GetChild(i).SceneObject.Active);
    }
}
