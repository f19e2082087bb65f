using System;
using System.Collections;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>
/// Brings the model of the runner, or of something on her way, with its motions and events. Where there is no such model its owner is
/// told all the same, and finds none.
/// </summary>
public class RunGameCharacterLoader : CharacterLoader
{
    private const string MotionFolder = "off/one/chara_anim_rungame/";

    /// <summary>For whatever stands on the road and has no motions of its own.</summary>
    private const string ThingMotions = MotionFolder + "motion_rungame_900000000";

    private static readonly string[] motionFiles = ["motion_rungame", "camera_rungame", "face_rungame"];

    /// <summary>It is the player's own character.</summary>
    public bool isSelf { get; private set; }

    /// <summary>Chooses what all have in common.</summary>
    public static void CheckAddFiles(AssetBundleFiles files)
    {
        Add(files, MotionFolder + "anim_ctrl");
        Add(files, MotionFolder + "anim_event");
    }

    /// <summary>Chooses what one model needs. Motions and events that are not given have the number before them.</summary>
    public static void CheckAddFilesModel(AssetBundleFiles files, int model_id, int anim_id, int event_id)
    {
        anim_id = anim_id != 0 ? anim_id : model_id;
        event_id = event_id != 0 ? event_id : anim_id;
        Add(files, GetModelPath(model_id));
        foreach (string kind in anim_id > 0 ? motionFiles : [])
            Add(files, $"{MotionFolder}{kind}_{anim_id:D9}");
        if (event_id > 0)
            Add(files, GetEventPath(event_id));
    }

    public void Load(
        int model_id, int anim_id, int event_id, bool is_self, int layer, bool load_cache, Action<RunGameCharacterLoader>? on_load_complete) =>
        StartRoutine(DoLoad(model_id, anim_id, event_id, is_self, layer, load_cache, on_load_complete));

    private static void Add(AssetBundleFiles files, string bundle) => files.Add(bundle, true, true, true);

    private static string GetModelPath(int id) => $"xor/one/chara_model_rungame/model_rungame_{id:D9}";

    private static string GetEventPath(int id) => $"off/one/chara_event_rungame/anim_event_{id:D9}";

    private static bool IsBusy() =>
        AssetLoadManager.instance.isLoading || InstantiateManager.instance.isRequesting
        || (EffectManager.isValid && EffectManager.instance.isLoading)
        || (StageCameraManager.isValid && StageCameraManager.instance.IsLoading());

    private IEnumerator DoLoad(
        int model_id, int anim_id, int event_id, bool is_self, int layer, bool load_cache, Action<RunGameCharacterLoader>? on_load_complete)
    {
        loadCount++;
        var character = Get<RunGameCharacterObject>()!;
        (target, modelId, animId, isSelf) = (character, model_id, anim_id, is_self);
        character.SetLoader(this);
        character.OnLoadStart();
        var body = loader.LoadAndInstantiate<SceneObject>(new AssetPath(GetModelPath(model_id)), hideTransform, layer);
        yield return loader.Wait();
        if (body.instantiatedObject.Alive is not { } made)
        {
            loadCount--;
            character.OnLoadFailed();
            on_load_complete?.Invoke(this);
            yield break;
        }

        model = made.Transform;
        bool isBoard = character.gimmickItem?.gimmicktype == RUNGAME_GIMMICK_TYPE.BOARD;
        if (isBoard)
            character.board = made.GetInChildren<RunGameCharacterBoard>(true);
        bool isStill = isBoard || made.GetInChildren<TransformBillboard>(true) != null;
        var motions = isStill || anim_id < 1 ? null : LoadIfThere<MotionRunGameLinkerBase>($"{MotionFolder}motion_rungame_{anim_id:D9}");
        if (motions is null && !isStill && character.gimmickItem is not null)
            motions = LoadIfThere<MotionRunGameLinkerBase>(ThingMotions);
        var cameras = isStill || anim_id < 1 ? null : LoadIfThere<CameraRunGameLinkerBase>($"{MotionFolder}camera_rungame_{anim_id:D9}");
        var faces = isStill || anim_id < 1 ? null : LoadIfThere<FaceRunGameLinkerBase>($"{MotionFolder}face_rungame_{anim_id:D9}");
        var events = isStill || event_id < 1 ? null : LoadIfThere<AnimEventData>(GetEventPath(event_id));
        var sharedEvents = LoadIfThere<AnimEventData>(MotionFolder + "anim_event");
        var controller = LoadIfThere<AnimationController>(MotionFolder + "anim_ctrl");
        yield return loader.Wait();
        animEventData = (events ?? sharedEvents)?.GetAsset<AnimEventData>();
        TakeMotions(made, controller?.GetAsset<AnimationController>(), motions?.GetAsset<MotionRunGameLinkerBase>());
        TakeFaces(made, faces?.GetAsset<FaceRunGameLinkerBase>());
        AddCameraClips(cameras?.GetAsset<CameraRunGameLinkerBase>());
        AddShadow(made, isStill);
        while (IsBusy())
            yield return null;
        if (load_cache)
            character.LoadCache();
        while (IsBusy())
            yield return null;
        model.SetParent(_transform);
        made.SetActive(true);
        SceneObject.SetLayerDeep(StageLayer);
        character.OnLoadCompleteBase();
        loadCount--;
        on_load_complete?.Invoke(this);
    }

    private void TakeMotions(SceneObject body, AnimationController? controller, MotionLinker? motions)
    {
        overridesList.Clear();
        animator = body.GetInChildren<Animator>(true);
        if (animator == null || controller == null)
            return;
        var own = new AnimationOverrides(controller);
        if (motions != null)
            motions.ApplyOverrideController(own, overridesList);
        animator.Controller = animController = own;
    }

    /// <summary>Of motions that play: others need none.</summary>
    private void TakeFaces(SceneObject body, FaceRunGameLinkerBase? faces)
    {
        if (faces == null)
            return;
        var face = body.Get<FaceAnimation>().Alive is { } found ? found : body.Add<FaceAnimation>();
        face.isSelf = isSelf;
        foreach (var place in overridesList)
        {
            if (place.Replacement.Alive is { } motion && !faceTextDict.ContainsKey(motion.Name)
                && MotionFileName.MotionOf("motion_rungame_", motion.Name) is { } link)
                TakeFace(face, motion.Name, faces.GetLinkInfo(link)?.data);
        }
    }

    private void AddCameraClips(CameraRunGameLinkerBase? clips)
    {
        if (clips == null || !StageCameraManager.isValid)
            return;
        foreach (var info in clips.linkInfos)
        {
            if (info.data is { } clip)
                StageCameraManager.instance.AddAnimation($"camera_rungame_{animId:D9}_{info.name}", clip);
        }
    }
}
