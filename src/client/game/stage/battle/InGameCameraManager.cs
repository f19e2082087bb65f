using System;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>The camera of battles. Where large characters stand it takes a preset that keeps further away, if there is one.</summary>
public class InGameCameraManager : StageCameraManager
{
    private const string Template = "xor/one/system/in_game_camera_manager";

    /// <summary>How the names of presets end, from the largest characters on.</summary>
    private static readonly (CameraSize Size, string Suffix)[] variants =
    [
        (CameraSize.CombiLL, "_ll"), (CameraSize.LL, "_ll"), (CameraSize.CombiL, "_l"), (CameraSize.L, "_l"), (CameraSize.CombiDefault, ""),
    ];

    /// <summary>Brings it at this moment; null or gone while nobody does.</summary>
    private static AssetLoader? creator;

    /// <summary>Null while there is none.</summary>
    public static new InGameCameraManager? instance => StageCameraManager.instance as InGameCameraManager;

    /// <summary>It was asked for and is not there yet.</summary>
    public static bool isLoading => creator != null;

    /// <summary>Further round it would go through the wings of the stage.</summary>
    protected override float widestSwing => 90f;

    /// <summary>Who stands where: the player's side first, then the other, with five places each.</summary>
    public CameraSize[,] modelSizeArray { get; } = new CameraSize[2, 5];

    /// <summary>Nothing happens while there is a camera, or one on its way.</summary>
    public static void Create(AssetLoader loader, Transform? parent)
    {
        if (isLoading || isValid)
            return;
        creator = loader;
        loader.LoadAndInstantiate<SceneObject>(
            new AssetPath(Template), parent, on_error: static () => creator = null, on_instantiated: static () =>
            {
                // Nobody waits for it any more.
                if (!isLoading)
                    Destroy(AssetLoadManager.current!.instantiatedObject);
                creator = null;
            });
    }

    public static void Destroy()
    {
        creator = null;
        if (isValid)
            Destroy(StageCameraManager.instance.SceneObject);
    }

    public void ClearModelSize() => Array.Clear(modelSizeArray);

    public override string GetPresetNameModelSize(string name)
    {
        int first = Array.FindIndex(variants, variant => variant.Size == GetSize(name));
        for (int i = first; i >= 0 && i < variants.Length; i++)
        {
            string variant = name + variants[i].Suffix;
            if (base.GetPreset(variant) is not null)
                return variant;
        }

        return name;
    }

    public override CameraSettings? GetPreset(string name) => base.GetPreset(GetPresetNameModelSize(name));

    /// <summary>The largest of those whom a preset has to show.</summary>
    private CameraSize GetSize(string name) => name switch
    {
        "preset_player_member" => GetLargest(0, 0),
        "preset_enemy_member" => GetLargest(1, 1),
        "intro" or "end" or DefaultPreset => GetLargest(0, 1),
        _ => GetSizeOfPlace(name, "preset_player_", 0) ?? GetSizeOfPlace(name, "preset_enemy_", 1) ?? CameraSize.Default,
    };

    private CameraSize? GetSizeOfPlace(string name, string prefix, int side) =>
        name.Length == prefix.Length + 1 && name.StartsWith(prefix, StringComparison.Ordinal) && name[^1] is >= '0' and <= '4'
            ? modelSizeArray[side, name[^1] - '0']
            : null;

    private CameraSize GetLargest(int firstSide, int lastSide)
    {
        var largest = CameraSize.Default;
        for (int side = firstSide; side <= lastSide; side++)
        {
            for (int place = 0; place < modelSizeArray.GetLength(1); place++)
                largest = (CameraSize)int.Max((int)largest, (int)modelSizeArray[side, place]);
        }

        return largest;
    }
}
