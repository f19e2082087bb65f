using Engine;
using Quarn;
using Quarn.Collections;

namespace Paperlight;

/// <summary>Knows all that stands on the stage. Whoever opens a stage creates it.</summary>
public partial class StageObjectManager : SceneSingleton<StageObjectManager>
{
    public List<StageObject> stageObjectList { get; } = new();

    public List<CharacterObject> characterObjectList { get; } = new();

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

    public void AddObject(StageObject o)
    {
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
        foreach (var o in stageObjectList)
        {
            if (o.isLoading)
                return true;
        }

        return false;
    }

    private static T? Find<T>(List<T> list, int id) where T : StageObject
    {
        foreach (var o in list)
        {
            if (o.id == id)
                return o;
        }

        return null;
    }
}
