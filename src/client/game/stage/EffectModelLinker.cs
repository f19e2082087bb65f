/*
 * Enabling this component puts linkModel into the scene, dresses it as a character if asked, and,
 * given a controller and an Animator, sets its motions going; disabling it takes all of that away
 * again. In between, the event processor reports to OnProceduralEvent, which plays effects and
 * sounds itself and leaves the events it does not know to the character. The fields for the model,
 * its animator, its face, its character and its processor are reset together in OnDisabled, and a
 * set modelInstance keeps OnEnabled from building twice. OnLoadComplete stands outside this cycle
 * and only caches effects.
 */
using System;
using System.Linq;
using Engine;
using Quarn;
using EventInfo = Quarn.ProceduralEventData.EventInfo;
using ID = Paperlight.ProceduralEventFormat.ID;

namespace Paperlight;

/// <summary>
/// Brings a model into the effect on the same object, as long as that plays. The effect waits for the model's states, which play further
/// effects and sounds, and when it is stopped the model comes to its state "END".
/// </summary>
public partial class EffectModelLinker : Component, IProceduralEventProcessor, IPlayEffectEventFormat
{
    /// <summary>
    /// Given only to character models; any other model keeps the layers it came with.
    /// </summary>
    private const int CharacterLayer = 20;

    /// <summary>Nothing happens without it.</summary>
    public SceneObject? linkModel;

    /// <summary>Where the model goes; without it, below this object.</summary>
    public Transform? linkNode;

    /// <summary>What the model does.</summary>
    public AnimationController? controller;
    /// <summary>
    /// Without it the model still moves under its controller, but no event processor is made.
    /// </summary>
    public AnimEventData? animEventData;
    /// <summary>
    /// Read only in AddCharacter, so it has no effect unless isCharacterModel is set.
    /// </summary>
    public FaceTextInfo[] faceTextInfos = [];

    /// <summary>It has a shadow, makes faces, and its events do what those of a fighter do, or of a runner during a run.</summary>
    public bool isCharacterModel = true;

    /// <summary>Nodes by name; null where there is none.</summary>
    private readonly Lenient.Dictionary<string, Transform?> cacheTransform = new();

    /// <summary>Those that play until they are ended.</summary>
    private readonly Lenient.List<EffectCtrl> loopEffectList = new();

    private Transform? modelInstance;
    private Animator? modelAnimator;
    private FaceAnimation? faceAnimation;

    /// <summary>
    /// Null even while the model is shown if there is no controller, no Animator on the model or no
    /// animEventData.
    /// </summary>
    public AnimEventProcessor? animEventProcessor { get; private set; }

    /// <summary>
    /// Sits on this object and not on the model, so it has to be destroyed separately; null for a
    /// model that is no character.
    /// </summary>
    public CharacterObject? character { get; private set; }

    /// <summary>Loads what the model's events will play. Whoever has loaded this effect calls it.</summary>
    public void OnLoadComplete()
    {
        if (animEventData != null)
            PlayEffectEventFormat.CacheEffects(animEventData);
    }

    /// <summary>
    /// Null only while there is no model. A character looks the node up by its own rules; otherwise
    /// an unknown name gives the root of the model, so an effect still has a place to go.
    /// </summary>
    public Transform? GetTransform(string name, bool is_target_effect)
    {
        if (modelInstance == null)
            return null;
        if (character != null)
            return character.GetTransform(name, is_target_effect);
        // A miss is stored as null too, so an unknown name is searched for once and not at each
        // event.
        if (!cacheTransform.TryGetValue(name, out var node))
            cacheTransform.Add(name, node = modelInstance.FindDeep(name));
        return node != null ? node : modelInstance;
    }

    public void OnProceduralEvent(ProceduralEventProcessor processor, EventInfo event_info)
    {
        // Object parameters are looked up in the data the processor is working on. With another
        // kind of processor this is null, and the cases that need it are passed over.
        var data = (processor as AnimEventProcessor)?.currentAnimEventData;
        switch ((ID)event_info.enumValue)
        {
            case ID.PLAY_EFFECT:
                Keep(PlayEffectEventFormat.OnProceduralEvent_PLAY_EFFECT(
                    out bool isLoop, event_info, modelInstance, -1, this, true, Transform), isLoop);
                break;
            case ID.PLAY_EFFECT_OBJ when data != null:
                Keep(PlayEffectEventFormat.OnProceduralEvent_PLAY_EFFECT_OBJ(
                    data, out isLoop, event_info, modelInstance, -1, this, true, Transform), isLoop);
                break;
            case ID.PLAY_EFFECT2D when data != null:
                Keep(PlayEffectEventFormat.OnProceduralEvent_PLAY_EFFECT2D(data, out isLoop, event_info, -1, this, Transform), isLoop);
                break;
            // Only effects that Keep has put into loopEffectList can be reached here; those that
            // play once run out by themselves.
            case ID.DELETE_EFFECT or ID.DELETE_EFFECT_IMMEDIATE:
                PlayEffectEventFormat.OnProceduralEvent_DELETE_EFFECT(
                    event_info, loopEffectList, (ID)event_info.enumValue == ID.DELETE_EFFECT_IMMEDIATE);
                break;
            case ID.PLAY_SE when SoundManagerEx.isValid && event_info.GetStringParamSafe(0) is { Length: > 0 } name:
                SoundManagerEx.instance.PlaySE(name);
                break;
            case ID.PLAY_SE_OBJ when SoundManagerEx.isValid && data != null:
                SoundManagerEx.instance.PlaySE(event_info.GetObjectParamSafe(0, data));
                break;
            case ID.SET_MODEL_VISIBLE:
                SetVisible((ProceduralEventFormat.SetModelVisible_Type)event_info.GetEnumParamSafe(0), event_info.GetBoolParamSafe(1));
                break;
            // Reached when a guard above has failed, as for PLAY_SE with an empty name. Without
            // this case such events would fall through to the default and be handed to the
            // character.
            case ID.PLAY_EFFECT_OBJ or ID.PLAY_EFFECT2D or ID.PLAY_SE or ID.PLAY_SE_OBJ:
                break;
            default:
                if (character != null)
                    character.OnProceduralEvent(processor, event_info);
                break;
        }
    }

