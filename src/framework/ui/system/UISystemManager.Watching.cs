using Engine;

namespace Quarn;

/// <summary>What is looked after once a frame: buttons that are held, and the safe area.</summary>
public partial class UISystemManager
{
    private readonly LongDownButtons longDownButtons = new();
    private Rect lastSafeArea;

    /// <summary>No frame counts for more than half of a long press, so that a hitch cannot complete one.</summary>
    public static bool isLongDownThreshold { get; set; }

    public void RegistLongDownButton(LongDownableButton button) => longDownButtons.Add(button);

    public void UnregistLongDownButton(LongDownableButton button) => longDownButtons.Remove(button);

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

    private void UpdateSafeArea()
    {
        var area = GetSafeArea();
        if (area == lastSafeArea)
            return;
        lastSafeArea = area;
        OnSafeAreaChanged();
    }
}
