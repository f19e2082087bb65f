using Engine;
using Quarn;

namespace Paperlight;

/// <summary>The settings of the whole application: servers, drawing, the player's options, what low memory changes.</summary>
public partial class GlobalSettings : SceneSingleton<GlobalSettings>
{
    /// <summary>The server that players used.</summary>
    public const string ProductServerName = "product";

    private const long Megabyte = 1 << 20;

    /// <summary>The server to use when none is named.</summary>
    public ServerInfo serverInfo = new();

    public ServerInfo[] serverInfos = [];
    public double fixedUpdateTime = 0.03333334;
    public Color defaultCharaAmbient = new(1f, 1f, 1f, 0f);
    public int renderTextureWidth = 1280;

    public OptionDefault optionDefault = new();

    /// <summary>Those in force.</summary>
    [NotAuthored]
    public Option option = new();

    public CardIcon cardIcon = new();
    public float gaugeAnimeTime = 0.5f;

    public bool sleepTimeOutNeverSleep;
    public bool sleepTimeOutNeverSleep_download = true;
    public bool sleepTimeOutNeverSleep_skit = true;
    public bool sleepTimeOutNeverSleep_inGame = true;
    public bool sleepTimeOutNeverSleep_gacha = true;
    public bool sleepTimeOutNeverSleep_movie = true;
    public bool sleepTimeOutNeverSleep_runGame = true;

    /// <summary>The <see cref="SleepMask"/> of those who now ask that the screen stays on.</summary>
    [NotAuthored]
    public int sleepTimeoutFlag;

    /// <summary>Downloads of more bytes than this cover the screen.</summary>
    public long downloadAutoFadeSize = 30 * Megabyte;

    /// <summary>In pixels.</summary>
    public int uiDragThreshould = 15;

    /// <summary>How long a long press is.</summary>
    public float uiLongDownTime = 0.3f;

    public float uiBokehSpeed = 12f;

    public int bundleCacheLimitCount = 300;
    public int assetCacheLimitCount = 400;
    public int bundleCacheLimitCountOnLow = 250;
    public int assetCacheLimitCountOnLow = 300;

    /// <summary>The pictures of the currencies, as numbers of item icons.</summary>
    public int moneyIcon;

    public int moneyIconDungeon;
    public int moneyIconArena;
    public int moneyIconArenaTrinity;
    public int moneyIconLimitBreakBattle;
    public int moneyIconLimitBreakAssist;
    public int moneyIconLimitBreakBattleFestival;
    public int moneyIconLimitBreakAssistFestival;
    public int moneyIconLimitBreakBattleShopLimited;
    public int moneyIconLimitBreakAssistShopLimited;
    public int moneyIconGuild;
    public int moneyIconGuildBattleMedal;
    public int moneyIconGuildBattle;
    public int moneyIconQuest;
    public int moneyIconAQuest;
    public int moneyIconRepublishes;
    public int moneyIconRecapture;
    public int prevMoneyRecaptureParam;
    public int moneyIconArenaClass;
    public int moneyIconStaminaTradeTicket;

    /// <summary>The reward id that stands for the paid currency.</summary>
    public int paypointIcon;

    public int paypointFreeIcon;
    public int userExpIcon;

    /// <summary>The first icon of titles; the kind of title is added.</summary>
    public int userTitleIcon = 150003000;

    public int userTitleRankingIcon = 150003003;
    public int guildTitleIcon = 150003000;
    public int guildTitleRankingIcon = 150003003;

    /// <summary>Pictures of events lie in one bundle for each kind.</summary>
    public bool isEventSpriteLoadDir;

    public int dataDownloadBGMID = 10030001;

    /// <summary>In percent.</summary>
    public int dataDownloadVolume = 100;

    /// <summary>Bytes that must stay free on the disk after a download.</summary>
    public long downloadStorageFreeBuffer = 10 * Megabyte;

    /// <summary>Movies of more bytes than this clear the caches first.</summary>
    public long moviePlayClearCacheSize = 15 * Megabyte;

    public bool resetMemoryDownload = true;
    public bool resetMemoryGachaMovie = true;
    public int lowMemoryDeviceSizeIOS = 1500;

    /// <summary>Devices with so many megabytes of memory or fewer do with less.</summary>
    public int lowMemoryDeviceSizeAndroid = 2500;

    public int parallelDownloadMaxCount = 3;
    public int parallelDownloadMaxCountOnLow = 1;
    public bool enableSingleAsyncOnLow = true;
    public int optionDefaultInGameQualityOnLow;

    public bool deleteStorageOnLoadBundleError = true;
    public float downloadTimeout = 10f;
    public float resetUnloadAllWaitMaxSecond = 15f;
    public float moviePrepWaitTime = 10f;

    /// <summary>The server's zone.</summary>
    public int UtcOffsetHours = 9;

    /// <summary>The hour in that zone at which the game day changes.</summary>
    public int DateChangeHour = 5;

    public int ArenaAggregateTime = 15;

    /// <summary>The server entry to use.</summary>
    public string defaultServerName = "";

    protected override void OnCreated()
    {
        base.OnCreated();
        Shader.Globals.SetColor("_AmbientLightColor", defaultCharaAmbient);
        ServerZone.UtcOffsetHours = UtcOffsetHours;
        ServerZone.DateChangeHour = DateChangeHour;
        if (UISystemManager.instance is UIManager ui)
            ui.SetDragThreshold(uiDragThreshould);
        LongDownableButton.defaultLongDownTime = uiLongDownTime;
        if (!AssetLoadManager.isValid)
            return;
        AssetLoadManager.instance.cache.bundleCacheLimitCount = GetBundleCacheLimitCount();
        AssetLoadManager.instance.cache.assetCacheLimitCount = GetAssetCacheLimitCount();
    }

    public bool IsLowMemoryDevice() => Machine.MemorySize <= lowMemoryDeviceSizeAndroid;

    public int GetBundleCacheLimitCount() => IsLowMemoryDevice() ? bundleCacheLimitCountOnLow : bundleCacheLimitCount;

    public int GetAssetCacheLimitCount() => IsLowMemoryDevice() ? assetCacheLimitCountOnLow : assetCacheLimitCount;

    /// <summary>What the game begins with: where the processor draws, scenes move smoothly in the lower quality only.</summary>
    public int GetDefaultOptionInGameQuality() =>
        IsLowMemoryDevice() || !Machine.HasGraphicsCard ? optionDefaultInGameQualityOnLow : optionDefault.ingameQuality;

    /// <summary>Empty: a desktop has no advertising id.</summary>
    public static AdvertisingIdClientInfo GetAndroidAdvertiserId() => default;

    public readonly record struct AdvertisingIdClientInfo(string? advertising_id, bool isLimitAdTrackingEnabled);

    /// <summary>Colours of card icons.</summary>
    [Authored]
    public class CardIcon
    {
        /// <summary>One for each element.</summary>
        public Color[] ArrowColor = new Color[(int)ElementType.SizeofElementType];
    }
}
