using System.Collections;
using Engine;

namespace Paperlight;

/// <summary>Brings up the manifests, what is always loaded, the settings, the tables and the resident managers.</summary>
public partial class AppInitializer : Component
{
    /// <summary>The preference that holds the version of the last start that came this far.</summary>
    public const string APP_VERSION_KEY = "AppVersion";

    public enum State
    {
        Uninitialized = 0,
        InitializedResources = 1,

        /// <summary>All is there.</summary>
        InitializedAssetBundle = 2,
    }

    public static AppInitializer? instance { get; private set; }

    public static State state { get; private set; }

    public static void ResetState() => state = State.Uninitialized;

    public IEnumerator Initialize()
    {
        if (state < State.InitializedResources)
            state = State.InitializedResources;
        if (state != State.InitializedAssetBundle)
            yield return InitializeAssetBundle();
    }

    protected override void OnCreated()
    {
        SceneObject.KeepAcrossScenes();
        instance = this;
        ResetState();
    }

    protected override void OnStarted() => StartRoutine(Initialize());

    protected override void OnDestroyed()
    {
        if (ReferenceEquals(instance, this))
            instance = null;
    }
}
