/*
 * Shows the refund period, the amounts and a list of warnings, and opens the refund form or its
 * information. It asks the server for nothing itself: the amounts are those that OfflineManager
 * already holds.
 */
using System.Collections;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>The details of the refund.</summary>
public class RefundPayPoint : Page
{
    private const int FirstWarning = 2;

    public Text? txt_Schedual;
    public Text? txt_Num;
    public Text? txt_Yen;
    public Text[] txt_Warnings = [];
    public ButtonEx? btn_RefundButton;

    protected override IEnumerator? OnPretreat(PageEvent ev)
    {
        // Without a login both times fall back to 0, the start of Unix time.
        var login = Qel.Network.ilogin?.loginData;
        TemplateParts.Write(txt_Schedual, Utility.Text(
            "refund_paypoint", 1, RefundTexts.Time(login?.refund_accept_notice_start_time ?? 0, 2),
            RefundTexts.Time(login?.refund_accept_notice_end_time ?? 0, 2)));
        // Text 1 is the schedule, so the warnings start at 2: three fields take texts 2, 3 and 4.
        for (int i = 0; i < txt_Warnings.Length; i++)
            TemplateParts.Write(txt_Warnings[i], Utility.Text("refund_paypoint", i + FirstWarning));
        // While no refund information has been received, this writes the unknown text and disables
        // the button.
        RefundTexts.Show(txt_Num, txt_Yen, btn_RefundButton);
        WebButtons.Show(this, "RefundInfo", OutGameSettings.instance.refundInfo);
        return base.OnPretreat(ev);
    }

    protected override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            case "RefundInfo":
                Busy();
                Utility.ShowRefundInfo(_Unbusy);
                break;
            case "Refund":
                Busy();
                Auth.RefundForm(_Unbusy);
                break;
            default:
                return base.OnEvent(ev);
        }

        return true;
    }
}
