/*
 * Gathers the groups of settings for the screens outside of battles into one scene singleton, so
 * that other code reaches them through a single object. Each group is a small class of its own,
 * created along with this object, and mostly holds plain values. When the singleton is created,
 * OnCreated copies one switch into UISystemManager; the other values stay here until somebody
 * reads them. The web pages are separate fields and are also listed together by webPages, which
 * has to be kept in step by hand.
 */
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>The settings of everything outside of battles. Nobody changes them while the game runs.</summary>
public class OutGameSettings : SceneSingleton<OutGameSettings>
{
    /// <summary>
    /// Like the other groups, this begins as a fresh instance and not as null, so its inner fields
    /// can be read without a check.
    /// </summary>
    public StorySetting story = new();

    /// <summary>Seconds.</summary>
    public float bgFadeTime = 0.5f;

    /// <inheritdoc cref="bgFadeTime"/>
    public float skitFadeTime = 0.5f;

    /// <summary>Seconds between two reports that the player is there.</summary>
    public float activeSendIntervalTime = 300f;

    /// <summary>
    /// The two platforms have separate strings, and nothing here chooses between them; the reader
    /// has to take the one for its platform.
    /// </summary>
    public string webViewUserAgentAndroid = "pelisk-app__android";
    public string webViewUserAgentIOS = "pelisk-app__ios";

    /// <summary>
    /// A page added to these fields must also be added to webPages, or code that goes through that
    /// list will miss it. The list is a new array at each read, but its elements are these same
    /// objects: replacing an element of the array changes nothing here, while changing a page's own
    /// fields does.
    /// </summary>
    public WebViewSetting androidAppStore = new();
    public WebViewSetting iosAppStore = new();
    public WebViewSetting androidAppReviewURL = new();
    public WebViewSetting iosAppReviewURL = new();
    public WebViewSetting officialWebsite = new();
    public WebViewSetting news = new();
    public WebViewSetting homeBanner = new();
    public WebViewSetting maintenanceNews = new();
    public WebViewSetting refundInfo = new();
    public WebViewSetting kestraLinkRegister = new();
    public WebViewSetting kestraLinkRegisterTest = new();
    public WebViewSetting kestraLinkAdd = new();
    public WebViewSetting kestraLinkAddTest = new();
    public WebViewSetting kestraLinkDelete = new();
    public WebViewSetting kestra_egame = new();
    public WebViewSetting kestraRefundForm = new();
    public WebViewSetting twitter = new();
    public WebViewSetting credit = new();
    public WebViewSetting license = new();
    public WebViewSetting agreement = new();
    public WebViewSetting law = new();
    public WebViewSetting law2 = new();
    public WebViewSetting law3 = new();
    public WebViewSetting settlementLaw = new();
    public WebViewSetting privacyPolicy = new();
    public WebViewSetting contact = new();
    public WebViewSetting help = new();
    /// <summary>
    /// Stands among the pages but is no WebViewSetting, so it is not part of webPages.
    /// </summary>
    public HelpShortCut helpShortCut = new();
    public WebViewSetting gachaDetail = new();
    public WebViewSetting gachaPointExchange = new();
    public WebViewSetting shopDetail = new();
    public WebViewSetting eventInfo = new();
    public WebViewSetting totalBeatInfo = new();
    public WebViewSetting TicketExchange = new();

    public TutorialSetting tutorial = new();
    public SubTutorialSetting subTutorial = new();
    public LinkResources linkResources = new();
    public CardSettings cardSettings = new();
    public DeckBuildSettings deckBuild = new();
    public DungeonSetting dungeon = new();
    public PrivateSetting privates = new();
    public PyxMaterials materials = new();
    public UISettings uiSettings = new();
    public BackGroundSettings bgSettings = new();
    public MiscSettings miscSettings = new();
    public GuildSettings guildSettings = new();
    public RecaptureBattleSettings recaptureBattleSettings = new();
    public GachaMovieNames gachaMovieNames = new();
    /// <summary>
    /// This is the SafetySettings class of the namespace, not the one nested in InGameSettings.
    /// </summary>
    public SafetySettings safetySettings = new();
    /// <summary>
    /// Both this array and ignoreEventInformation begin empty, so a loop over either does nothing
    /// until they are filled.
    /// </summary>
    public EventInformationSetting[] eventInformationSettings = [];
    public int[] ignoreEventInformation = [];
    public StoryEventBoxGachaSetting storyEventBoxGachaSetting = new();
    public OmikujiSetting omikujiSetting = new();
    public ArenaLeagueSetting arenaLeagueSetting = new();
    public AccountSetting accountSetting = new();
    public bool isEnablePlayerDeleteSign = true;

    /// <summary>All pages of the web that these settings name.</summary>
    public WebViewSetting[] webPages =>
    [
        androidAppStore, iosAppStore, androidAppReviewURL, iosAppReviewURL, officialWebsite, news, homeBanner, maintenanceNews,
        refundInfo, kestraLinkRegister, kestraLinkRegisterTest, kestraLinkAdd, kestraLinkAddTest, kestraLinkDelete, kestra_egame,
        kestraRefundForm, twitter, credit, license, agreement, law, law2, law3, settlementLaw, privacyPolicy, contact, help, gachaDetail,
        gachaPointExchange, shopDetail, eventInfo, totalBeatInfo, TicketExchange,
    ];

    /// <summary>
    /// Hands the long-press switch to UISystemManager, which keeps it in a static member and so
    /// needs no reference to these settings.
    /// </summary>
    protected override void OnCreated()
    {
        // The base class does its own work first, so that the singleton's setup comes before
        // anything that is added here.
        base.OnCreated();
        // Copies a bool once: a later change to safetySettings does not reach UISystemManager by
        // itself. safetySettings must not be null here.
        UISystemManager.isLongDownThreshold = safetySettings.isLongDownThreshold;
    }
}
