using Paperlight;

namespace Qel;

/// <summary>
/// What happens to a request around the login that nobody answers: the player says whether it is sent again. Its sender learns of
/// the failure only when that is declined, and need not say anything more.
/// </summary>
internal static class LoginRetry
{
    public static bool IsUnanswered(long status) => status is HttpClient.Timeout or HttpClient.Disconnected;

    public static HttpClient.RecvFunc Ask(HttpClient.RecvFunc received) => (status, text) =>
    {
        if (!IsUnanswered(status))
        {
            received(status, text);
            return;
        }

        var screens = GameScreens.Current;
        var message = status == HttpClient.Timeout ? SocialsvClient.SystemMessage.Timeout : SocialsvClient.SystemMessage.Disconnection;
        screens.NetworkQuestion(screens.NetworkText((int)message), yes =>
        {
            if (yes && HttpClient.instance.Retry() == 0)
                return;
            HttpClient.instance.ClearSend();
            received(status, text);
        });
    };
}
