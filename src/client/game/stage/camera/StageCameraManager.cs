using Engine;
using Quarn;

namespace Paperlight;

/// <summary>
/// Directs the camera of the stage. It looks at a point from some side, and follows whoever stands there. Presets name such views; a
/// clip can move the camera too. The game's managers derive from it and come from templates with their presets.
/// </summary>
public partial class StageCameraManager : SceneSingleton<StageCameraManager>
{
    protected const string DefaultPreset = "default";

    private const float CharaCameraDepth = 45f;

    /// <summary>Where models of characters are.</summary>
    private const int CharaLayer = 20;

    /// <summary>Carries <see cref="animatorTransform"/> to the target.</summary>
    [Authored]
    public Transform t_AnimationBase { get; set; } = null!;

    [Authored]
    public Animator cameraAnimator { get; set; } = null!;

    /// <summary>What clips move. It looks back along its z axis, and its z scale is the field of view.</summary>
    [Authored]
    public Transform animatorTransform { get; set; } = null!;

    /// <summary>Its first clip is the place of all others.</summary>
    [Authored]
    public AnimationController animatorController { get; set; } = null!;

    /// <summary>The view at this moment.</summary>
    public CameraSettings settings = new();

    /// <summary>Clips that are there from the start.</summary>
    public AnimationClip[] animationClips = [];

    public CameraSettings[] presetSettings = [];

    /// <summary>The cameras of the user interface see the stage as the main camera does.</summary>
    public bool traceUICameraEnable { get; private set; }

    public Camera mainCamera { get; private set; } = null!;

    public Camera? uiCamera { get; private set; }

    public Camera? uiEffectCamera { get; private set; }

    /// <summary>Draws the characters once more, over effects.</summary>
    public Camera charaCamera { get; private set; } = null!;

    private AssetLoader loader => AssetLoader.For(this, ref field);

    /// <summary>The preset of that name, or null.</summary>
    public virtual CameraSettings? GetPreset(string name)
    {
        foreach (var preset in presetSettings)
        {
            if (preset.name == name)
                return preset;
        }

        return null;
    }

    /// <summary>This is the usual view.</summary>
    public bool isDefault => GetNowPresetName() == GetPresetNameModelSize(DefaultPreset);

    public string? GetNowPresetName() => settings?.name;

    /// <summary>The preset that suits the characters on the stage.</summary>
    public virtual string GetPresetNameModelSize(string name) => name;

    /// <summary>Goes to the usual view, unless it is there.</summary>
    public void PlayDefault()
    {
        if (!isDefault)
            Play(GetPresetNameModelSize(DefaultPreset));
    }

    public void SetTraceUICamera(bool enable) => traceUICameraEnable = enable;

    public void EnableCharaCamera(bool enable) => charaCamera.Enabled = enable;

    protected override void OnCreated()
    {
        base.OnCreated();
        FindCameras();
        animatorOverrideController = new AnimationOverrides(animatorController);
        cameraAnimator.Controller = animatorOverrideController;
        cameraAnimator.UpdateMode = AnimatorUpdate.Physics;
        cameraAnimator.Speed = 0f;
        foreach (var clip in animationClips)
        {
            if (clip != null)
                AddAnimation(clip.Name, clip);
        }
    }

    private void FindCameras()
    {
        mainCamera = RenderManager.instance.mainCamera;
        uiCamera = UISystemManager.instance.uiCamera;
        uiEffectCamera = UISystemManager.instance.effectScreenCamera;
        charaCamera = UIUtility.CreateCameraObject("CharaCamera", _transform, CharaCameraDepth, CameraClear.Depth);
        charaCamera.LayerMask = 1 << CharaLayer;
        charaCamera.Orthographic = false;
        charaCamera.Enabled = false;
    }
}
