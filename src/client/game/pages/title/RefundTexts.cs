using Engine;
using Quarn;

namespace Paperlight;

/// <summary>What both pages about a refund say: the points that were paid for and never spent, and their worth.</summary>
internal static class RefundTexts
{
    /// <summary>The button can be used when there is something to be refunded.</summary>
    public static void Show(Text? number, Text? yen, ButtonEx? button)
    {
        var info = OfflineManager.instance.recvRefundFormInfo;
        string unknown = info is null ? Utility.Text("refund_notice", 10) : "";
        TemplateParts.Write(number, info is null ? unknown : $"{info.paypoint_num:N0}");
        TemplateParts.Write(yen, info is null ? unknown : $"{info.paypoint_yen:N0}");
        PyxUIUtility.Enable(button, info is { paypoint_yen: > 0 });
    }

    /// <summary>A time of the server's, in one of the formats of the text table.</summary>
    public static string Time(long unix_time, int format) =>
        UnixTime.FromUnixTime(unix_time)
            .ToString(Utility.Text("schedule_format", format), System.Globalization.CultureInfo.InvariantCulture);

    /// <summary>Asks the server what could be refunded, if it is the time for it. The page is busy meanwhile.</summary>
    public static void Fetch(PageBase page, System.Action done)
    {
        if (Qel.Network.ilogin?.loginData is not { is_in_refund_accept_schedule: not 0 })
            return;
        page.Busy();
        OfflineManager.instance.SendGetRefundFormInfo(
            _ =>
            {
                page.Unbusy();
                done();
            },
            (_, text) =>
            {
                page.Unbusy();
                PageManager.instance.OpenSystemMessage(text);
            });
    }
}
