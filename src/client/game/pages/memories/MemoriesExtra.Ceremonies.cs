using System;
using proto;

namespace Paperlight;

/// <summary>How past events ended, to be seen again.</summary>
public partial class MemoriesExtra
{
    /// <summary>Asks for something, told when it is there and when it cannot be had.</summary>
    private delegate void Request(Action done, SocialsvProtoGen.RecvWarningCallback refused);

    private void GetGuildBattleLeagueList(Action cb) => Ask(Stories.GetMemoriesEventGuildBattleLeagueList, cb, cb);

    private void GetArenaLeagueList(Action cb) => Ask(Stories.GetMemoriesEventArenaClassTournamentList, cb, cb);

    private void GetVoteList(Action cb) => Ask(Stories.GetMemoriesEventVoteList, cb, cb);

    private void PlayGuildBattleLeagueCeremony(int event_topid) => PlayCeremony(
        (done, refused) => Stories.GetMemoriesEventGuildBattleLeagueCeremony(event_topid, done, refused),
        LeagueGuildBattleCeremonyContainer.instance.Get(event_topid)?.scriptid);

    private void PlayArenaLeagueTournamentCeremony(int event_topid) => PlayCeremony(
        (done, refused) => Stories.GetMemoriesEventArenaClassTournamentCeremony(event_topid, done, refused),
        ArenaClassTournamentCeremonyContainer.instance.Get(event_topid)?.scriptid);

    private void PlayVoteCeremony(int event_topid) => PlayCeremony(
        (done, refused) => Stories.GetMemoriesEventVoteCeremony(event_topid, done, refused),
        VoteCeremonyContainer.instance.Get(event_topid)?.scriptid);

    /// <summary>What the script shows must be there before it begins.</summary>
    private void PlayCeremony(Request request, int? script)
    {
        if (script is { } id)
            Ask(request, () => TaleReplay.PlayCeremony(id, this), null);
    }

    /// <summary>The player hears why something cannot be had, and then the page goes on.</summary>
    private void Ask(Request request, Action done, Action? refused)
    {
        var answered = Hold();
        request(
            () =>
            {
                answered();
                done();
            },
            (code, text) =>
            {
                answered();
                CommonWarningCallback(code, text, refused);
            });
    }
}
