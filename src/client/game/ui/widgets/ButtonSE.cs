using Engine;
using Quarn;

namespace Paperlight;

public enum ButtonSEType
{
    /// <summary>The sound that is named beside it.</summary>
    None = 0,

    Normal = 1,
    Cancel = 2,
}

/// <summary>Gives the button or toggle beside it a sound.</summary>
public class ButtonSE : Component
{
    public ButtonSEType type = ButtonSEType.Normal;
    public string soundname = "";

    /// <summary>To be told of every click on a button.</summary>
    public static void OnClickEventSent(ButtonEx btn)
    {
        if (btn.Get<ButtonSE>() is { } sound)
            sound.OnClick();
    }

    /// <summary>To be asked about every click on a toggle. It refuses none.</summary>
    public static bool OnPointerClick(ToggleEx tgl, PointerEvent pointer)
    {
        if (tgl.IsInteractable && tgl.Get<ButtonSE>() is { } sound)
            sound.OnClick();
        return true;
    }

    public void OnClick()
    {
        string name = type switch
        {
            ButtonSEType.Normal => SoundSettings.instance.SE.buttonTap,
            ButtonSEType.Cancel => SoundSettings.instance.SE.buttonCancel,
            _ => soundname,
        };
        if (name.Length > 0 && SoundManagerEx.isValid)
            SoundManagerEx.instance.PlaySE(name);
    }
}
