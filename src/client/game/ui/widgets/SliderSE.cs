using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Gives the slider beside it a sound.</summary>
public class SliderSE : Component
{
    private const string Slide = "se_0101300000020";

    public SEType seType = SEType.Normal;
    public string soundName = "";

    public enum SEType
    {
        /// <summary>The sound that is named beside it.</summary>
        None = 0,

        Normal = 1,
    }

    /// <summary>To be told of every change of a slider.</summary>
    public static void OnValueChangedSent(SliderEx slider)
    {
        if (slider.Get<SliderSE>() is { } sound)
            sound.OnValueChanged();
    }

    public void OnValueChanged()
    {
        string name = seType == SEType.Normal ? Slide : soundName;
        if (name.Length > 0 && SoundManagerEx.isValid)
            SoundManagerEx.instance.PlaySE(name);
    }
}
