/*
 * Fits out the model of one fighter with its controller, motion, face and camera lists, and event
 * data. DoLoad notes the ids and passes LoadParts to LoadModel, which supplies the body;
 * DoLoadSpMotion exchanges the special skill later, and PreloadSPMotion requests its files without
 * applying them. These routines start their requests first, wait for the loader, and read the
 * assets only afterwards. The clip replacements live in animController and overridesList, which
 * TakeLinks works on, and the faces are chosen from them.
 */
using System;
using System.Collections;
using System.Linq;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>
/// Brings the model of somebody who fights, with motions, faces, ways of the camera and events. Where there is no such model its owner is
/// told all the same, and finds none.
/// </summary>
public partial class InGameCharacterLoader : CharacterLoader
{
    /// <summary>
    /// Marks the controller's places for special skill clips and begins the face list's keys for
    /// them, so both stay the same whichever skill is loaded.
    /// </summary>
    private const string SpecialPlace = "skill_spX";
    private const string SpecialMotion = "skill_sp";

    /// <summary>What happens in the motions of all characters.</summary>
    public AnimEventData? animEventDataCommon { get; private set; }

    /// <summary>What happens in the special skill.</summary>
    public AnimEventData? animEventDataSp { get; private set; }

    /// <summary>It is on the player's side.</summary>
    public bool isSelf { get; private set; }

    /// <summary>The name of the special skill whose motions it has; empty without one.</summary>
    public string spName { get; private set; } = "";

    /// <param name="isCombiSP">It takes the second character's part in a special skill of two.</param>
    public void Load(
        int modelId,
        int animId,
        int eventId,
        int spEventId,
        string spName,
        bool isSelf,
        int layer,
        bool loadCache,
        Action<InGameCharacterLoader>? onLoadComplete,
        bool isCombiSP) =>
        StartRoutine(DoLoad(modelId, animId, eventId, spEventId, spName, isSelf, layer, loadCache, onLoadComplete, isCombiSP));

    /// <summary>
    /// Not an iterator itself: the fields are set as soon as it is called, before the returned
    /// routine takes a step. LoadParts relies on that, since it reads spName and animId from the
    /// fields.
    /// </summary>
    public IEnumerator DoLoad(
        int modelId,
        int animId,
        int eventId,
        int spEventId,
        string spName,
        bool isSelf,
        int layer,
        bool loadCache,
        Action<InGameCharacterLoader>? onLoadComplete,
        bool isCombiSP)
    {
        (this.modelId, this.animId, this.isSelf) = (modelId, animId, isSelf);
        this.spName = GetSpecialName(spName, isCombiSP);
        return LoadModel(
            Get<InGameCharacterObject>(), folder.GetModel(modelId), layer, loadCache, body => LoadParts(body, eventId, spEventId),
            () => onLoadComplete?.Invoke(this));
    }

    /// <summary>Changes the special skill, and nothing else.</summary>
    public IEnumerator DoLoadSpMotion(int spEventId, string spName, bool isCombiSP, Action? cb)
    {
        this.spName = GetSpecialName(spName, isCombiSP);
        // Creating Links already starts the requests, so it has to come before the wait. The same
        // goes for the events, whose path is built from the spName just set.
        var special = this.spName.Length > 0 ? new Links(this, "_" + this.spName) : null;
        var events = LoadSpecialEvents(spEventId);
        yield return loader.Wait();
        // The old skill's clips are cleared only once a new motion list has arrived; otherwise
        // they stay in place.
        if (special?.motions?.GetAsset<MotionBattleLinker>() != null && animController is AnimationOverrides places)
        {
            for (int i = 0; i < overridesList.Count; i++)
            {
                // Looks at the place's own clip, not at its replacement. Without the clearing, a
                // new skill with fewer parts would keep the old one's clips in the places it
                // leaves open.
                if (overridesList[i].Clip.Name.Contains(SpecialPlace, StringComparison.Ordinal))
                    overridesList[i] = overridesList[i] with { Replacement = null };
            }

            places.SetAll(overridesList);
        }

        // With an empty name or an id below 1 there was no request, and the earlier special events
        // are kept.
        if (events is not null)
            animEventDataSp = events.GetAsset<AnimEventData>();
        if (special is not null)
            TakeLinks(special);
        cb?.Invoke();
    }

    /// <summary>Loads a special skill that will be asked for later.</summary>
    public IEnumerator PreloadSPMotion(int spEventId, string spName, bool isCombiSP)
    {
        // Kept in a local, because spName must go on naming the skill in use. That is also why the
        // path of the events is built here and not by LoadSpecialEvents, which reads the field.
        string name = GetSpecialName(spName, isCombiSP);
        if (name.Length > 0)
        {
            // The object is dropped at once; its constructor has started the requests, and the
            // wait below covers them.
            _ = new Links(this, "_" + name);
            var events = spEventId > 0 ? LoadIfThere<AnimEventData>($"{folder.GetEvents(spEventId)}_{name}") : null;
            yield return loader.Wait();
            if (events?.GetAsset<AnimEventData>() is { } data)
                PlayEffectEventFormat.CacheEffects(data);
        }

        yield return null;
    }

