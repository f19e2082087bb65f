using System;

namespace Quarn;

/// <summary>Takes every touch while the system is busy.</summary>
public partial class UISystemManager
{
    protected CanvasItem systemBlocker;

    private int systemBlockerFlags;
    private int quarnSystemBlockerFlags;
    private int systemBlockerCounter;

    /// <summary>The framework's own reasons, by bit.</summary>
    public enum QuarnBlokcerFlag
    {
        PageSystem = 0,
    }

    /// <summary>One more reason to take all touches.</summary>
    public static Func<bool>? isEnableSystemBlockerInquiry { get; set; }

    public bool isSystemBlocking => systemBlocker.sceneObject != null && systemBlocker.sceneObject.ActiveInScene;

    /// <summary>To be called when one of the reasons has changed.</summary>
    public static void UpdateSystemBlocker()
    {
        if (isValid && instance.systemBlocker.isValid)
            instance.systemBlocker.sceneObject.SetActive(instance.IsEnableSystemBlocker());
    }

    /// <summary>Whether there is a reason. Any count but 0 is one.</summary>
    public virtual bool IsEnableSystemBlocker() =>
        systemBlockerFlags != 0
        || quarnSystemBlockerFlags != 0
        || systemBlockerCounter != 0
        || UITweenManager.isPlayingRequest
        || isEnableSystemBlockerInquiry?.Invoke() == true;

    /// <summary>Sets one of the game's 32 reasons.</summary>
    public void SetSystemBlockerFlag(int flag_id, bool enable) => SetFlag(ref systemBlockerFlags, flag_id, enable);

    public void SetQuarnSystemBlockerFlag(QuarnBlokcerFlag flag_id, bool enable) => SetFlag(ref quarnSystemBlockerFlags, (int)flag_id, enable);

    public int GetSystemBlockerFlags() => systemBlockerFlags;

    public void IncSystemBlockerCount() => Count(1);

    public void DecSystemBlockerCount() => Count(-1);

    public int GetSystemBlockerCounter() => systemBlockerCounter;

    private static void SetFlag(ref int flags, int id, bool enable)
    {
        if (Utility.SetBit(ref flags, id, enable))
            UpdateSystemBlocker();
    }

    private void Count(int change)
    {
        systemBlockerCounter += change;
        UpdateSystemBlocker();
    }
}
