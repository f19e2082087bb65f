/*
 * Fills the page for one guild of the league record. The page event's id gives the rank,
 * LeagueGuilds finds the place and its guild, and Fill writes card, texts and title from them. The
 * other overrides hand the base class its effect names and movement names.
 */
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>One of the best guilds of a league, with a picture of whoever leads it.</summary>
public class GuildTournamentFinalResultStaging : CeremonyStaging
{
    public TextEx? txt_GuildName;
    public TextEx? txt_Score;
    public TextEx? txt_Comment;
    public TextEx? txt_GuildRank;
    public TemplateLinker? lnk_GuildTitleIcon;

    /// <summary>Effects by rank.</summary>
    public string[] contractionEffectName = [];

    /// <inheritdoc cref="contractionEffectName"/>
    public string[] shineEffectName = [];

    private protected override string[] ContractionEffects => contractionEffectName;

    private protected override string[] ShineEffects => shineEffectName;

    private protected override string StageMovement => "BG_In_Anim";

    private protected override string ContentMovement => "Comtent_In_Anim";

    private protected override int ReadRank(PageEvent ev) => ev.id;

    private protected override void Fill()
    {
        // Ranks count from 1 and places from 0, so rank 1 reads index 0; rank 0 becomes -1, for
        // which Find gives two nulls.
        var (place, guild) = LeagueGuilds.Find(rank - 1);
        if (place is null)
            TemplateParts.Show(img_CharaIcon, false);
        // A place whose guild cannot be read also stops here, with icon and texts untouched.
        if (place is null || guild is null)
            return;
        ShowCard(guild.leader_profile_cardid);
        Write(txt_GuildName, TextParser.AsTyped(guild.name));
        Write(txt_GuildRank, guild.rank);
        Write(txt_Score, place.score_point, "#,0");
        Write(txt_Comment, guild.comment);
        LeagueGuilds.ShowTitle(TemplateParts.Take<GuildTitleIcon>(lnk_GuildTitleIcon), guild);
    }
}
