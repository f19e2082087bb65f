/*
 * Holds how the player's past events ended and answers queries about them by event. Load fills the
 * shared ceremonie from its save file, falling back to the copy of the player's data; for a player
 * who was never on a server, Newcomer.PastEvents takes its place when it gives a record. The query
 * methods here only read that field, and answer null while it is null or the list they need is
 * null or empty. The list methods give event_topids, and the matching ceremony method takes one of
 * these and picks the first record that has it.
 */
using System.Linq;
using System.Text.Json;
using proto;

namespace Paperlight;

public partial class OfflineManager
{
    /// <summary>How the player's past events ended, as one save file holds it.</summary>
    public class CeremonieReceiveData : IRecord
    {
        /// <summary>
        /// The order is a contract: a name's place here is the field number in Read and the index
        /// in Write. Moving a name without changing both would put one kind of ceremony under
        /// another's name, so a new one belongs at the end, with a case and a write of its own.
        /// </summary>
        private static readonly FieldNames names =
            new("guildBattleLeagueCeremonies arenaClassTournamentCeremonies voteCeremonies arenaClassCeremonies");

        public EventGuildBattleLeagueCeremonyInfo[]? guildBattleLeagueCeremonies;
        public EventArenaClassTournamentCeremonyInfo[]? arenaClassTournamentCeremonies;
        public EventVoteCeremonyInfo[]? voteCeremonies;

        /// <summary>Seasons of the league. No server keeps them.</summary>
        public EventArenaClassCeremonyInfo[]? arenaClassCeremonies;

        /// <summary>
        /// The constructor below takes away the implicit one, and generic code such as LoadUserData
        /// needs a record it can make with new(). The lists stay null until Read fills them.
        /// </summary>
        public CeremonieReceiveData()
        {
        }

        /// <summary>
        /// Takes over the arrays themselves, not copies of them, so a change to an element shows in
        /// the player's data too. The league seasons stay null, as they are not taken from the
        /// copy.
        /// </summary>
        public CeremonieReceiveData(GetOfflineUserInfoReceiveData copy)
        {
            guildBattleLeagueCeremonies = copy.guild_battle_league_ceremonies;
            arenaClassTournamentCeremonies = copy.arena_class_tournament_ceremonies;
            voteCeremonies = copy.vote_ceremonies;
        }

        /// <summary>
        /// Null and zero length count alike. The league seasons are not looked at, so a record that
        /// has nothing but those still counts as empty.
        /// </summary>
        public bool IsEmpty =>
            guildBattleLeagueCeremonies is not { Length: > 0 } &&
            arenaClassTournamentCeremonies is not { Length: > 0 } &&
            voteCeremonies is not { Length: > 0 };

        FieldNames IRecord.Names => names;

        /// <summary>
        /// Only the list whose number is given is replaced, and the others keep what they had. A
        /// number outside 0 to 3 changes nothing and does not move the reader.
        /// </summary>
        void IRecord.Read(int field, ref Utf8JsonReader json)
        {
            switch (field)
            {
                case 0:
                    guildBattleLeagueCeremonies = json.GetRecords<EventGuildBattleLeagueCeremonyInfo>();
                    break;
                case 1:
                    arenaClassTournamentCeremonies = json.GetRecords<EventArenaClassTournamentCeremonyInfo>();
                    break;
                case 2:
                    voteCeremonies = json.GetRecords<EventVoteCeremonyInfo>();
                    break;
                case 3:
                    arenaClassCeremonies = json.GetRecords<EventArenaClassCeremonyInfo>();
                    break;
            }
        }

        void IRecord.Write(Utf8JsonWriter json)
        {
            json.WriteRecords(names[0], guildBattleLeagueCeremonies);
            json.WriteRecords(names[1], arenaClassTournamentCeremonies);
            json.WriteRecords(names[2], voteCeremonies);
            // Unlike the three lists above, which are handed on even when null, this one is left
            // out entirely when null. An empty array is still written.
            if (arenaClassCeremonies is not null)
                json.WriteRecords(names[3], arenaClassCeremonies);
        }
    }

    /// <summary>Null when there was none.</summary>
    public GetMemoriesEventGuildBattleLeagueListReceiveData? GetMemoriesEventGuildBattleLeagueList() =>
        ceremonie?.guildBattleLeagueCeremonies is { Length: > 0 } all
            ? new() { event_topids = all.Select(one => one.event_topid).ToArray() }
            : null;

    /// <summary>Null when there was none at all; the event's own ceremony may be missing in the answer.</summary>
    public GetMemoriesEventGuildBattleLeagueCeremonyReceiveData? GetEventGuildBattleLeagueCeremonyInfo(int event_topid) =>
        ceremonie?.guildBattleLeagueCeremonies is { Length: > 0 } all
            ? new() { guild_battle_league = all.FirstOrDefault(one => one.event_topid == event_topid) }
            : null;

    /// <inheritdoc cref="GetMemoriesEventGuildBattleLeagueList"/>
    public GetMemoriesEventArenaClassTournamentListReceiveData? GetMemoriesEventArenaClassTournamentList() =>
        ceremonie?.arenaClassTournamentCeremonies is { Length: > 0 } all
            ? new() { event_topids = all.Select(one => one.event_topid).ToArray() }
            : null;

    /// <inheritdoc cref="GetEventGuildBattleLeagueCeremonyInfo"/>
    public GetMemoriesEventArenaClassTournamentCeremonyReceiveData? GetEventArenaClassTournamentCeremonyInfo(int event_topid) =>
        ceremonie?.arenaClassTournamentCeremonies is { Length: > 0 } all
            ? new() { arena_class_tournament = all.FirstOrDefault(one => one.event_topid == event_topid) }
            : null;

    /// <inheritdoc cref="GetMemoriesEventGuildBattleLeagueList"/>
    public GetMemoriesEventVoteListReceiveData? GetMemoriesEventVoteList() =>
        ceremonie?.voteCeremonies is { Length: > 0 } all
            ? new() { event_topids = all.Select(one => one.event_topid).ToArray() }
            : null;

    /// <inheritdoc cref="GetEventGuildBattleLeagueCeremonyInfo"/>
    public GetMemoriesEventVoteCeremonyReceiveData? GetEventVoteCeremonyInfo(int event_topid) =>
        ceremonie?.voteCeremonies is { Length: > 0 } all
            ? new() { vote_ceremony = all.FirstOrDefault(one => one.event_topid == event_topid) }
            : null;
}
