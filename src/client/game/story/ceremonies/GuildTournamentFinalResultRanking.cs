using System.Globalization;
using Engine;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>The best guilds of a league, which unfold as the script wants it.</summary>
public class GuildTournamentFinalResultRanking : Component
{
    private static readonly string[] movements = ["1st_Anim", "2nd_Anim", "3rd_Anim", "4th_Anim"];

    /// <summary>Has the movements.</summary>
    public SceneObject? go_Base;

    /// <summary>The first place in front; so is everything here.</summary>
    public TextEx?[] txt_GuildName = [];

    /// <inheritdoc cref="txt_GuildName"/>
    public TextEx?[] txt_Score = [];

    /// <inheritdoc cref="txt_GuildName"/>
    public TemplateLinker[] lnk_GuildTitleIcons = [];

    private readonly Lenient.List<GuildTitleIcon> guildTitleIcons = new();

    public void Show()
    {
        StagingTweens.Play(StagingTweens.Find(go_Base, "In_Anim"));
        if (guildTitleIcons.Count == 0)
            TemplateParts.TakeAll(guildTitleIcons, lnk_GuildTitleIcons);
        for (int i = 0; i < int.Min(txt_GuildName.Length, LeagueGuilds.Count); i++)
        {
            var (place, guild) = LeagueGuilds.Find(i);
            if (place is null || guild is null)
                continue;
            Write(txt_GuildName, i, TextParser.AsTyped(guild.name));
            Write(txt_Score, i, place.score_point.ToString("#,0", CultureInfo.InvariantCulture));
            if (i < guildTitleIcons.Count)
                LeagueGuilds.ShowTitle(guildTitleIcons.datas[i], guild);
        }
    }

    /// <summary>Unfolds a place, counted from 1. Others stay as they are.</summary>
    public void OpenRanking(int rank)
    {
        if ((uint)(rank - 1) < (uint)movements.Length)
            StagingTweens.Play(StagingTweens.Find(go_Base, movements[rank - 1]));
    }

    private static void Write(TextEx?[] texts, int index, string words)
    {
        if (index < texts.Length && texts[index].Alive is { } text)
            text.Content = words;
    }
}
