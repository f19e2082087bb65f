using System;
using System.Globalization;
using Engine;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>The badge that a guild has won: a general one, or one that tells its place in an event. Any part may be missing.</summary>
public partial class GuildTitleIcon : Component
{
    private const string Param = "[PARAM]";

    public SplitAlphaImage? img_BG;
    public SceneObject? go_IconNew;

    /// <summary>Grounds by rarity, and the colours of what is around the words.</summary>
    public Sprite?[] bgTexture = [];

    public Sprite?[] bgTextureEvent = [];
    public Color[] outLineColor = [];
    public Color[] outLineColorEvent = [];
    public PartsHead partsHead = new();
    public PartsBody partsBody = new();
    public PartsRank partsRank = new();

    public int guildTitleId { get; set; }

    /// <summary>The place that was reached, or the number in the words.</summary>
    public int guildTitleParam { get; set; }

    public bool isNew
    {
        get => IsShown(go_IconNew);
        set => Show(go_IconNew, value);
    }

    private static GuildSettings settings => OutGameSettings.instance.guildSettings;

    /// <summary>A template may bring one.</summary>
    [field: Authored("loader")]
    public AssetLoader loader => AssetLoader.For(this, ref field);

    /// <summary>Shows another title; an unknown one shows nothing.</summary>
    public void Setup(int id, int param)
    {
        partsHead.DeactivateAll();
        partsBody.DeactivateAll();
        partsRank.DeactivateAll();
        (guildTitleId, guildTitleParam) = (id, param);
        if (GuildTitleContainer.instance.Get(id) is not { } row)
            return;
        string title = row.title.Replace(Param, Write(param), StringComparison.Ordinal);
        var (category, rarity) = (GuildTitleId.Category(id), GuildTitleId.RarityType(id));
        switch (category)
        {
            case GuildTitleCategory.General:
                SetUpCategoryGeneral(category, rarity, title, param);
                break;
            case GuildTitleCategory.EventGuildBattleRanking:
                SetUpCategoryGuildBattleRanking(category, rarity, title, param);
                break;
            case GuildTitleCategory.EventGuildBattleLeague:
                SetUpCategoryGuildBattleLeague(category, rarity, title, param);
                break;
        }
    }

    /// <summary>Nothing but words.</summary>
    public void SetUpCategoryGeneral(GuildTitleCategory category, Rarity rarity, string title, int param)
    {
        partsHead.DeactivateAll();
        partsBody.ToggleActiveLabel12(title);
        partsRank.DeactivateAll();
        SetLook(bgTexture, outLineColor, rarity);
    }

    /// <summary>The place beside the words: a picture for the first ones, a number for some more.</summary>
    public void SetUpCategoryGuildBattleRanking(GuildTitleCategory category, Rarity rarity, string title, int param)
    {
        partsHead.ToggleActiveGuildIcon();
        partsRank.DeactivateAll();
        if (param < 1 || param > int.Max(settings.guildTitleRankingImageMax, settings.guildTitleRankingDisplayMax))
        {
            partsBody.ToggleActiveLabel12(title);
        }
        else
        {
            partsBody.ToggleActiveLabel8(title);
            if (param <= settings.guildTitleRankingImageMax)
                partsRank.ToggleActiveRankIcon(loader, param);
            else
                partsRank.ToggleActiveRankText(Write(param));
        }

        SetLook(bgTextureEvent, outLineColorEvent, rarity);
    }

    /// <summary>All with pictures.</summary>
    public void SetUpCategoryGuildBattleLeague(GuildTitleCategory category, Rarity rarity, string title, int param)
    {
        partsHead.ToggleActiveNumberTitleText(title);
        partsBody.ToggleActiveTournamentImage();
        if (param < 1 || param > settings.guildTitleTournamentRankingImageMax)
            partsRank.ToggleActiveTopRank(Write(param));
        else
            partsRank.ToggleActiveRankIcon(loader, param);
        SetLook(bgTextureEvent, outLineColorEvent, rarity);
    }

    private static string Write(int number) => number.ToString(CultureInfo.InvariantCulture);

    /// <summary>A rarity that the template does not know keeps the ground.</summary>
    private void SetLook(Sprite?[] grounds, Color[] outlines, Rarity rarity)
    {
        int index = (int)rarity - 1;
        if (img_BG != null && (uint)index < (uint)grounds.Length)
            img_BG.spriteData = new ImageEx.SpriteData(grounds[index], null);
        if ((uint)index < (uint)outlines.Length)
            partsBody.SetTextOutLine(outlines[index]);
    }
}
