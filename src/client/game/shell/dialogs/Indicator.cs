using System;

namespace Paperlight;

/// <summary>Covers everything while something takes its time.</summary>
public class Indicator : Page
{
    /// <summary>Called once, when the next indicator is seen.</summary>
    public static Action? OnOpen { get; set; }

    protected override void OnPageStart()
    {
        var opened = OnOpen;
        OnOpen = null;
        opened?.Invoke();
        base.OnPageStart();
    }
}
