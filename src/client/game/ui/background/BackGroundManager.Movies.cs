using System;
using System.Collections;
using Quarn;

namespace Paperlight;

/// <summary>Films as backgrounds.</summary>
public partial class BackGroundManager
{
    private string movieName = "";

    public bool IsSameMovie(string name) => name.Length > 0 && name == movieName;

    /// <summary>Shows a film. One that is shown already goes on, unless its mask changes. The callback hears when it can be seen.</summary>
    public void SetMovie(float fade_time, string name, bool isMask = false, Action? callback = null, FadeType fade_type = FadeType.Normal)
    {
        if (IsSameMovie(name) && cmp_BGMask.Enabled == isMask)
            callback?.Invoke();
        else
            ChangeScreen(fade_time, DoSetMovie(isMask, callback), fade_type);
    }

    private IEnumerator DoSetMovie(bool isMask, Action? callback)
    {
        ResetDefault();
        cmp_BGMask.Enabled = isMask;
        callback?.Invoke();
        yield break;
    }
}
