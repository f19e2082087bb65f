using System.Text.Json;
using cache;
using Engine;
using proto;

namespace Paperlight;

/// <summary>Finds guilds in the record of a league.</summary>
internal static class LeagueGuilds
{
    /// <summary>How many guilds the record has.</summary>
    internal static int Count => CeremonyRecords.GuildLeague?.rank_infos?.Length ?? 0;

    /// <summary>Whoever reached a place, counted from 0. None where the record is too short or cannot be read.</summary>
    internal static (RankingUserInfo? Place, RankingGuildCache? Guild) Find(int index)
    {
        if (CeremonyRecords.GuildLeague?.rank_infos is not { } all || (uint)index >= (uint)all.Length)
            return default;
        try
        {
            return (all[index], Json.Read<RankingGuildCache>(all[index].user_json));
        }
        catch (JsonException error)
        {
            Log.Warning($"The guild in place {index + 1} cannot be read. {error.Message}");
            return (all[index], null);
        }
    }

    /// <summary>Shows a guild's title; one without a title leaves the place empty.</summary>
    internal static void ShowTitle(GuildTitleIcon? icon, RankingGuildCache guild)
    {
        if (icon == null)
            return;
        bool hasTitle = guild.guild_title is { guild_titleid: > 0 };
        icon.SceneObject.SetActive(hasTitle);
        if (hasTitle)
            icon.Setup(guild.guild_title.guild_titleid, guild.guild_title.guild_title_param);
    }
}
