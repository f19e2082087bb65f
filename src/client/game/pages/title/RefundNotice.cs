/*
 * Shows the refund period and amounts between login and the transfer of the player's data.
 * TitleTop asks IsShow first and opens the page only when it is due. The texts are written on
 * initializing and again when the fetched refund information arrives. Closing goes back to the
 * title with the event that resumes the transfer.
 */
using System.Collections;
using System.Globalization;
using Engine;
using proto;
using Quarn;

namespace Paperlight;

/// <summary>Tells once a day, for as long as it is possible, that paid points can be refunded. The road to the game waits for it.</summary>
public class RefundNotice : CommonDialog
{
    /// <summary>When the player did not want to see it again that day.</summary>
    private const string REFUNDNOTICE_TODAY_KEY = "RefundNotice_Today";

    public Text? txt_Notes;
    public Text? txt_Num;
    public Text? txt_Yen;
    public ButtonEx? btn_RefundButton;
    public Toggle? tgl_CheckBox;

    private LoginReceiveData? loginData;

    /// <summary>Whether it is due.</summary>
    public static bool IsShow()
    {
        // Nothing stored means that the box was never ticked, so the notice is due.
        string stored = Preferences.GetText(REFUNDNOTICE_TODAY_KEY);
        if (stored.Length == 0)
            return true;
        // A text that is no number leaves 0, the first day of Unix time, which is not today, so
        // the notice is due again.
        _ = long.TryParse(stored, CultureInfo.InvariantCulture, out long seen);
        return !SvTime.IsSameDate(SvTime.Now, UnixTime.FromUnixTime(seen));
    }

    protected override IEnumerator? OnPretreat(PageEvent ev)
    {
        loginData = Qel.Network.ilogin?.loginData;
        // The answer may come after the page is shown, so ShowTexts is also the callback. Outside
        // the refund period Fetch returns without calling it.
        RefundTexts.Fetch(this, ShowTexts);
        return base.OnPretreat(ev);
    }

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        WebButtons.Show(this, "Info", OutGameSettings.instance.contact);
        ev.objects.Clear();
        var steps = base.OnInitialize(ev);
        ShowTexts();
        return steps;
    }

    protected override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            case "Refund":
                Busy();
                Auth.RefundForm(_Unbusy);
                return true;
            case "Info":
                Busy();
                Utility.ShowWebsiteAddQuery(OutGameSettings.instance.contact, _Unbusy);
                return true;
            case "BLOCKER" or "[CLOSE]":
                Close();
                return true;
            default:
                return base.OnEvent(ev);
        }
    }

    private void ShowTexts()
    {
        // Without a login an empty record stands in, so the times are formatted from its default
        // values instead of failing on null.
        var login = loginData ?? new LoginReceiveData();
        long end = login.refund_accept_notice_end_time;
        TemplateParts.Write(txt_Message, Utility.Text(
            "refund_notice", 1, RefundTexts.Time(login.offline_app_time, 1), RefundTexts.Time(login.refund_accept_notice_start_time, 2),
            RefundTexts.Time(end, 2)));
        TemplateParts.Write(txt_Notes, Utility.Text("refund_notice", 2, RefundTexts.Time(end, 3)));
        RefundTexts.Show(txt_Num, txt_Yen, btn_RefundButton);
    }

    private void Close()
    {
        // Only a ticked box stores the time. Otherwise IsShow keeps its earlier answer and the
        // notice can appear again on the same day.
        if (tgl_CheckBox is { IsOn: true })
            Preferences.Set(REFUNDNOTICE_TODAY_KEY, UnixTime.Now.ToString(CultureInfo.InvariantCulture));
        PageManager.instance.mainContext?.BackToAndSendEvent("TitleTop", "TransferOffline", 0);
    }
}
