/*
 * Keeps a register of what stands on the stage and builds its characters. A StageObject enters
 * through AddObject when it is enabled and leaves through RemoveObject when it is disabled, so the
 * lookups and IsLoading cover only what is registered at that moment. The creating methods make a
 * scene object, give it a character and then a loader, and return the character without waiting
 * for its model; the callback goes to the loader.
 */
using System;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Knows all that stands on the stage. Whoever opens a stage creates it.</summary>
public partial class StageObjectManager : SceneSingleton<StageObjectManager>
{
    public Lenient.List<StageObject> stageObjectList { get; } = new();

    /// <summary>
    /// AddObject and RemoveObject keep it in step with stageObjectList: a character is in both.
    /// </summary>
    public Lenient.List<CharacterObject> characterObjectList { get; } = new();

    /// <summary>Nothing happens while there is one.</summary>
    public static void Create(Transform? parent)
    {
        if (!isValid)
            new SceneObject(nameof(StageObjectManager), parent).Add<StageObjectManager>();
    }

    public static void Destroy()
    {
        if (isValid)
            Destroy(instance.SceneObject);
    }

    /// <summary>Puts somebody of the running game on the stage, whose model then comes.</summary>
    public RunGameCharacterObject CreateRunGameCharacter(
        string object_name,
        int model_id,
        int anim_id,
        int event_id,
        bool is_self,
        Transform? parent_transform,
        Action<RunGameCharacterLoader>? on_load_complete) =>
        CreateRunGameCharacter(object_name, null, model_id, anim_id, event_id, is_self, parent_transform, on_load_complete);

    /// <summary>Puts something on the runner's way, whose model then comes.</summary>
    public RunGameCharacterObject CreateRunGameCharacter(
        string object_name, RungameGimmickContainer.Item gimmick_item, Transform? parent_transform,
        Action<RunGameCharacterLoader>? on_load_complete)
    {
        // One number serves as model, motions and events: a modelid of 12 loads 12 for all three.
        int id = gimmick_item.modelid;
        return CreateRunGameCharacter(object_name, gimmick_item, id, id, id, false, parent_transform, on_load_complete);
    }

    /// <summary>Puts somebody who fights on the stage, whose model then comes.</summary>
    public InGameCharacterObject CreateInGameCharacter(
        string object_name,
        int model_id,
        int anim_id,
        int event_id,
        int sp_event_id,
        string sp_name,
        bool is_self,
        Transform? parent_transform,
        Action<InGameCharacterLoader>? on_load_complete,
        bool is_combi_sp)
    {
        // Without a parent the character goes below this manager, and is then destroyed along with
        // it.
        var body = new SceneObject(object_name, parent_transform != null ? parent_transform : Transform);
        var character = body.Add<InGameCharacterObject>();
        // True when there are no settings at all; otherwise the setting decides.
        bool loadsCache = !InGameSettings.isValid || InGameSettings.instance.safetySettings.isAdjustLoadCache;
        body.Add<InGameCharacterLoader>().Load(
            model_id, anim_id, event_id, sp_event_id, sp_name, is_self, -1, loadsCache, on_load_complete, is_combi_sp);
        return character;
    }

    public void AddObject(StageObject o)
    {
        // RemoveObject takes an object out once, so a second entry would stay behind after the
        // object has left.
        if (!stageObjectList.Contains(o))
            stageObjectList.Add(o);
        if (o is CharacterObject character && !characterObjectList.Contains(character))
            characterObjectList.Add(character);
    }

    public void RemoveObject(StageObject o)
    {
        stageObjectList.Remove(o);
        if (o is CharacterObject character)
            characterObjectList.Remove(character);
    }

    /// <summary>The first of that id, or null.</summary>
    public StageObject? GetStageObject(int id) => Find(stageObjectList, id);

    /// <inheritdoc cref="GetStageObject"/>
    public CharacterObject? GetCharacterObject(int id) => Find(characterObjectList, id);

    /// <summary>Something on the stage is still without its model.</summary>
    public bool IsLoading()
    {
        // An object that is disabled while its model loads is not in the list and does not count;
        // an empty stage is not loading.
        foreach (var o in stageObjectList)
        {
            if (o.isLoading)
                return true;
        }

        return false;
    }

    private RunGameCharacterObject CreateRunGameCharacter(
        string name,
        RungameGimmickContainer.Item? gimmick,
        int model,
        int motions,
        int events,
        bool isSelf,
        Transform? parent,
        Action<RunGameCharacterLoader>? onLoaded)
    {
        var body = new SceneObject(name, parent != null ? parent : Transform);
        var character = body.Add<RunGameCharacterObject>();
        // Set before Load begins, so that it is there whenever the loader or its callback looks at
        // the character.
        character.gimmickItem = gimmick;
        body.Add<RunGameCharacterLoader>().Load(model, motions, events, isSelf, -1, true, onLoaded);
        return character;
    }

    /// <summary>
    /// Searches in the order of registration, and nothing here keeps ids unique: with the ids 0, 3,
    /// 3 a search for 3 gives the second entry. An object has the id 0 until SetID is called, so a
    /// search for 0 may find one that was never numbered.
    /// </summary>
    private static T? Find<T>(Lenient.List<T> list, int id) where T : StageObject
    {
        foreach (var o in list)
        {
            if (o.id == id)
                return o;
        }

        return null;
    }
}