    /// <summary>
    /// With "sp7" this gives "sp7" for the first character and "sp7_x" for the second; null becomes
    /// empty.
    /// </summary>
    private static string GetSpecialName(string? name, bool isOfSecond) =>
        string.IsNullOrEmpty(name) ? "" : isOfSecond ? name + combiSPExtention : name;

    private IEnumerator LoadParts(SceneObject body, int eventId, int spEventId)
    {
        // Everything is requested before the one wait, so the files load side by side. Ids below 1
        // request nothing.
        var controller = LoadIfThere<AnimationController>(folder.Controller);
        var shared = LoadIfThere<AnimEventData>(folder.SharedEvents);
        var usual = new Links(this, "");
        var special = spName.Length > 0 ? new Links(this, "_" + spName) : null;
        var events = eventId > 0 ? LoadIfThere<AnimEventData>(folder.GetEvents(eventId)) : null;
        var specialEvents = LoadSpecialEvents(spEventId);
        yield return loader.Wait();
        if (controller?.GetAsset<AnimationController>() is { } acts)
            animController = new AnimationOverrides(acts);
        (animEventDataCommon, animEventData, animEventDataSp) =
            (shared?.GetAsset<AnimEventData>(), events?.GetAsset<AnimEventData>(), specialEvents?.GetAsset<AnimEventData>());
        // The face component has to be there before TakeLinks, which looks it up on the model and
        // skips the faces without it.
        var face = body.Get<FaceAnimation>();
        (face != null ? face : body.Add<FaceAnimation>()).isSelf = isSelf;
        // The usual lists go first: TakeFace keeps the first entry for a motion, and the special
        // skill builds on the places already filled.
        TakeLinks(usual);
        if (special is not null)
            TakeLinks(special);
        AddShadow(body);
        animator = body.GetInChildren<Animator>(true);
        if (animator != null)
            animator.Controller = animController;
    }

    private AssetLoadObject? LoadSpecialEvents(int id) =>
        spName.Length > 0 && id > 0 ? LoadIfThere<AnimEventData>($"{folder.GetEvents(id)}_{spName}") : null;

    /// <summary>
    /// Motions come before faces, because the faces are looked up for the clips that now stand in
    /// overridesList.
    /// </summary>
    private void TakeLinks(Links links)
    {
        if (links.motions?.GetAsset<MotionBattleLinker>() is { } motions)
            motions.ApplyOverrideController(animController as AnimationOverrides, overridesList);
        if (links.faces?.GetAsset<FaceBattleLinker>() is { } faces && model != null
            && model.SceneObject.Get<FaceAnimation>().Alive is { } face)
        {
            foreach (var motion in overridesList.Select(static place => place.Replacement).OfType<AnimationClip>())
                TakeFace(face, faces, motion.Name);
        }

        if (links.cameras?.GetAsset<CameraBattleLinker>() is not { } cameras || !StageCameraManager.isValid)
            return;
        // With animId 12 and spName "sp7", "skill_spX_1" is added as
        // "camera_battle_000000012_skill_sp7_1". The character's PlayOwnClip builds its names with
        // the same prefix, so the two must change together.
        foreach (var info in cameras.linkInfos.Where(static info => info.data != null))
            StageCameraManager.instance.AddAnimation(
                $"camera_battle_{animId:D9}_{info.name.Replace("spX", spName, StringComparison.Ordinal)}", info.data!);
    }

    /// <summary>A list knows the parts of a special skill by their numbers, whatever the skill is called.</summary>
    private void TakeFace(FaceAnimation face, FaceBattleLinker faces, string motion)
    {
        if (faceTextDict.ContainsKey(motion) || MotionFileName.MotionOf("motion_battle_", motion) is not { } link)
            return;
        // "skill_sp7_2" becomes "skill_spX_2", and so does "skill_sp7_x_2", since only what
        // follows the last underscore is kept.
        if (link.StartsWith(SpecialMotion, StringComparison.Ordinal))
            link = SpecialPlace + link[link.LastIndexOf('_')..];
        TakeFace(face, motion, faces.GetLinkInfo(link)?.data);
    }

    /// <summary>The lists of a character, or of one of its special skills, on their way.</summary>
    private sealed class Links(InGameCharacterLoader owner, string ending)
    {
        public readonly AssetLoadObject? motions = Load<MotionBattleLinker>(owner, "motion", ending);
        public readonly AssetLoadObject? cameras = Load<CameraBattleLinker>(owner, "camera", ending);
        public readonly AssetLoadObject? faces = Load<FaceBattleLinker>(owner, "face", ending);

        /// <summary>
        /// Null when the character has no motion id or LoadIfThere returns nothing, so readers
        /// check each list on its own.
        /// </summary>
        private static AssetLoadObject? Load<T>(InGameCharacterLoader owner, string kind, string ending) where T : EngineObject =>
            owner.animId < 1 ? null : owner.LoadIfThere<T>(folder.GetMotions(kind, owner.animId) + ending);
    }
}
