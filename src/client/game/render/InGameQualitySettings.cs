/*
 * Turns a quality number into an entry of settings and applies it to the scene's rendering.
 * ApplySetting makes the render texture, shows it behind the interface and sets the frame rate;
 * ApplyPostProcess then adjusts the effects on that picture, and ResetSetting undoes the texture
 * and the frame rate. ApplyPostProcess needs the pipeline that RenderManager creates with its
 * first texture, so it comes after ApplySetting.
 */
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Three qualities of the 3D scenes. The player's option picks one: 0 is low, 2 is high, all else is middle.</summary>
public partial class InGameQualitySettings : SceneSingleton<InGameQualitySettings>
{
    private const int UsualFrameRate = 30;

    public InGameOption high = new();
    public InGameOption middle = new();
    public InGameOption low = new();

    public InGameOption setting => GetSettings(GlobalSettings.instance.option.ingameQuality);

    public InGameOption GetSettings(int quality) => quality switch
    {
        0 => low,
        2 => high,
        _ => middle,
    };

    /// <summary>Draws with the entry of a quality; a negative one means the player's.</summary>
    public void ApplySetting(int quality)
    {
        var entry = Choose(quality);
        if (RenderManager.isValid)
        {
            // Replaces the texture and destroys the former one, so the new one has to be shown
            // right after it.
            RenderManager.instance.InitializeRender(entry.screenSize);
            ShowScene(RenderManager.instance.renderTex);
        }

        // An entry with 0 or a negative rate still runs at one frame a second.
        Time.TargetFrameRate = int.Max(entry.fps, 1);
    }

    public void ResetSetting()
    {
        if (RenderManager.isValid)
            RenderManager.instance.ClearRenderTexture();
        // Takes the destroyed texture off the back screen.
        ShowScene(null);
        Time.TargetFrameRate = UsualFrameRate;
    }

    /// <inheritdoc cref="ApplySetting"/>
    public void ApplyPostProcess(int quality)
    {
        var pipeline = RenderManager.isValid ? RenderManager.instance.screenPostProcessPipeline : null;
        if (pipeline == null)
            return;
        var entry = Choose(quality);
        // Null also when the entry does not override, which leaves the pipeline's own smoothing as
        // it is.
        var fxaa = entry.overrideFXAA ? pipeline.fxaa : null;
        if (fxaa is not null)
        {
            fxaa.enabled = entry.enableFXAA;
            // None is 0 and has no preset, so the others move down by one: ExtremePerformance, 1,
            // becomes preset 0, and ExtremeQuality, 5, becomes preset 4.
            if (entry.FXAAQuality == InGameOption.AAQuality.None)
                pipeline.SetFxaaDefaultParams();
            else
                fxaa.model.preset = (Fxaa.Preset)(entry.FXAAQuality - 1);
        }

        if (pipeline.bloom is { } bloom)
            bloom.settings.radius = entry.bloomRadius;
        // One rebuild takes in both changes, and is spared when neither effect was touched.
        if (fxaa is not null || pipeline.bloom is not null)
            pipeline.Rebuild();
    }

    /// <summary>Behind all canvases, the rearmost of which stays open in any case.</summary>
    private static void ShowScene(Texture? scene)
    {
        if (!UIManager.isValid)
            return;
        UIManager.instance.SetBackScreenTexture(scene, UISystemManager.BackscreenMatchMode.Stretch);
        UIManager.instance.ForceVisibleBackScreenCanvas();
    }

    /// <summary>
    /// The player's option passes through GetSettings too, so an odd stored value such as 7 ends at
    /// middle.
    /// </summary>
    private InGameOption Choose(int quality) => quality < 0 ? setting : GetSettings(quality);

    [Authored]
    public class InGameOption
    {
        /// <summary>
        /// The width of the scene's picture. RenderManager caps it at the screen's width and takes
        /// its usual width for 0 or less.
        /// </summary>
        public int screenSize = 1280;
        public bool overrideFXAA;
        public bool enableFXAA = true;
        /// <summary>
        /// Counts only while overrideFXAA is set, like enableFXAA.
        /// </summary>
        public AAQuality FXAAQuality;
        public bool disableDof;
        public float bloomRadius = 4f;
        public ShadowType shadowType = ShadowType.RealTime;
        public bool collaboCutinAnimation = true;
        public int fps = 30;
        public bool defaultEnableOutline = true;
        public bool defaultEnableZShift = true;
        public bool ChangeableOutline = true;
        public bool ChangeableZShift = true;
        /// <summary>
        /// The order matters: ApplyPostProcess turns these into presets by their number.
        /// </summary>
        public enum AAQuality
        {
            /// <summary>What the pipeline has by itself.</summary>
            None,
            ExtremePerformance,
            Performance,
            Default,
            Quality,
            ExtremeQuality,
        }

        public enum ShadowType
        {
            /// <summary>A round spot under the character.</summary>
            Circle,
            RealTime,
        }
    }
}
