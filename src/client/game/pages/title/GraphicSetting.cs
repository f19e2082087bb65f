using System.Collections;
using Quarn;

namespace Paperlight;

/// <summary>How finely battles are drawn, asked before the first one.</summary>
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
            case "[CLOSE]" or "BLOCKER":
                Settings.SaveOption();
                GameScreens.Current.SavePreferences();
                break;
        }

        return base.OnEvent(ev);
    }
}
