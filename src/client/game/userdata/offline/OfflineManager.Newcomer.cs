/*
 * Builds the starting data of a player without a server and supplies what such players share: open
 * stories, past events and tournament rankings. Create takes its lists from OfflineSettings or,
 * where those leave a list empty, from the game's tables through OrAll, and makes new rows on each
 * call. FindBelongings uses it both as a first record and, at later loads, as the present state of
 * what newcomers get, which it passes to Belongings.Receive. Load calls MissingStories for
 * everyone, but PastEvents and TournamentRankings only for players whose user_inviteid is Player.
 * Nothing here writes to disk.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Engine;
using proto;

namespace Paperlight;

public partial class OfflineManager
{
    /// <summary>What a player starts with who never was on a server. Whoever came earlier is given what this gains.</summary>
    private static class Newcomer
    {
        /// <summary>
        /// The count Grow gives a card that is not among the settings' grownCards; those that are
        /// get LastLimitBreak instead.
        /// </summary>
        private const sbyte FirstLimitBreak = 1;
        private const sbyte LastLimitBreak = 6;

        /// <summary>How far the awakening of a grown card has come: there is something left above it.</summary>
        private const int WokenStep = 7;

        /// <summary>The number of a player whom no server knows.</summary>
        internal const int Player = -1;

        /// <summary>
        /// Used when there are no valid settings, so that Create needs no second path. The one
        /// instance serves every such call, and Create only reads it.
        /// </summary>
        private static readonly OfflineSettings.PlayerData noPlayerData = new();

        /// <summary>
        /// The rows are new each time, so a caller may change the result without touching the
        /// settings or an earlier result. Rebuild relies on this when it overwrites the lists and
        /// the profile.
        /// </summary>
        internal static GetOfflineUserInfoReceiveData Create()
        {
            var start = OfflineSettings.isValid ? OfflineSettings.instance.playerData : noPlayerData;
            // A list chosen in the settings is taken as it stands; only the fallback to the whole
            // table leaves out cards that fail CardId.IsChara. Without valid settings the tables
            // are not used at all, even for an empty list.
            var battleCards = OrAll(start.battleCards, BattleCardContainer.instance, static table => CharactersIn(table.items));
            var assistCards = OrAll(start.assistCards, AssistCardContainer.instance, static table => CharactersIn(table.items));
            var costumes = OrAll(
                start.costumes, CostumeContainer.instance, static table => table.items.Select(static costume => costume.key));
            // This is 0 when there are no battle cards. It matters only when the settings name no
            // favourites, as it then becomes the single favourite.
            var firstCard = battleCards.FirstOrDefault();
            bool IsGrown(int card) => start.grownCards.Contains(card);
            // Unique numbers run on from battle cards to assist cards, so no two cards share one:
            // with 3 battle cards these get 1 to 3, and the first assist card gets 4. They follow
            // the place in the list, not the card's id. Characters come from the cards and from
            // the wearers of costumes and favourites, so that each of these has its character;
            // Distinct keeps one row for each, and wearers of 0 are dropped.
            return new GetOfflineUserInfoReceiveData
            {
                user_battle_card_infos = [.. battleCards.Select((id, place) =>
                    Grow(new UserBattleCardInfo { battle_card_uniqid = place + 1, battle_cardid = id }, IsGrown(id)))],
                user_assist_card_infos = [.. assistCards.Select((id, place) =>
                    Grow(new UserAssistCardInfo { assist_card_uniqid = battleCards.Length + place + 1, assist_cardid = id }, IsGrown(id)))],
                user_chara_infos = [.. battleCards.Concat(assistCards).Select(CardId.GetCharaId)
                    .Concat(costumes.Concat(start.favorites).Select(WearerOf).Where(static id => id > 0)).Distinct()
                    .Select(id => new UserCharaInfo { charaid = id, chara_rank = 1 })],
                user_story_infos = [.. OpenStories().Select(SavedRecords.OpenStory)],
                user_user_title_infos = [.. start.userTitles.Select(Title)],
                user_faction_infos = [],
                user_costume_infos = [.. costumes.Select(Costume)],
                user_item_infos = [.. start.items.Select(
                    static item => new UserItemInfo { itemid = item.id, num = item.number, param = item.parameter })],
                user_favorites = start.favorites.Length > 0
                    ? [.. start.favorites.Select(Favorite)]
                    : [new OfflineUserFavoriteInfo { cardid = firstCard, charaid = CardId.GetCharaId(firstCard) }],
                user_profile_info = new OfflineUserProfileInfo
                {
                    rank = 1,
                    name = start.userName,
                    comment = start.userComment,
                    user_inviteid = Player,
                    profile_cardid = start.profileCard,
                    select_user_titleid = start.userTitles.FirstOrDefault(),
                    arena_class_info = new ArenaClassProfileInfo { best_class = ArenaClassClass.Iron1, last_class = ArenaClassClass.Iron1 },
                    play_arena_class_tournament_rankings = [.. TournamentRankings()],
                },
            };
        }

        /// <summary>The stories that are open to everyone and not among these.</summary>
        internal static IEnumerable<UserStoryInfo> MissingStories(UserStoryInfo[] stories) =>
            OpenStories().Except(stories.Select(static story => story.storyid)).Select(SavedRecords.OpenStory);

        /// <summary>How the events ended of which everyone knows; null when there are none.</summary>
        internal static CeremonieReceiveData? PastEvents() =>
            OfflineSettings.isValid && OfflineSettings.instance.playerData.pastEvents is { } events && EngineObject.Exists(events)
                ? Json.Read<CeremonieReceiveData>(events.Text)
                : null;

        /// <summary>Every past tournament, the latest first.</summary>
        internal static IEnumerable<UserPlayArenaClassTournamentRankingInfo> TournamentRankings()
        {
            var finalName = OfflineSettings.isValid ? OfflineSettings.instance.common.ArenaClassTournamentName : "";
            var table = ArenaClassTournamentClientContainer.instance;
            // Without the table there are no rankings, and the result is empty rather than null,
            // so callers can spread it into an array.
            var rows = EngineObject.Exists(table) ? table.items : [];
            // A tournament whose name contains the common tournament name counts as a final, any
            // other as a preliminary. The sort is stable, so rows with the same start keep the
            // table's order. Nothing is computed until the caller goes through the rows.
            return rows.OrderByDescending(row => StartOf(row.schedule)).Select(row => new UserPlayArenaClassTournamentRankingInfo
            {
                id = row.key,
                ranking_type = row.name.Contains(finalName, StringComparison.Ordinal)
                    ? RankingType.EventArenaClassTournamentRanking
                    : RankingType.EventArenaClassTournamentPreliminaryRanking,
            });
        }

        /// <summary>What the settings choose; where they leave it open, all that there is.</summary>
        private static int[] OrAll<T>(int[] chosen, T? table, Func<T, IEnumerable<int>> read)
            where T : EngineObject =>
            chosen.Length > 0 || !OfflineSettings.isValid || !EngineObject.Exists(table) ? chosen : [.. read(table)];

        /// <summary>Opponents have cards of their own, which nobody owns.</summary>
        private static IEnumerable<int> CharactersIn(IEnumerable<ICardRow> cards) =>
            cards.Select(static card => card.key).Where(CardId.IsChara);

        /// <summary>
        /// Both Create and MissingStories start from this list, so a story added to it reaches new
        /// players through the one and existing players through the other at their next load. An
        /// empty list in valid settings opens every story in the table; without valid settings none
        /// are open.
        /// </summary>
        private static int[] OpenStories() =>
            OrAll(
                OfflineSettings.isValid ? OfflineSettings.instance.userStory.storyOpenIds : [],
                StoryContainer.instance,
                static table => table.items.Select(static story => story.key));

        /// <summary>
        /// Gives 0 when the table or the costume's row is missing. Create filters that out of the
        /// characters, but Favorite puts it into the row as it is.
        /// </summary>
        private static int WearerOf(int costume) =>
            EngineObject.Exists(CostumeContainer.instance) ? CostumeContainer.instance.Get(costume)?.charaid ?? 0 : 0;

        private static UserCostumeInfo Costume(int id) => new() { costumeid = id, flag = OwnedCostume };

        /// <summary>
        /// The settings name favourites by costume, not by card: the character is looked up from
        /// the costume, and cardid is left unset.
        /// </summary>
        private static OfflineUserFavoriteInfo Favorite(int costume) =>
            new() { charaid = WearerOf(costume), costumeid = costume, costume_anime_on = 1 };

        private static UserUserTitleInfo Title(int id) => new() { user_titleid = id, state = UserTitleState.OpenChecked };

        /// <summary>
        /// Changes the card it is given and returns the same object, so it can stand inside a
        /// Select. Going through ICardGrow lets battle and assist cards share the same starting
        /// values.
        /// </summary>
        private static T Grow<T>(T card, bool isGrown)
            where T : class, ICardGrow
        {
            (card.card_grow_rank, card.card_grow_status_rank) = (1, 1);
            card.card_grow_limit_break_count = isGrown ? LastLimitBreak : FirstLimitBreak;
            // The rank is reached by reference, so the assignment writes into the card itself.
            // Slots count from 0, four here and three for the potential skills below.
            for (var slot = 0; slot < 4; slot++)
                card.card_grow_skill_rank(slot) = 1;
            for (var slot = 0; slot < 3; slot++)
                card.card_grow_potential_skill_rank(slot) = 1;
            // All four awakening values are set together; a card that is not grown keeps those it
            // came with.
            if (isGrown)
            {
                card.card_grow_awaken_status_str_int_idx = WokenStep;
                card.card_grow_awaken_status_vit_idx = WokenStep;
                card.card_grow_awaken_status_mind_idx = WokenStep;
                card.card_grow_awaken_status_hp_idx = WokenStep;
            }
            return card;
        }

        /// <summary>
        /// Takes what stands before the full-width '～', so "A～B" is read as A, and a text without
        /// that sign is read whole. The invariant culture keeps the order the same on every
        /// machine. A start that cannot be parsed becomes the earliest possible date and so sorts
        /// last.
        /// </summary>
        private static DateTime StartOf(string schedule) =>
            DateTime.TryParse(schedule.Split('～')[0], CultureInfo.InvariantCulture, out var start) ? start : default;
    }
}
