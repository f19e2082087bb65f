using Engine;
using Quarn;

namespace Paperlight;

/// <summary>What everything on the stage shares. Whoever opens a stage creates it, and destroys it in the end.</summary>
public partial class InGameLinkResources : SceneSingleton<InGameLinkResources>
{
    /// <summary>The round shadow under a character.</summary>
    public SceneObject? shadowPrefab;

    /// <summary>Lies on the ground and shows the shadows of characters.</summary>
    public SceneObject? shadowCasterPanel;

    /// <summary>Lies on the ground and shows the shadows of characters while the runner is played.</summary>
    public SceneObject? rungameShadowCasterPanel;

    public ReplaceModelShader[] replaceModelShaders = [];

    public Sprite?[] spr_CardAreaIcon = [];
    public Sprite?[] spr_ElementIcon = [];
    public Texture?[] spr_ElementIconAlpha = [];
    public Sprite? spr_CombinationSpecialIcon;
    public Texture? spr_CombinationSpecialIconAlpha;

    /// <summary>Loads it; nothing happens while it is there.</summary>
    public static void Create(AssetLoader loader)
    {
        if (isValid)
            return;
        loader.LoadAndInstantiate<SceneObject>(
            new AssetPath("xor/one/link_resources", "in_game_link_resources", ""),
            Main.isValid ? Main.instance.Transform : loader.Transform);
    }

    public static void Destroy()
    {
        if (isValid)
            Destroy(instance.SceneObject);
    }

    /// <summary>Shaders that draw the same character with and without its outline, and lying in or before its place.</summary>
    [Authored]
    public class ReplaceModelShader
    {
        [Authored("normal")]
        private string normalName = "";

        [Authored("noOutline")]
        private string noOutlineName = "";

        [Authored("noZshift")]
        private string noZshiftName = "";

        [Authored("noOutlineNoZshift")]
        private string noOutlineNoZshiftName = "";

        /// <summary>With both; by its name the others are found.</summary>
        public Shader? normal => Shader.Find(normalName);

        public Shader? noOutline => Shader.Find(noOutlineName);

        public Shader? noZshift => Shader.Find(noZshiftName);

        public Shader? noOutlineNoZshift => Shader.Find(noOutlineNoZshiftName);
    }
}
