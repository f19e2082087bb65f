using Quarn;

namespace Paperlight;

/// <summary>What the network layer reads: the pages of the account-link service and the rhythm of signs of life.</summary>
public partial class OutGameSettings : SceneSingleton<OutGameSettings>
{
    /// <summary>Seconds without any reply after which the client shows that it is still there.</summary>
    public float activeSendIntervalTime = 300f;

    public WebViewSetting kestraLinkRegister = new();
    public WebViewSetting kestraLinkRegisterTest = new();
    public WebViewSetting kestraLinkAdd = new();
    public WebViewSetting kestraLinkAddTest = new();
    public WebViewSetting kestraLinkDelete = new();
    public WebViewSetting kestraRefundForm = new();
}
