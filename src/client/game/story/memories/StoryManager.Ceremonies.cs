using System;
using proto;
using WarningCallback = proto.SocialsvProtoGen.RecvWarningCallback;

namespace Paperlight;

/// <summary>
/// How past events ended. Which events there are is one answer, how one of them ended another; both come from what this machine keeps,
/// and are null where it keeps nothing. Whoever plays a ceremony again reads the second while <see cref="isMemories"/> is set.
/// </summary>
public partial class StoryManager
{
    public GetMemoriesEventGuildBattleLeagueListReceiveData? guildBattleLeagueListData { get; set; }

    public GetMemoriesEventGuildBattleLeagueCeremonyReceiveData? guildBattleLeagueCeremonyData { get; set; }

    public GetMemoriesEventArenaClassTournamentListReceiveData? arenaLeagueTournamentListData { get; set; }

    public GetMemoriesEventArenaClassTournamentCeremonyReceiveData? arenaLeagueTournamentCeremonyData { get; set; }

    public GetMemoriesEventVoteListReceiveData? voteListData { get; set; }

    public GetMemoriesEventVoteCeremonyReceiveData? voteCeremonyData { get; set; }

    public void GetMemoriesEventGuildBattleLeagueList(Action? cb, WarningCallback? cb_warning = null)
    {
        guildBattleLeagueListData = OfflineManager.instance.GetMemoriesEventGuildBattleLeagueList();
        cb?.Invoke();
    }

    public void GetMemoriesEventGuildBattleLeagueCeremony(int event_topid, Action? cb, WarningCallback? cb_warning = null)
    {
        guildBattleLeagueCeremonyData = OfflineManager.instance.GetEventGuildBattleLeagueCeremonyInfo(event_topid);
        cb?.Invoke();
    }

    public void GetMemoriesEventArenaClassTournamentList(Action? cb, WarningCallback? cb_warning = null)
    {
        arenaLeagueTournamentListData = OfflineManager.instance.GetMemoriesEventArenaClassTournamentList();
        cb?.Invoke();
    }

    public void GetMemoriesEventArenaClassTournamentCeremony(int event_topid, Action? cb, WarningCallback? cb_warning = null)
    {
        arenaLeagueTournamentCeremonyData = OfflineManager.instance.GetEventArenaClassTournamentCeremonyInfo(event_topid);
        cb?.Invoke();
    }

    public void GetMemoriesEventVoteList(Action? cb, WarningCallback? cb_warning = null)
    {
        voteListData = OfflineManager.instance.GetMemoriesEventVoteList();
        cb?.Invoke();
    }

    public void GetMemoriesEventVoteCeremony(int event_topid, Action? cb, WarningCallback? cb_warning = null)
    {
        voteCeremonyData = OfflineManager.instance.GetEventVoteCeremonyInfo(event_topid);
        cb?.Invoke();
    }
}
