using System;
using System.Collections;
using System.Collections.Generic;
using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>
/// The ground and backdrop of the stage: loads it, and is the one place to change how it looks while something is shown on it. Without
/// a stage its operations do nothing.
/// </summary>
public partial class StageGroundManager : SceneSingleton<StageGroundManager>
{
    private const string EmptyScene = "Empty";
    private const int ShadowPanelLayer = 20;

    private static readonly PropertyName shaderPropertyIDShadowIntensity = "_ShadowIntensity";

    private readonly List<Renderer> _renderers = new();
    private readonly List<LensFlare> lensFlares = new();
    private readonly List<AnimationTrigger> animationTriggers = new();
    private Renderer? shadowCasterPanelRenderer;
    private BoxCollider? lensFlareControlCollider;
    private DofAutoFocus? dofAutoFocus;
    private Atmosphere? defaultFog;
    private bool stageVisible = true;

    /// <summary>The one that was loaded last; null without any, and where its load has failed.</summary>
    public string? stageName { get; private set; }

    /// <summary>Those of the present stage; null without one.</summary>
    public StageGroundSettings? sceneSettings { get; private set; }

    private AssetLoader loader => AssetLoader.For(this, ref field);

    public void LoadStageScene(string stageName) => StartRoutine(DoLoadStageScene(stageName));

    /// <summary>
    /// A routine that loads a stage in place of the present scene. What the game holds across scenes stays. Call <see cref="Reset"/>
    /// before it. A stage that cannot be had leaves an empty scene and no <see cref="stageName"/>.
    /// </summary>
    public virtual IEnumerator DoLoadStageScene(string stageName)
    {
        this.stageName = stageName;
        bool hasFailed = false;
        loader.LoadScene(new AssetPath(AssetPacking.one, AssetEncrypt.xor, "stage", stageName), on_error: () => hasFailed = true);
        while (loader.isLoading)
            yield return null;
        if (hasFailed)
        {
            Log.Error($"There is no stage \"{stageName}\".");
            Reset();
            yield return Scenes.LoadOverFrames(EmptyScene);
            yield break;
        }

        if (sceneSettings != null)
            TakeScenery(sceneSettings.SceneObject);
        AddShadowPanel();
        defaultFog = Scenes.Current.Atmosphere;
        PrepareFocus();
    }

    /// <summary>Lets the present stage go. Its scene stays until another one is loaded.</summary>
    public void Reset()
    {
        StopTweens();
        if (!stageVisible)
            SetVisible(true);
        EnableShadow(true);
        if (sceneSettings != null)
        {
            ResetSystemFog();
            ResetFogDensity();
            sceneSettings.EndScene();
        }

        sceneSettings = null;
        _renderers.Clear();
        lensFlares.Clear();
        animationTriggers.Clear();
        (stageVisible, isColorChange, stageName, defaultFog) = (true, false, null, null);
        Destroy(lensFlareControlCollider);
        lensFlareControlCollider = null;
        loader.ReleaseAllAssetLoadObjects();
    }

    /// <summary>The settings of a new stage make themselves known.</summary>
    public void SetSceneSettings(StageGroundSettings? settings)
    {
        sceneSettings = settings;
        _renderers.Clear();
        lensFlares.Clear();
        if (settings != null)
        {
            settings.SceneObject.GetAllInChildren(_renderers);
            settings.SceneObject.GetAllInChildren(lensFlares);
        }

        Destroy(lensFlareControlCollider);
        lensFlareControlCollider = null;
        if (!RenderManager.isValid || RenderManager.instance.mainCamera == null)
            return;
        var collider = RenderManager.instance.mainCamera.SceneObject.Add<BoxCollider>();
        (collider.IsTrigger, collider.Size, collider.Center) = (true, new Vector3(1f, 1f, 0.01f), new Vector3(0f, 0f, 0.02f));
        collider.Enabled = false;
        lensFlareControlCollider = collider;
    }

    /// <summary>Plays what the stage has for an <see cref="Paperlight.AnimationTrigger.TriggerType"/>.</summary>
    public void AnimationTrigger(int type)
    {
        foreach (var trigger in animationTriggers)
        {
            if (trigger != null)
                trigger.Play((AnimationTrigger.TriggerType)type);
        }
    }

    protected override void OnFrame()
    {
        tweenColor.Update();
        tweenAmbientColor.Update();
        tweenCharaLightColor.Update();
        tweenCharaLightIntensity.Update();
        tweenCharaLightRotate.Update();
        dofTween.Update();
    }

    /// <summary>The game looks at a stage through its own camera.</summary>
    private void TakeScenery(SceneObject stage)
    {
        animationTriggers.Clear();
        stage.GetAllInChildren(animationTriggers);
        using var loan = Temporary.Borrow<Camera>(out var cameras);
        stage.GetAllInChildren(cameras);
        foreach (var camera in cameras)
            camera.SceneObject.SetActive(false);
    }

    /// <summary>It belongs to the stage's scene and goes with it.</summary>
    private void AddShadowPanel()
    {
        if (!InGameLinkResources.isValid)
            return;
        var parts = InGameLinkResources.instance;
        var template = RunGameMainManager.isValid ? parts.rungameShadowCasterPanel : parts.shadowCasterPanel;
        if (template == null)
            return;
        var panel = Instantiate(template);
        panel.SetLayerDeep(ShadowPanelLayer);
        shadowCasterPanelRenderer = panel.GetInChildren<Renderer>();
        SetShadowPanelIntensity(1f);
    }

    private void PrepareFocus()
    {
        dofAutoFocus = RenderManager.isValid ? RenderManager.instance.autoFocus : null;
        if (dofAutoFocus != null)
            dofAutoFocus.focusTarget = null;
        if (InGameSettings.isValid)
            SetDofFocusOffset(InGameSettings.instance.inGameBattle.dofFocusOffsetVec,
                InGameSettings.instance.inGameBattle.dofFocusOffsetDistance);
    }
}
