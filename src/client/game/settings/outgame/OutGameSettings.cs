using Quarn;

namespace Paperlight;

/// <summary>The settings of everything outside of battles. Nobody changes them while the game runs.</summary>
public class OutGameSettings : SceneSingleton<OutGameSettings>
{
    public StorySetting story = new();

    /// <summary>Seconds.</summary>
    public float bgFadeTime = 0.5f;

    /// <inheritdoc cref="bgFadeTime"/>
    public float skitFadeTime = 0.5f;

    /// <summary>Seconds between two reports that the player is there.</summary>
    public float activeSendIntervalTime = 300f;

    public string webViewUserAgentAndroid = "pelisk-app__android";

    public WebViewSetting androidAppStore = new();
    public WebViewSetting news = new();
    public WebViewSetting maintenanceNews = new();
    public WebViewSetting refundInfo = new();
    public WebViewSetting kestraLinkRegister = new();
    public WebViewSetting kestraLinkRegisterTest = new();
    public WebViewSetting kestraLinkAdd = new();
    public WebViewSetting kestraLinkAddTest = new();
    public WebViewSetting kestraLinkDelete = new();
    public WebViewSetting kestra_egame = new();
    public WebViewSetting kestraRefundForm = new();
    public WebViewSetting credit = new();
    public WebViewSetting license = new();
    public WebViewSetting agreement = new();
    public WebViewSetting law = new();
    public WebViewSetting privacyPolicy = new();
    public WebViewSetting contact = new();
    public WebViewSetting help = new();
    public HelpShortCut helpShortCut = new();

    public TutorialSetting tutorial = new();
    public LinkResources linkResources = new();
    public CardSettings cardSettings = new();
    public PrivateSetting privates = new();
    public PyxMaterials materials = new();
    public UISettings uiSettings = new();
    public MiscSettings miscSettings = new();
    public GuildSettings guildSettings = new();
    public SafetySettings safetySettings = new();
    public OmikujiSetting omikujiSetting = new();
    public ArenaLeagueSetting arenaLeagueSetting = new();
    public AccountSetting accountSetting = new();

    /// <summary>All pages of the web that these settings name.</summary>
    public WebViewSetting[] webPages =>
    [
        androidAppStore, news, maintenanceNews, refundInfo, kestraLinkRegister, kestraLinkRegisterTest, kestraLinkAdd, kestraLinkAddTest,
        kestraLinkDelete, kestra_egame, kestraRefundForm, credit, license, agreement, law, privacyPolicy, contact, help,
    ];

    protected override void OnCreated()
    {
        base.OnCreated();
        UISystemManager.isLongDownThreshold = safetySettings.isLongDownThreshold;
    }
}
