using Engine;
using Quarn.Collections;

namespace Quarn;

/// <summary>What is looked after once a frame: buttons that are held, and the safe area.</summary>
public partial class UISystemManager
{
    private readonly List<LongDownableButton> longDownButtons = new();
    private Rect lastSafeArea;

    /// <summary>No frame counts for more than half of a long press, so that a hitch cannot complete one.</summary>
    public static bool isLongDownThreshold { get; set; }

    public void RegistLongDownButton(LongDownableButton button) => longDownButtons.Add(button);

    public void UnregistLongDownButton(LongDownableButton button)
    {
        while (longDownButtons.Remove(button))
        {
        }
    }

    /// <summary>Tells everything below the manager, inactive objects too.</summary>
    public void SendSafeAreaChanged()
    {
        using var loan = Temporary.Borrow<ISafeAreaHandler>(out var handlers);
        SceneObject.GetAllInChildren(handlers, true);
        foreach (var handler in handlers)
            handler.OnSafeAreaChanged();
    }

    public virtual Rect GetSafeArea() => UIUtility.safeArea;

    public virtual void OnSafeAreaChanged() => SendSafeAreaChanged();

    private void UpdateLongDownButtons(float dt)
    {
        for (int i = longDownButtons.Count - 1; i >= 0; i--)
        {
            if (i >= longDownButtons.Count)
                continue;
            var button = longDownButtons.datas[i];
            // The frame that brings a press had passed before it.
            if (button.pressFrame == Time.Frame)
                continue;
            button.longDownTimer -= isLongDownThreshold ? float.Min(dt, button.longDownTime / 2f) : dt;
            if (button.longDownTimer > 0f)
                continue;
            longDownButtons.RemoveAt(i);
            button.OnLongDown();
        }
    }

    private void UpdateSafeArea()
    {
        var area = GetSafeArea();
        if (area == lastSafeArea)
            return;
        lastSafeArea = area;
        OnSafeAreaChanged();
    }
}
