/*
 * Preselects the default drawing quality, lets the radio buttons change it and saves it when the
 * page closes. Both paths write the option first and then call Apply, which only copies the option
 * to the switcher.
 */
using System.Collections;
using Quarn;

namespace Paperlight;

/// <summary>A new player chooses how finely the stage is drawn.</summary>
public class GraphicSetting : Page
{
    public SwitcherGroup swt_RadioGroup = null!;

    private static GlobalSettings Settings => GlobalSettings.instance;

    public void Apply() => swt_RadioGroup.activeSwitcherIndex = Settings.option.ingameQuality;

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        Settings.option.ingameQuality = Settings.GetDefaultOptionInGameQuality();
        Apply();
        return base.OnInitialize(ev);
    }

    protected override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            case "Radio":
                Settings.option.ingameQuality = ev.id;
                Apply();
                return true;
            case "[CLOSE]":
                Settings.SaveOption();
                GameScreens.Current.SavePreferences();
                // Travels with the close event, which the break hands on to the base.
                ev.strings.Add(HomeTop.FirstTime);
                break;
        }

        return base.OnEvent(ev);
    }
}
