using System;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>The camera that runs along.</summary>
public class RunGameCameraManager : StageCameraManager
{
    private const string Template = "xor/one/system/run_game_camera_manager";

    /// <summary>Null while there is none.</summary>
    public static new RunGameCameraManager? instance => StageCameraManager.instance as RunGameCameraManager;

    /// <summary>It was asked for and is not there yet.</summary>
    public static bool isLoading { get; set; }

    public RunGameCharacterObject.ModelSize[] modelSizeArray { get; } = new RunGameCharacterObject.ModelSize[3];

    /// <summary>Loads it for the run. Nothing happens while there is a camera, or one on its way.</summary>
    public static void Create()
    {
        if (isLoading || isValid)
            return;
        isLoading = true;
        var run = RunGameMainManager.instance;
        run.loader.LoadAndInstantiate<SceneObject>(new AssetPath(Template), run.Transform, on_error: static () => isLoading = false);
    }

    /// <summary>Those who show something without a stage see again.</summary>
    public static void Destroy()
    {
        isLoading = false;
        if (!isValid)
            return;
        if (RenderManager.isValid)
            RenderManager.instance.mainCamera.Enabled = true;
        Destroy(StageCameraManager.instance.SceneObject);
    }

    public void ClearModelSize() => Array.Clear(modelSizeArray);

    protected override void OnCreated()
    {
        isLoading = false;
        base.OnCreated();
    }
}
