using System.Collections;
using Quarn;

namespace Paperlight;

/// <summary>The ground and backdrop of the stage.</summary>
public partial class StageGroundManager : SceneSingleton<StageGroundManager>
{
    private AssetLoader loader = null!;

    /// <summary>The one that was loaded last; null without any.</summary>
    public string? stageName { get; private set; }

    /// <summary>A routine that loads a stage in place of the present scene. What the game holds across scenes stays.</summary>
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
        stageName = null;
        loader.ReleaseAllAssetLoadObjects();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        loader = SceneObject.Add<AssetLoader>();
    }
}
