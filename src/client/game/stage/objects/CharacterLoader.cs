using System;
using System.Collections;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>The base of what loads a character's parts: a model, its motions, events and faces.</summary>
public class CharacterLoader : ObjectLoader
{
    /// <summary>Where characters stand and are drawn.</summary>
    private const int StageLayer = 20;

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
    public Lenient.Dictionary<string, TextAsset> faceTextDict { get; } = new();

    /// <summary>Something that belongs to a character may still be on its way.</summary>
    protected virtual bool isBusy =>
        AssetLoadManager.instance.isLoading || InstantiateManager.instance.isRequesting
            || (EffectManager.isValid && EffectManager.instance.isLoading);

    /// <summary>The model stays where it was made, wherever its character is.</summary>
    protected virtual bool keepsPlace => false;

    /// <summary>Whether it has a motion of its own in that place.</summary>
    public bool CheckOverrideClip(string name) =>
        overridesList.Exists(place => place.Clip.Name == MotionDummyClipBehaviour.dummyClipKey + name && place.Replacement != null);

    /// <summary>
    /// Brings the model and all that belongs to it, and shows it when nothing is missing. Where there is no such model its owner is told
    /// all the same, and finds none.
    /// </summary>
    /// <param name="character">Who gets the model.</param>
    /// <param name="path">Of the model.</param>
    /// <param name="layer">On which it is drawn until it is shown; -1 for its own.</param>
    /// <param name="loadsCache">Effects of its motions are loaded ahead.</param>
    /// <param name="loadParts">Brings what belongs to the model, once that is there.</param>
    /// <param name="tell">Called in the end.</param>
    protected IEnumerator LoadModel(
        CharacterObject? character, string path, int layer, bool loadsCache, Func<SceneObject, IEnumerator> loadParts, Action tell)
    {
        loadCount++;
        target = character;
        overridesList.Clear();
        if (character != null)
        {
            character.SetLoader(this);
            character.OnLoadStart();
        }

        var body = loader.LoadAndInstantiate<SceneObject>(new AssetPath(path), hideTransform, layer);
        yield return loader.Wait();
        if (body.instantiatedObject.Alive is { } made)
        {
            model = made.Transform;
            yield return loadParts(made);
            while (isBusy)
                yield return null;
            if (loadsCache && character != null)
                character.LoadCache();
            while (isBusy)
                yield return null;
            Show(made, character);
        }
        else
        {
            // It may be known at once; nobody is told before they hold the character.
            yield return null;
            if (character != null)
                character.OnLoadFailed();
        }

        loadCount--;
        tell();
    }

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

    private void Show(SceneObject body, CharacterObject? character)
    {
        body.Transform.SetParent(_transform, keepsPlace);
        body.SetActive(true);
        if (character == null)
            return;
        SceneObject.SetLayerDeep(StageLayer);
        character.OnLoadCompleteBase();
    }

    private void TakeShadow()
    {
        if (target.Alive is { } character && InstantiateManager.current?.instantiatedSceneObject is { } spot)
            (character.shadowInstance, character.shadowRenderer) = (spot.Transform, spot.GetInChildren<Renderer>(true));
    }
}
