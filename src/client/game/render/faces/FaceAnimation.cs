using System.Collections.Generic;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>
/// Shows mouth and eyes of a model as its motions say. Each is a cell of a sheet; a text for each motion tells which cell is seen from
/// which frame on, and how a mouth is stretched. Where a motion has no text, the last face stays.
/// </summary>
[ExecutionOrder(UpdateOrder.Face)]
public partial class FaceAnimation : Component
{
    /// <summary>The frames that texts count, whatever the game draws.</summary>
    private const float FramesPerSecond = 30f;

    /// <summary>The player's own character; others may make other faces in the same motion.</summary>
    [NotAuthored]
    public bool isSelf = true;

    /// <summary>What <see cref="Test"/> shows.</summary>
    public int testMouth;

    public int testRightEye;
    public int testLeftEye;

    private readonly MouthAnimationInfo mouthInfo = new("face", "mouth");
    private readonly EyeAnimationInfo rightEyeInfo = new("face", "r_eye");
    private readonly EyeAnimationInfo leftEyeInfo = new("face", "l_eye");
    private readonly Lenient.Dictionary<string, MotionSettings> motionSettingsDict = new();
    private readonly System.Collections.Generic.List<PlayingClip> tempClipInfo = new();
    private Animator? targetAnimator;

    public enum PartsType
    {
        None = -1,
        Mouth = 0,
        LeftEye = 1,
        RightEye = 2,
        Max = 3,
    }

    /// <summary>What a table of a text changes.</summary>
    public enum AnimParamType
    {
        None = -1,
        Index = 0,
        URate = 1,
        VRate = 2,
        UOffset = 3,
        VOffset = 4,
        Max = 5,
    }

    /// <summary>Says which face belongs to which frame of a motion.</summary>
    /// <param name="motion_name">The name of its clip.</param>
    /// <param name="text">Replaces what was there. An empty one changes nothing.</param>
    public void AddFaceFrameInfo(string motion_name, string? text)
    {
        if (!string.IsNullOrEmpty(text))
            motionSettingsDict[motion_name] = MotionSettings.Read(text);
    }

    /// <summary>Finds the model's face. It runs by itself as the component is made; call it when the model comes later.</summary>
    public void Initialize()
    {
        using var loan = Temporary.Borrow<Renderer>(out var renderers);
        SceneObject.GetAllInChildren(renderers);
        mouthInfo.Initialize(renderers);
        rightEyeInfo.Initialize(renderers);
        leftEyeInfo.Initialize(renderers);
        targetAnimator = Get<Animator>();
        Reset();
    }

    /// <summary>The face at rest, until a motion says otherwise.</summary>
    public void Reset()
    {
        for (var part = PartsType.Mouth; part < PartsType.Max; part++)
        {
            var info = GetFaceInfo(part)!;
            info.SetFaceTypeIndex(0);
            info.SetInfo(AnimationInfo.DefaultIndex);
        }
    }

    /// <summary>Cells are counted from 1.</summary>
    public void SetMouth(int index) => mouthInfo.SetInfo(index);

    public void SetRightEye(int index) => rightEyeInfo.SetInfo(index);

    public void SetLeftEye(int index) => leftEyeInfo.SetInfo(index);

    public void SetEye(int index)
    {
        SetRightEye(index);
        SetLeftEye(index);
    }

    public void Test()
    {
        SetMouth(testMouth);
        SetRightEye(testRightEye);
        SetLeftEye(testLeftEye);
    }

    public AnimationInfo? GetFaceInfo(PartsType part) => part switch
    {
        PartsType.Mouth => mouthInfo,
        PartsType.LeftEye => leftEyeInfo,
        PartsType.RightEye => rightEyeInfo,
        _ => null,
    };

    protected override void OnCreated() => Initialize();

    protected override void OnLateFrame()
    {
        if (targetAnimator == null || targetAnimator.Controller == null)
            return;
        bool isChanging = targetAnimator.IsInTransition();
        if (isChanging)
            targetAnimator.GetNextClips(tempClipInfo);
        else
            targetAnimator.GetClips(tempClipInfo);

        // Of several clips that are blended, the last one with a text decides.
        float time = (isChanging ? targetAnimator.GetNextState() : targetAnimator.GetState()).Time;
        foreach (var playing in tempClipInfo)
        {
            if (playing.Clip != null && motionSettingsDict.TryGetValue(playing.Clip.Name, out var settings))
                Show(settings, FrameAt(playing.Clip, time));
        }

        tempClipInfo.Clear();
    }

    /// <param name="time">How often the clip has been played.</param>
    private static int FrameAt(AnimationClip clip, float time)
    {
        if (time > 1f)
            time = clip.Loops ? time - float.Floor(time) : 1f;
        return (int)float.Floor(time * clip.Length * FramesPerSecond);
    }

    private void Show(MotionSettings settings, int frame)
    {
        var mode = isSelf ? UseMode.Default : UseMode.Enemy;
        for (var part = PartsType.Mouth; part < PartsType.Max; part++)
        {
            var parts = settings.GetParts(part, mode)!;
            var info = GetFaceInfo(part)!;
            info.SetFaceTypeIndex(settings.faceTypeIndex);
            info.SetInfo(
                Parts.At(parts.indexDict, frame, AnimationInfo.DefaultIndex),
                Parts.At(parts.uRateDict, frame, AnimationInfo.DefaultUVRate.X),
                Parts.At(parts.vRateDict, frame, AnimationInfo.DefaultUVRate.Y),
                Parts.At(parts.uOffsetDict, frame, AnimationInfo.DefaultUVOffset.X),
                Parts.At(parts.vOffsetDict, frame, AnimationInfo.DefaultUVOffset.Y));
        }
    }
}
