/*
 * Loads a model for the running game and fits it out. Load starts the routine of the base class,
 * which is handed LoadParts to run on the body. LoadParts first asks for all the files it wants,
 * waits once for them, and then applies motions, faces, camera clips and shadow in that order. The
 * order counts, because TakeFaces reads the overridesList that TakeMotions passes on to be filled.
 */
using System;
using System.Collections;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Brings the model of the runner, or of something on her way, with its motions and events.</summary>
public class RunGameCharacterLoader : CharacterLoader
{
    /// <summary>The motions of whatever stands on the road and has none of its own.</summary>
    private const int ThingMotions = 900000000;

    private static readonly CharacterFolder folder = new("rungame", "rungame");

    /// <summary>It is the player's own character.</summary>
    public bool isSelf { get; private set; }

    /// <summary>
    /// The stage camera counts as well while it is loading, since AddCameraClips puts clips on it.
    /// </summary>
    protected override bool isBusy => base.isBusy || (StageCameraManager.isValid && StageCameraManager.instance.IsLoading());

    protected override bool keepsPlace => true;

    /// <summary>Chooses what all have in common.</summary>
    public static void CheckAddFiles(AssetBundleFiles files) => folder.AddShared(files);

    /// <summary>Chooses what one model needs. Motions and events that are not given have the number before them.</summary>
    public static void CheckAddFilesModel(AssetBundleFiles files, int model_id, int anim_id, int event_id)
    {
        // Motions must be settled first, as events fall back on the result. Model 100 with 0 and 0
        // gives 100, 100, 100; with motions 200 and events 0 it gives 100, 200, 200.
        anim_id = anim_id != 0 ? anim_id : model_id;
        event_id = event_id != 0 ? event_id : anim_id;
        folder.AddCharacter(files, model_id, anim_id, event_id);
    }

    /// <summary>
    /// Unlike CheckAddFilesModel, this fills in no missing numbers: with an anim_id or event_id
    /// below 1, nothing of its own is loaded for that part.
    /// </summary>
    public void Load(
        int model_id, int anim_id, int event_id, bool is_self, int layer, bool load_cache, Action<RunGameCharacterLoader>? on_load_complete)
    {
        (modelId, animId, isSelf) = (model_id, anim_id, is_self);
        // The character must sit on the same object as this loader.
        var character = Get<RunGameCharacterObject>()!;
        StartRoutine(LoadModel(
            character, folder.GetModel(model_id), layer, load_cache, body => LoadParts(body, character, event_id),
            () => on_load_complete?.Invoke(this)));
    }

    private IEnumerator LoadParts(SceneObject body, RunGameCharacterObject character, int event_id)
    {
        bool isBoard = character.gimmickItem?.gimmicktype == RUNGAME_GIMMICK_TYPE.BOARD;
        if (isBoard)
            character.board = body.GetInChildren<RunGameCharacterBoard>(true);
        // Boards and billboards do not move by clips, so they skip motions, cameras, faces and
        // events of their own.
        bool isStill = isBoard || body.GetInChildren<TransformBillboard>(true) != null;
        var motions = isStill || animId < 1 ? null : LoadIfThere<MotionRunGameLinkerBase>(folder.GetMotions("motion", animId));
        // Only gimmick items fall back on the common motions. A runner without a motion file goes
        // on without overrides.
        if (motions is null && !isStill && character.gimmickItem is not null)
            motions = LoadIfThere<MotionRunGameLinkerBase>(folder.GetMotions("motion", ThingMotions));
        var cameras = isStill || animId < 1 ? null : LoadIfThere<CameraRunGameLinkerBase>(folder.GetMotions("camera", animId));
        var faces = isStill || animId < 1 ? null : LoadIfThere<FaceRunGameLinkerBase>(folder.GetMotions("face", animId));
        var events = isStill || event_id < 1 ? null : LoadIfThere<AnimEventData>(folder.GetEvents(event_id));
        var sharedEvents = LoadIfThere<AnimEventData>(folder.SharedEvents);
        var controller = LoadIfThere<AnimationController>(folder.Controller);
        // One wait covers every request above; the assets are read only after it.
        yield return loader.Wait();
        // Own events replace the shared ones altogether; the two are not merged.
        animEventData = (events ?? sharedEvents)?.GetAsset<AnimEventData>();
        TakeMotions(body, controller?.GetAsset<AnimationController>(), motions?.GetAsset<MotionRunGameLinkerBase>());
        TakeFaces(body, faces?.GetAsset<FaceRunGameLinkerBase>());
        AddCameraClips(cameras?.GetAsset<CameraRunGameLinkerBase>());
        AddShadow(body, isStill);
    }

    private void TakeMotions(SceneObject body, AnimationController? controller, MotionLinker? motions)
    {
        animator = body.GetInChildren<Animator>(true);
        if (animator == null || controller == null)
            return;
        var own = new AnimationOverrides(controller);
        if (motions != null)
            motions.ApplyOverrideController(own, overridesList);
        // Set last, so the animator gets a controller that already has its overrides.
        animator.Controller = animController = own;
    }

    /// <summary>Of motions that play: others need none.</summary>
    private void TakeFaces(SceneObject body, FaceRunGameLinkerBase? faces)
    {
        if (faces == null)
            return;
        // Uses the face component that the body brings along, and adds one only if there is none.
        var face = body.Get<FaceAnimation>().Alive is { } found ? found : body.Add<FaceAnimation>();
        face.isSelf = isSelf;
        foreach (var place in overridesList)
        {
            // Passes over places without a replacement, motions whose name is already in
            // faceTextDict, and names from which no link name can be read.
            if (place.Replacement.Alive is { } motion && !faceTextDict.ContainsKey(motion.Name)
                && MotionFileName.MotionOf("motion_rungame_", motion.Name) is { } link)
                TakeFace(face, motion.Name, faces.GetLinkInfo(link)?.data);
        }
    }

    private void AddCameraClips(CameraRunGameLinkerBase? clips)
    {
        // Without a stage camera there is nothing to hold the clips, and they are left out.
        if (clips == null || !StageCameraManager.isValid)
            return;
        foreach (var info in clips.linkInfos)
        {
            // The number is padded to nine digits: animId 12 and "down" give
            // "camera_rungame_000000012_down". Whoever plays the clip must build the same name.
            if (info.data is { } clip)
                StageCameraManager.instance.AddAnimation($"camera_rungame_{animId:D9}_{info.name}", clip);
        }
    }
}
