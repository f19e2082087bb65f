using System.Collections;
using Quarn;

namespace Paperlight;

/// <summary>
/// The ground and backdrop of the stage: loads it, and is the one place to change how it looks while something is shown on it. Without
/// a stage its operations do nothing.
/// </summary>
public partial class StageGroundManager : SceneSingleton<StageGroundManager>
{
    private AssetLoader loader = null!;

    /// <summary>The one that was loaded last; null without any, and where its load has failed.</summary>
    public string? stageName { get; private set; }

    /// <summary>Those of the present stage; null without one.</summary>
    public StageGroundSettings? sceneSettings { get; private set; }

    public void LoadStageScene(string stageName) => StartRoutine(DoLoadStageScene(stageName));

    /// <summary>
    /// A routine that loads a stage in place of the present scene. What the game holds across scenes stays. Call <see cref="Reset"/>
    /// before it.
    /// </summary>
    public virtual IEnumerator DoLoadStageScene(string stageName)
    {
        this.stageName = stageName;
        loader.LoadScene(new AssetPath(AssetPacking.one, AssetEncrypt.xor, "stage", stageName));
        while (loader.isLoading)
            yield return null;
    }

    /// <summary>Lets the present stage go. Its scene stays until another one is loaded.</summary>
    public void Reset()
    {
        if (sceneSettings != null)
            sceneSettings.EndScene();
        sceneSettings = null;
        stageName = null;
        loader.ReleaseAllAssetLoadObjects();
    }

    /// <summary>The settings of a new stage make themselves known.</summary>
    public void SetSceneSettings(StageGroundSettings? settings) => sceneSettings = settings;

    /// <summary>Plays what the stage has for this type of trigger.</summary>
    public void AnimationTrigger(int type)
    {
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        loader = SceneObject.Add<AssetLoader>();
    }
}