    protected override void OnEnabled()
    {
        if (linkModel == null || modelInstance != null)
            return;
        // The cached nodes belong to the previous instance, so they must go before the new model
        // is asked for any.
        cacheTransform.Clear();
        modelInstance = Instantiate(linkModel, linkNode != null ? linkNode : Transform).Transform;
        if (isCharacterModel)
            AddCharacter(modelInstance);
        // The character has been added by now, so a model without a controller still gets its
        // shadow, layer and faces.
        if (controller == null)
            return;
        modelAnimator = modelInstance.Get<Animator>();
        if (modelAnimator == null)
            return;
        modelAnimator.Controller = controller;
        modelAnimator.UpdateMode = AnimatorUpdate.Physics;
        if (animEventData != null)
        {
            animEventProcessor = new AnimEventProcessor();
            animEventProcessor.Initialize(this, animEventData, modelAnimator, null);
        }

        if (Get<EffectCtrl>() is { } effect)
            effect.animator = modelAnimator;

        // The model has its first pose from the start.
        modelAnimator.Advance(0f);
    }

    protected override void OnDisabled()
    {
        Destroy(faceAnimation);
        if (modelInstance != null)
            Destroy(modelInstance.SceneObject);
        if (character != null)
        {
            // Destroying the model does not remove the character, which is a component of this
            // object; left here, it would be joined by a second one at the next enabling.
            character.ResetEvent();
            Destroy(character);
        }

        animEventProcessor?.Clear();
        (modelInstance, modelAnimator, faceAnimation, character, animEventProcessor) = (null, null, null, null, null);
        // Looping effects have no end of their own, so those still in the list would outlast the
        // model.
        PlayEffectEventFormat.DeleteEffects(loopEffectList, false);
    }

    private void AddCharacter(Transform model)
    {
        // The kind of character decides what the events passed on by OnProceduralEvent do, and it
        // is chosen anew each time the model is made.
        character = RunGameMainManager.isValid ? SceneObject.Add<RunGameCharacterObject>() : SceneObject.Add<InGameCharacterObject>();
        if (HasRoundShadow() && InGameLinkResources.isValid && InGameLinkResources.instance.shadowPrefab.Alive is { } shadow)
        {
            // As a child of the model the shadow moves with it and is destroyed with it.
            character.shadowInstance = Instantiate(shadow, model).Transform;
            character.shadowRenderer = character.shadowInstance.SceneObject.GetInChildren<Renderer>(true);
        }

        // Comes after the shadow has been placed below the model, so that the shadow gets the
        // layer too.
        model.SceneObject.SetLayerDeep(CharacterLayer);
        if (faceTextInfos.Length > 0)
        {
            var face = model.Get<FaceAnimation>();
            faceAnimation = face != null ? face : model.SceneObject.Add<FaceAnimation>();
            faceAnimation.isSelf = true;
            // Entries without a motion name or without a text are skipped.
            foreach (var info in faceTextInfos.Where(static info => info.animationName.Length > 0 && info.textAsset != null))
                faceAnimation.AddFaceFrameInfo(info.animationName, info.textAsset!.Text);
        }

        // Called last, when shadow, layer and faces are in place.
        character.OnLoadCompleteBase();
    }

    private static bool HasRoundShadow() =>
        InGameQualitySettings.isValid
            && InGameQualitySettings.instance.setting.shadowType == InGameQualitySettings.InGameOption.ShadowType.Circle;

    private void Keep(EffectCtrl? effect, bool isLoop)
    {
        if (effect != null && isLoop)
            loopEffectList.Add(effect);
    }

    private void SetVisible(ProceduralEventFormat.SetModelVisible_Type who, bool isVisible)
    {
        // SubChara finds somebody only for a fighter; for a runner, or without a character, the
        // event does nothing.
        var one = who switch
        {
            ProceduralEventFormat.SetModelVisible_Type.Self => character,
            ProceduralEventFormat.SetModelVisible_Type.SubChara when character is InGameCharacterObject fighter =>
                fighter.GetCombiCharacter(),
            _ => null,
        };
        if (one == null)
            return;
        // The flag says that the renderer is off, so showing clears it and hiding sets it. Only
        // the Event flag is touched here.
        if (isVisible)
            one.DisableRendererOffFlag((int)StageObject.RendererOffFlag.Event);
        else
            one.EnableRendererOffFlag((int)StageObject.RendererOffFlag.Event);
    }

    /// <summary>The faces that belong to a motion.</summary>
    [Authored]
    public class FaceTextInfo
    {
        public string animationName = "";
        public TextAsset? textAsset;
    }
}
