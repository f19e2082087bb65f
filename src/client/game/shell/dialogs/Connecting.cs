using Engine;
using Qel;

namespace Paperlight;

/// <summary>A mark that shows while the server takes long. It does not flicker: it comes late and stays for a moment.</summary>
public class Connecting : Component
{
    /// <summary>Seconds until it comes. Below 0 it always shows.</summary>
    public float thresholdBusyTime = 0.5f;

    /// <summary>Seconds that it stays after the last answer.</summary>
    public float minimumVisibleTime = 0.5f;

    public SceneObject? go_Base;

    private float busyCounter;
    private float visibleCounter;
    private bool isVisible;

    internal void Advance(bool isBusy, float dt)
    {
        busyCounter = isBusy ? busyCounter + dt : 0f;
        if (busyCounter > thresholdBusyTime || (isBusy && isVisible))
        {
            isVisible = true;
            visibleCounter = minimumVisibleTime;
        }

        TemplateParts.Show(go_Base, isVisible);
        if (!isVisible)
            return;
        visibleCounter -= dt;
        isVisible = visibleCounter > 0f;
    }

    protected override void OnCreated() => TemplateParts.Show(go_Base, false);

    protected override void OnFrame() => Advance(IsWaiting, Time.Delta);

    /// <summary>The first login is waited for as well, before there is anyone to carry other requests.</summary>
    private static bool IsWaiting => Network.isoc?.isBusy ?? (HttpClient.isValid && HttpClient.instance.isBusy);
}
