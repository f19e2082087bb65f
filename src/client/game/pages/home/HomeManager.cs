using Engine;
using proto;
using Quarn;

namespace Paperlight;

/// <summary>Who of the player's six favourites is at home, what they have to say, and what other screens ask of the home page.</summary>
public partial class HomeManager : SceneSingleton<HomeManager>
{
    /// <summary>How many characters can live at home.</summary>
    internal const int Slots = 6;

    private const string SlotKey = "private_chara_index";
    private const string CampaignKey = "isCampaignBadgeKey";

    /// <summary>Where somebody stands whose costume has no place of its own.</summary>
    private const int UsualBackground = 7001001;

    /// <summary>The character of whom other pages tell.</summary>
    public int tempCharacter;

    /// <summary>The slot that the page of costumes opens on.</summary>
    public int tempFavoriteIndex;

    /// <summary>The slot whose booked meeting waits for its words; -1 without one. Until then nobody can be touched.</summary>
    public int lastAppointmentCharaIndex = -1;

    /// <summary>Behind whoever is tried out.</summary>
    public RawImage? tempCharaBG;

    private HomeTop? _homeTop;

    public HomeManager() => homeVoice = new(this);

    /// <summary>The slot that is shown, from 0 to 5.</summary>
    public int favoriteIndex { get; private set; }

    public int favoriteCharaID => UserManager.instance.GetFavoriteCharaId(favoriteIndex);

    public UserManager.FavoriteInfo favoriteInfo => UserManager.instance.GetFavoriteInfo(favoriteIndex);

    public bool isLoading => loader is { isLoading: true };

    /// <summary>None while the player is elsewhere.</summary>
    public HomeTop? homeTop =>
        _homeTop != null ? _homeTop : _homeTop = PageManager.isValid ? PageManager.instance.mainContext?.FindPage<HomeTop>() : null;

    public Navigator? navigator => homeTop is { } page ? page.navigator : null;

    public bool isCampaignBadge
    {
        get => Preferences.GetInt(CampaignKey, 1) == 1;
        set => Preferences.Set(CampaignKey, value ? 1 : 0);
    }

    /// <summary>None where nothing can be loaded.</summary>
    internal AssetLoader? loader => AssetLoadManager.isValid ? AssetLoader.For(this, ref field) : null;

    /// <summary>The home page is about to open.</summary>
    public void Initialize()
    {
        favoriteIndex = Preferences.GetInt(SlotKey);
        if (EffectManager.isValid && OutGameSettings.instance is { privates: var settings })
        {
            EffectManager.instance.LoadAhead(settings.ApponitmentEffect);
            EffectManager.instance.LoadAhead(settings.ApponitmentLateEffect);
        }

        prevReaction = new CharaReactionData.Reaction();
        SetCharacterIndex(favoriteIndex);
    }

    /// <summary>Shows another slot. One that is empty, such as -1, keeps the present slot or leads to the next filled one.</summary>
    public void SetCharacterIndex(int index)
    {
        if (UserManager.instance.GetFavoriteCharaId(index) <= 0)
            index = favoriteIndex;
        int chara = UserManager.instance.GetFavoriteCharaId(index);
        if (chara <= 0)
        {
            IncFavoriteIndex();
            return;
        }

        if (UserCharaInfoEx.GetCharaInfo(chara) is null)
            return;
        favoriteIndex = index;
        Preferences.Set(SlotKey, index);
        LoadReaction();
    }

    public void IncFavoriteIndex() => StepFavoriteIndex(1);

    public void DecFavoriteIndex() => StepFavoriteIndex(Slots - 1);

    /// <summary>Says whether the slots were saved; otherwise the player has been told, and nothing has changed.</summary>
    public bool SendChangeFavorite(FavoriteCharaInfo[] infos) => OfflineManager.instance.SaveFavoriteCharas(infos);

    /// <inheritdoc cref="SendChangeFavorite"/>
    public bool SendRemoveFavorite(int index) => OfflineManager.instance.RemoveFavoriteChara(index);

    /// <summary>Where somebody in this costume stands.</summary>
    public AssetPath GetBackGroundFromCostumeId(int costume_id) => FindCostume(costume_id) is { } costume
        ? LoadSupportUtility.GetBackGroundAssetPath(costume.backgroundid)
        : LoadSupportUtility.GetStoryBackGroundAssetPath(UsualBackground);

    /// <summary>Shows a picture in <see cref="tempCharaBG"/>, over the whole screen. Without the picture nothing changes.</summary>
    public void SetTempNavigatorBG(AssetPath path) => LoadSupportUtility.LoadTexture(loader, path, false, (texture, _) =>
    {
        if (this == null || tempCharaBG == null || texture == null)
            return;
        tempCharaBG.Texture = texture;
        PyxUIUtility.FitSize(tempCharaBG.Transform);
    });

    /// <summary>0 for an unknown character.</summary>
    public int GetDefaultCostume(int charaid) => CharaContainer.instance.Get(charaid)?.imageid ?? 0;

    /// <summary>How the character stands in stories; 0 for an unknown one.</summary>
    public int GetDefaultActor(int charaid) => FindCostume(GetDefaultCostume(charaid))?.adventure_costumeid ?? 0;

    public void VisibleBackButton(bool is_visible, bool instant)
    {
        if (Header.Instance is { } header)
            header.ShowBackButton(is_visible, instant);
    }

    public void VisibleHeader(bool is_visible, bool is_anime)
    {
        if (Header.Instance is { } header)
            header.ShowHeader(is_visible, is_anime);
    }

    public void VisibleHomeUI(bool is_visible, bool is_anime, bool with_header, bool with_menu)
    {
        if (homeTop is { } home)
            home.VisibleUI(is_visible, is_anime, with_header, with_menu);
    }

    public void VisibleNavigator(bool is_visible)
    {
        if (homeTop is { } home)
            home.VisibleNavigator(is_visible);
    }

    /// <summary>The home page has closed.</summary>
    public void ReleaseHomeTop()
    {
        _homeTop = null;
        tempCharaBG = null;
        if (loader is { } held)
            held.ReleaseAllAssetLoadObjects();
    }

    internal static CostumeContainer.Item? FindCostume(int id) => CostumeContainer.instance.Get(id);

    /// <summary>The two who wear this costume together; none for a costume of one.</summary>
    internal static CostumeCombinationContainer.Item? FindPair(int costume) => CostumeCombinationContainer.instance.Get(costume);

    protected override void OnCreated()
    {
        base.OnCreated();
        PlayerDataHooks.CreateCharaReactionData = static () => new CharaReactionData();
    }

    protected override void OnDestroyed()
    {
        StopVoice();
        base.OnDestroyed();
    }

    /// <summary>Goes on to the next slot that holds one of the player's characters; without one, nothing changes.</summary>
    private void StepFavoriteIndex(int step)
    {
        for (int i = 1; i <= Slots; i++)
        {
            int index = (favoriteIndex + i * step) % Slots;
            if (UserCharaInfoEx.GetCharaInfo(UserManager.instance.GetFavoriteCharaId(index)) is null)
                continue;
            SetCharacterIndex(index);
            return;
        }
    }
}
