/*
 * Opens the legal texts by event name: agreement, licence and law go through WebButtons.ReadLocal,
 * each with a setting and its offline page, while the privacy policy is shown as a website.
 */
using System.Collections;
using Quarn;

namespace Paperlight;

/// <summary>The rules of the house, and what else has to be said.</summary>
public class MenuAgreementPopup : Page
{
    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        WebButtons.Show(this, "ShowPrivacyPolicy", OutGameSettings.instance.privacyPolicy);
        return base.OnInitialize(ev);
    }

    protected override bool OnEvent(PageEvent ev)
    {
        var (settings, pages) = (OutGameSettings.instance, OfflineSettings.instance.web);
        switch (ev.name)
        {
            case "ShowAgreement":
                WebButtons.ReadLocal(this, settings.agreement, pages.agreement);
                break;
            case "ShowLicense":
                WebButtons.ReadLocal(this, settings.license, pages.license);
                break;
            case "ShowLaw":
                WebButtons.ReadLocal(this, settings.law, pages.law);
                break;
            case "ShowPrivacyPolicy":
                // The page is marked busy before the website is asked for, and _Unbusy is handed
                // along as the callback that ends this.
                Busy();
                Utility.ShowWebsite(settings.privacyPolicy, _Unbusy);
                break;
        }

        return base.OnEvent(ev);
    }
}
