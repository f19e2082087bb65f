/*
 * Shows what befalls the character in a fight as effects of three kinds. Passing effects go from
 * ShowBattleEffect to Release, which starts them at a node and then hands them to the effect
 * manager. Condition effects stay in conditionEffectDict under their condition type until they end
 * or EndConditionEffect takes them out, and OnFrame has UpdateConditionEffects move them along
 * with the body. A single area effect is held in areaEffect, and the renderers of the awakening
 * effect are kept so that they are hidden and shown with the character.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>The effects that tell what happens to it: blows, help, harm and conditions.</summary>
public partial class InGameCharacterObject
{
    /// <summary>What each condition shows for as long as it lasts.</summary>
    private readonly Dictionary<int, EffectCtrl> conditionEffectDict = new();

    /// <summary>
    /// Taken from the model's awakening effect when that is spawned, so that UpdateRendererOff can
    /// switch them. Empty while there is no such effect.
    /// </summary>
    private Renderer[] _awakeningEffectRenderers = [];

    /// <summary>Marks a place under it.</summary>
    private EffectCtrl? areaEffect;

    public EffectCtrl? ShowBreakEffect()
    {
        PlayBattleSE(static sounds => sounds.ingameBreak);
        return ShowBattleEffect(static battle => (battle.breakEffectName, battle.breakEffectNodeName));
    }

    public EffectCtrl? ShowCombinationAwakeningEffect()
    {
        // The awakening has no effect of its own here: it borrows the buff sound and the effect of
        // a raised attack.
        PlayBattleSE(static sounds => sounds.ingameBuff);
        return ShowBattleEffect(static battle => (battle.attackUpEffectName, battle.buffEffectNodeName));
    }

    /// <summary>One of its abilities has changed, to the better or worse.</summary>
    public void ShowBuffEffect(ActionsvCardMsgPackGen.ActionBattleParam battle_param) => ShowBattleEffect(
        battle => (battle_param.battle_param switch
        {
            BattleParamType.Vit or BattleParamType.Mind =>
                battle_param.value < 0 ? battle.defenceDownEffectName : battle.defenceUpEffectName,
            BattleParamType.Agi => battle_param.value < 0 ? battle.speedDownEffectName : battle.speedUpEffectName,
            _ => battle_param.value < 0 ? battle.attackDownEffectName : battle.attackUpEffectName,
        }, battle.buffEffectNodeName));

    public void ShowHealEffect() => ShowBattleEffect(static battle => (battle.healEffectName, battle.healEffectNodeName));

    /// <summary>Shows a condition until it ends. Each is shown once.</summary>
    public void StartConditionEffect(int condition_type)
    {
        // A condition without a row or without an effect id gets no entry, so ending it later does
        // nothing.
        if (!InGameSettings.isValid || !EffectManager.isValid
            || SkillConditionContainer.instance.Get(condition_type) is not { effectId.Length: > 0 } row)
            return;
        // An entry whose effect compares equal to null does not count as shown, and is replaced
        // below.
        if (conditionEffectDict.TryGetValue(condition_type, out var shown) && shown != null)
            return;
        // Created switched off, so that scale and place are set before anything is seen.
        var effect = EffectManager.instance.Create(row.effectId, _transform, is_update_physics: true, default_deactive: true);
        if (effect == null)
            return;
        // The model may give each condition its own scale, the same on all three axes; without a
        // model setting it is 1.
        effect.Transform.LocalScale =
            new Vector3(characterModelSetting.Alive is { } setting ? setting.GetScaleEffectNum(condition_type) : 1f);
        effect.Transform.Position = GetConditionPlace(row);
        effect.SceneObject.SetActive(true);
        conditionEffectDict[condition_type] = effect;
        // The same condition can end and start again before the old effect reports its end.
        // Comparing the two keeps that late report from removing the newer effect's entry.
        effect.OnEnd += ended =>
        {
            if (conditionEffectDict.TryGetValue(condition_type, out var now) && now == ended)
                conditionEffectDict.Remove(condition_type);
        };
    }

    public void StartConditionEffect(IEnumerable<CommonMsgPackGen.BattleCondition> conditions)
    {
        foreach (var condition in conditions)
            StartConditionEffect((int)condition.battle_condition);
    }

    public void EndConditionEffect(int condition_type)
    {
        // The entry goes first, so the OnEnd handler finds nothing of this effect left to remove,
        // and the condition can be started again at once.
        if (!conditionEffectDict.Remove(condition_type, out var effect) || effect == null)
            return;
        // Only an effect active in the scene is asked to stop; a hidden one is deleted outright.
        if (effect.SceneObject.ActiveInScene)
            effect.Stop();
        else
            effect.Delete();
    }

    /// <summary>
    /// Goes through a copy of the keys, because each call takes its own entry out of the
    /// dictionary.
    /// </summary>
    public void EndConditionEffectAll()
    {
        // An effect that ends leaves the list by itself.
        foreach (int condition in conditionEffectDict.Keys.ToArray())
            EndConditionEffect(condition);
    }

    /// <summary>Conditions end when whoever directs the fight says so.</summary>
    public void CheckEndCondition() { }

    /// <summary>Lays an effect on the ground under it, in place of the one before.</summary>
    public void AtachAreaEffect(EffectCtrl? effect)
    {
        // The old effect goes even when the new one is null, so passing null just clears the
        // place.
        DeleteAreaEffect();
        if (effect == null)
            return;
        effect.Transform.Position = _position;
        effect.Transform.SetParent(_transform);
        // The angles are local and so are set after the parent. A quarter turn about X lays a flat
        // upright effect on the ground.
        effect.Transform.LocalEulerAngles = new Vector3(90f, 0f, 0f);
        effect.SetRenderersLayer(CharacterLayer);
        effect.SceneObject.SetActive(true);
        areaEffect = effect;
    }

    public void DeleteAreaEffect()
    {
        // An effect that has ended by itself is only forgotten, not deleted a second time.
        if (areaEffect != null && !areaEffect.isEnd)
            areaEffect.Delete();
        areaEffect = null;
    }

    /// <summary>It stays where it lies, whatever the character does.</summary>
    public void DetachAreaEffect()
    {
        // Hanging it under the effect manager frees it from the character's movement. Once the
        // field is cleared, a later AtachAreaEffect or DeleteAreaEffect no longer reaches it.
        if (areaEffect != null)
            areaEffect.Transform.SetParent(EffectManager.instance.Transform);
        areaEffect = null;
    }

    public void UpdateCombinationAwakening(int state, bool is_force, bool is_loop)
    {
        if (characterModelSetting.Alive is not { } setting)
            return;
        setting.SpawnAwakeningEffect((CharacterModelSetting.CombinationAwakeningState)state, is_force, is_loop);
        // Read after the spawn, so that the list belongs to the effect the model has now. Without
        // one the list is emptied.
        _awakeningEffectRenderers = setting.awakeningEffect.Alive is { } shine ? [.. shine.GetRenderers()] : [];
    }

    public void RemoveCombinationAwakening()
    {
        if (characterModelSetting.Alive is { } setting)
            setting.RemoveCombinationAwakening();
        _awakeningEffectRenderers = [];
    }

    public override void UpdateRendererOff()
    {
        base.UpdateRendererOff();
        foreach (var renderer in _awakeningEffectRenderers)
        {
            // Any reason left in rendererOffFlag keeps them off; they come back when the last one
            // is gone.
            if (renderer != null)
                renderer.Enabled = rendererOffFlag == 0;
        }
    }

    private static void PlayBattleSE(Func<SoundSettings.SEList, string> choose)
    {
        // The name is chosen only after the check, since the choice reads the sound settings. If
        // any of the three is absent, nothing is heard.
        if (InGameSettings.isValid && SoundManagerEx.isValid && SoundSettings.isValid)
            SoundManagerEx.instance.PlaySE(choose(SoundSettings.instance.SE));
    }

    private EffectCtrl? ShowBattleEffect(Func<InGameSettings.InGameBattle, (string Name, string Node)> choose)
    {
        if (!InGameSettings.isValid)
            return null;
        // The caller picks name and node together from settings that are known to exist here, so
        // its function needs no check of its own.
        var (name, node) = choose(InGameSettings.instance.inGameBattle);
        return Release(name, GetTransform(node, true));
    }

    /// <summary>Plays an effect that stays where it began.</summary>
    private static EffectCtrl? Release(string name, Transform? node)
    {
        // An empty name in the settings means that there is no effect to show, and callers get
        // null.
        if (name.Length == 0 || !EffectManager.isValid)
            return null;
        var effect = EffectManager.instance.Create(name, node, is_update_physics: true, default_deactive: true);
        if (effect == null)
            return null;
        // The node only gives the starting place. Under the manager the effect no longer moves
        // with the body.
        effect.Transform.SetParent(EffectManager.instance.Transform);
        effect.SceneObject.SetActive(true);
        return effect;
    }

    /// <summary>Conditions follow the part of the body on which they are seen.</summary>
    private void UpdateConditionEffects()
    {
        foreach (var (condition, effect) in conditionEffectDict)
        {
            // Only conditions with a named node are placed anew; the others keep what
            // StartConditionEffect gave them.
            if (effect != null && SkillConditionContainer.instance.Get(condition) is { effectNode.Length: > 0 } row)
                effect.Transform.Position = GetConditionPlace(row);
        }
    }

    private Vector3 GetConditionPlace(SkillConditionContainer.Item row)
    {
        // Without a named node the shadow's place is used; if the node or the shadow is missing,
        // the character's own position.
        var node = row.effectNode.Length > 0 ? GetTransform(row.effectNode, true) : shadowTransform;
        return node != null ? node.Position : _position;
    }
}
