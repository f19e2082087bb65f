using Engine;
using Quarn;

namespace Paperlight;

/// <summary>The clips that move the camera.</summary>
public partial class StageCameraManager
{
    /// <summary>By name; null where one is on its way or does not exist.</summary>
    private readonly Lenient.Dictionary<string, AnimationClip?> animationDic = new();

    private AnimationOverrides animatorOverrideController = null!;

    /// <summary>The clip that has the place of <see cref="animatorController"/>.</summary>
    public AnimationClip? playingAnimationClip { get; private set; }

    public bool IsLoading() => loader.isLoading;

    /// <summary>Takes the place of one of the same name.</summary>
    public void AddAnimation(string animation_name, AnimationClip animation_clip) => animationDic[animation_name] = animation_clip;

    /// <summary>Loads a clip, unless it is there or on its way.</summary>
    public void LoadAnimation(string folder, string animation)
    {
        if (!animationDic.Add(animation, null))
            return;
        var path = new AssetPath(folder, animation, "");
        var bundle = default(AsciiString);
        path.ToAssetBundleName(ref bundle);
        if (AssetLoadManager.instance.CheckBundleExist(bundle))
            loader.Load<AnimationClip>(path, 0, () => animationDic[animation] = AssetLoadManager.current!.GetAsset<AnimationClip>());
    }

    /// <summary>Loads the clips of a preset and of all that follow it.</summary>
    public void LoadAnimation(string presetName)
    {
        var visited = new Lenient.List<string>();
        while (presetName.Length > 0 && !visited.Contains(presetName) && GetPreset(presetName) is { } preset)
        {
            visited.Add(presetName);
            if (preset.animation.Length > 0)
                LoadAnimation(preset.animationBundle, preset.animation);
            presetName = preset.next;
        }
    }

    private AnimationClip? FindClip(string name) => animationDic.TryGetValue(name, out var clip) && clip != null ? clip : null;

    /// <summary>Puts a clip into the rig and begins it there. False when there is none of that name.</summary>
    private bool PlayClip(string name, float seconds)
    {
        if (FindClip(name) is not { } clip || animatorController.Clips is not [var place, ..])
            return false;
        animatorOverrideController[place.Name] = clip;
        playingAnimationClip = clip;
        cameraAnimator.Advance(0f);
        cameraAnimator.PlayFrom(cameraAnimator.GetState().NameHash, seconds);
        cameraAnimator.Advance(0f);
        return true;
    }
}
