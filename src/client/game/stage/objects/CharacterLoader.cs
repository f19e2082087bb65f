using Engine;
using Quarn;
using Quarn.Collections;

namespace Paperlight;

/// <summary>The base of what loads a character's parts: a model, its motions, events and faces.</summary>
public class CharacterLoader : ObjectLoader
{
    /// <summary>Where characters stand and are drawn.</summary>
    protected const int StageLayer = 20;

    /// <summary>The places of the motions, with the character's own.</summary>
    protected readonly System.Collections.Generic.List<ClipOverride> overridesList = new();

    /// <summary>Holds what was loaded.</summary>
    protected AssetLoader loader => AssetLoader.For(this, ref field);

    /// <summary>Inactive: what lies below it is not seen until it is complete.</summary>
    protected Transform hideTransform = null!;

    public CharacterObject? target { get; set; }

    public int modelId { get; set; }

    public int animId { get; set; }

    public int loadCount { get; protected set; }

    public bool isLoading => loadCount > 0;

    /// <summary>The faces of each motion, by its name.</summary>
    public Dictionary<string, TextAsset> faceTextDict { get; } = new();

    /// <summary>Whether it has a motion of its own in that place.</summary>
    public bool CheckOverrideClip(string name) =>
        overridesList.Exists(place => place.Clip.Name == MotionDummyClipBehaviour.dummyClipKey + name && place.Replacement != null);

    /// <summary>Null where there is none: not everybody has everything.</summary>
    protected AssetLoadObject? LoadIfThere<T>(string path) where T : EngineObject =>
        AssetLoadManager.instance.CheckBundleExist(path) ? loader.Load<T>(new AssetPath(path)) : null;

    /// <summary>Gives the faces of a motion to the model.</summary>
    protected void TakeFace(FaceAnimation face, string motion, TextAsset? text)
    {
        if (text == null)
            return;
        faceTextDict[motion] = text;
        face.AddFaceFrameInfo(motion, text.Text);
    }

    /// <summary>Puts a round shadow under the body, where the player chose these.</summary>
    /// <param name="isAlways">Whatever the player chose.</param>
    protected void AddShadow(SceneObject body, bool isAlways = false)
    {
        if (InGameLinkResources.isValid && InGameQualitySettings.isValid
            && (isAlways || InGameQualitySettings.instance.setting.shadowType == InGameQualitySettings.InGameOption.ShadowType.Circle))
            InstantiateManager.Request(body, InGameLinkResources.instance.shadowPrefab, TakeShadow, body.Transform);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        var hide = new SceneObject("Hide", _transform);
        hide.SetActive(false);
        hideTransform = hide.Transform;
    }

    private void TakeShadow()
    {
        if (target.Alive is { } character && InstantiateManager.current?.instantiatedSceneObject is { } spot)
            (character.shadowInstance, character.shadowRenderer) = (spot.Transform, spot.GetInChildren<Renderer>(true));
    }
}
