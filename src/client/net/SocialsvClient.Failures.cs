using Paperlight;

namespace Qel;

/// <summary>What the player sees when a request fails. A sign of life that fails disturbs nobody who reads a web page.</summary>
public partial class SocialsvClient
{
    internal enum SystemMessage
    {
        Error = 1,
        Timeout = 2,
        Disconnection = 3,
        Outdated = 6,
    }

    private static GameScreens Screens => GameScreens.Current;

    public void ErrorReceive(long err_code, string err_text)
    {
        if (IsSilentSignOfLife())
            return;
        var message = (SvErr)(int)err_code is SvErr.ConnectAppVerErr or SvErr.ConnectPatchVerErr or SvErr.NoSessionErr
            ? SystemMessage.Outdated
            : SystemMessage.Error;
        Screens.NetworkMessage(
            "SystemTopScrollMessage", Screens.NetworkText((int)message, ErrorWords.Of(err_code, err_text)), Screens.ForceReset);
    }

    public void OnNetworkTimeout(HttpClient.RetryFunc retry) => AskToRetry(SystemMessage.Timeout, retry);

    public void OnNetworkDisconnection(HttpClient.RetryFunc retry) => AskToRetry(SystemMessage.Disconnection, retry);

    private static void AskToRetry(SystemMessage message, HttpClient.RetryFunc retry)
    {
        if (IsSilentSignOfLife())
        {
            HttpClient.instance.ClearSend();
            return;
        }
        Screens.NetworkQuestion(Screens.NetworkText((int)message), yes =>
        {
            if (yes)
                retry();
            else
                Screens.ForceReset();
        });
    }

    /// <summary>Otherwise a web page that is open is closed, so that the message can be seen.</summary>
    private static bool IsSilentSignOfLife()
    {
        var isOpen = Screens.IsOpenWebView;
        if (GameManager.isValid && GameManager.instance.isSendActive)
        {
            GameManager.instance.isSendActive = false;
            if (isOpen)
                return true;
        }
        if (isOpen)
            Screens.CloseWebView();
        return false;
    }
}
