using Quarn;

namespace Paperlight;

/// <summary>Who made the game, and the film with which it opens.</summary>
public class MenuWebsitePopup : Page
{
    public const int OPMOVIE_SCRIPT_ID = 900000001;

    protected override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            case "ShowCredit":
                WebButtons.ReadLocal(this, OutGameSettings.instance.credit, OfflineSettings.instance.web.credit);
                break;
            case "OPMovie":
                PlayFilm(ev.id);
                break;
        }

        return base.OnEvent(ev);
    }

    /// <summary>The film has the screen for itself. The page below brings this one back.</summary>
    private void PlayFilm(int scene)
    {
        PostEvent("[CLOSE]");
        SkitTop.Play(
            OPMOVIE_SCRIPT_ID, null, static _ => PageManager.instance.mainContext?.PostEvent("ToWebsitePopup"), false, true,
            scene > 0 ? scene : -1);
    }
}
