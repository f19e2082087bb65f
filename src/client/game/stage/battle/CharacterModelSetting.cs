/*
 * Holds the settings of one model and uses them for its awakening effect and its colliders.
 * OnInitialized has the awakening effects loaded ahead and builds the colliders.
 * SpawnAwakeningEffect and RemoveCombinationAwakening change the state, the loop flag and the
 * effect together. Disabling drops an effect that does not loop but keeps the state, from which
 * OnEnabled starts the looping one.
 */
using System;
using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>What a model says about itself: how large it is, what shines on it, and where it can be hit.</summary>
public partial class CharacterModelSetting : ModelSetting
{
    public InGameCharacterObject.ModelSize modelSize;
    public InGameCharacterObject.ShadowSize shadowSize = InGameCharacterObject.ShadowSize.M;
    public EffectScaleSetting effectScaleSetting = new();
    public LinkEffectSettings combinationAwakeningEffect1 = new();
    public LinkEffectSettings combinationAwakeningEffect2 = new();
    public LinkEffectSettings combinationAwakeningEffect1Loop = new();
    public LinkEffectSettings combinationAwakeningEffect2Loop = new();

    /// <summary>It has colliders of its own.</summary>
    public bool disableAutoConstructCollider;

    /// <summary>How far two characters have come with their common skill.</summary>
    public enum CombinationAwakeningState
    {
        /// <summary>
        /// The numbers must rise with progress, because SpawnAwakeningEffect compares them.
        /// </summary>
        None = 0,
        Awakening = 1,
        Special = 2,
    }

    /// <summary>
    /// Tells what was asked for, even if no effect could be shown for it.
    /// </summary>
    public CombinationAwakeningState combinatinAwakeningState { get; private set; }

    public bool isCombinatinAwakeningStateLoop { get; private set; }

    public override int shadowIndex => (int)shadowSize;

    /// <summary>
    /// May be null while the state is set: when no effect is linked, when there was no
    /// EffectManager, or after OnDisabled.
    /// </summary>
    public EffectCtrl? awakeningEffect { get; private set; }

    /// <summary>How large the effect of a condition is on it.</summary>
    public float GetScaleEffectNum(int battleConditionType) =>
        effectScaleSetting.Has((BattleConditionType)battleConditionType) ? effectScaleSetting.effectScaleNum : 1f;

    /// <param name="isForce">Even when it has come further already.</param>
    public void SpawnAwakeningEffect(CombinationAwakeningState state, bool isForce, bool isLoop)
    {
        // An equal state is turned away as well: at Awakening, a second Awakening does nothing and
        // Special goes through. Going back from Special to Awakening needs isForce.
        if (!isForce && combinatinAwakeningState >= state)
            return;
        // This also resets the state and the loop flag, so the new values can only be set after
        // it.
        RemoveCombinationAwakening();
        (combinatinAwakeningState, isCombinatinAwakeningStateLoop) = (state, isLoop);
        var link = state switch
        {
            CombinationAwakeningState.Special => isLoop ? combinationAwakeningEffect2Loop : combinationAwakeningEffect2,
            CombinationAwakeningState.Awakening => isLoop ? combinationAwakeningEffect1Loop : combinationAwakeningEffect1,
            _ => null,
        };
        // The state has been set already and stays so without an effect; asking for the same state
        // again then needs isForce.
        if (link?.linkEffect.Alive is not { } effect || !EffectManager.isValid)
            return;
        var parent = link.linkNode != null ? link.linkNode : Transform;
        awakeningEffect = EffectManager.instance.Create(effect.Name, parent, parent.SceneObject.Layer, is_update_physics: true);
    }

    /// <summary>
    /// Stops the effect, where OnDisabled deletes it, and forgets the state, so nothing comes back
    /// at the next enabling.
    /// </summary>
    public void RemoveCombinationAwakening()
    {
        if (awakeningEffect != null)
            awakeningEffect.Stop();
        awakeningEffect = null;
        (combinatinAwakeningState, isCombinatinAwakeningStateLoop) = (CombinationAwakeningState.None, false);
    }

    protected override void OnInitialized()
    {
        foreach (var link in (LinkEffectSettings[])[
            combinationAwakeningEffect1, combinationAwakeningEffect2, combinationAwakeningEffect1Loop, combinationAwakeningEffect2Loop])
        {
            if (link.linkEffect != null && EffectManager.isValid)
                EffectManagerEx.instance.LoadAhead(link.linkEffect.Name, link.linkEffect);
        }

        // Each entry of the default colliders is tried on this model; those whose node it lacks
        // are left out by AddCollider.
        if (InGameSettings.isValid && !disableAutoConstructCollider)
            Array.ForEach(InGameSettings.instance.defaultModelCollider, AddCollider);
    }

    /// <summary>What was shown once when it left is shown as a steady light when it is back.</summary>
    protected override void OnEnabled()
    {
        // The state is passed to itself, so without isForce the check in SpawnAwakeningEffect
        // would turn it away. A looping effect is not deleted in OnDisabled and needs no second
        // start.
        if (combinatinAwakeningState != CombinationAwakeningState.None && awakeningEffect == null && !isCombinatinAwakeningStateLoop)
            SpawnAwakeningEffect(combinatinAwakeningState, true, true);
    }

    protected override void OnDisabled()
    {
        if (isCombinatinAwakeningStateLoop || awakeningEffect == null)
            return;
        // The state is left as it is, since OnEnabled reads it to know what to bring back.
        awakeningEffect.Delete();
        awakeningEffect = null;
    }

    private void AddCollider(InGameSettings.ModelColliderSetting setting)
    {
        if (Transform.Find(setting.linkNode) is not { } node)
            return;
        var place = new SceneObject("collider", node);
        // Turned like the model and not like the node, so that the collider's height, size and
        // centre are measured along the model's axes when it is built. As a child of the node it
        // follows the node's movement from then on.
        place.Transform.Rotation = Transform.Rotation;
        Collider collider;
        switch (setting.colliderType)
        {
            case InGameSettings.ColliderType.Capsule:
                var capsule = place.Add<CapsuleCollider>();
                capsule.Radius = setting.radius;
                // The distance between the two nodes times the rate: nodes 1.5 apart with a rate
                // of 1.2 give 1.8. Without the upper node the height is 0.
                capsule.Height = Transform.Find(setting.heightNode) is { } top
                    ? Vector3.Distance(top.Position, node.Position) * setting.heightRate : 0f;
                collider = capsule;
                break;
            case InGameSettings.ColliderType.Sphere:
                var sphere = place.Add<SphereCollider>();
                sphere.Radius = setting.radius;
                collider = sphere;
                break;
            default:
                var box = place.Add<BoxCollider>();
                // The radius is taken as the full edge length on all three axes, so 0.5 gives a
                // box of 0.5 by 0.5 by 0.5.
                box.Size = new Vector3(setting.radius);
                collider = box;
                break;
        }

        // A trigger reports contact without pushing anything away.
        collider.IsTrigger = true;
        collider.Center = setting.center;
    }
}
