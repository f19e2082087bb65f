/*
 * Plays the victim of the crash test and reports to the Killer through lines on standard output.
 * Run sets up the engine and its managers, tells the player that Look reads from the loaded data,
 * then calls Change without end. Each change goes through Do, which tells the coming player,
 * saves, and tells that it is done. The Killer compares these texts between one start and the
 * next, so a Player must print the same whether it was foretold or read back.
 */
using System;
using System.Linq;
using Engine;
using proto;

namespace Paperlight.CrashTest;

/// <summary>
/// Starts as the game does, tells what it finds of the player, and changes them until it is killed. Before each change it tells what the
/// player will be.
/// </summary>
internal static class Game
{
    /// <summary>
    /// The Killer tells lines apart by these beginnings and cuts them off, with their trailing
    /// space, to get at the rest. "done" has to be the whole line.
    /// </summary>
    internal const string Up = "up";
    internal const string Found = "found ";
    internal const string Next = "next ";
    internal const string Done = "done";
    internal const string Fault = "fault ";

    private static OfflineManager Saves => OfflineManager.instance;

    internal static void Run(string folder, int number)
    {
        // Comes before all else so that complaints during the start are told too. Line breaks
        // become spaces because the Killer reads line by line and would lose what follows the
        // first.
        Log.Written += static (level, text) =>
        {
            if (level >= LogLevel.Warning)
                Tell(Fault, text.ReplaceLineEndings(" "));
        };
        Folders.Use(folder);
        using var host = new EngineHost();
        Tell(Up);
        // Held for as long as the game runs. When it cannot be had, the complaint counts as a
        // fault, but the game goes on.
        using var owned = FolderLock.TryTake(Folders.Private);
        if (owned is null)
            Log.Error("The folder still belongs to the game that was killed.");
        AddManagers();
        if (!Saves.InitializeUserData())
            Log.Error("The player cannot be loaded.");

        var player = Look();
        Tell(Found, player);
        // Only a kill or an exception ends this loop.
        while (true)
            player = Change(player, number++);
    }

    private static void AddManagers()
    {
        var root = new SceneObject("game");
        var settings = root.Add<OfflineSettings>();
        settings.common.serverEndYear = settings.common.serverEndMonth = settings.common.serverEndDay = 1;
        root.Add<OutGameSettings>();
        root.Add<Qel.HttpClient>();
        root.Add<Qel.Network>();
        root.Add<GameManager>();
        root.Add<UserManager>();
        root.Add<OfflineManager>();
    }

    /// <summary>
    /// Needs the data that InitializeUserData loads, and the managers before it.
    /// </summary>
    private static Player Look()
    {
        var store = PlayerData.Store!;
        return new Player(
            store.user!.name, store.user_status!.select_user_titleid, store.user_favorite_card!.battle_cardids,
            Saves.runGameBestScore!.best_score_info.high_score,
            store.user_battle_card.Count, store.user_battle_card.Sum(static card => (long)card.battle_cardid),
            Preferences.GetInt("changes"));
    }

    /// <summary>
    /// Foretells the result with "with" instead of reading it back, so a save that stores something
    /// else shows at the next start. The remainder picks the kind of save: 10000 % 6 is 4, the
    /// preferences, and 10001 % 6 is 5, everything anew.
    /// </summary>
    private static Player Change(Player player, int number)
    {
        switch (number % 6)
        {
            case 0:
                return Do(player with { Name = $"{number}" }, () => Saves.SaveUserName($"{number}"));
            case 1:
                return Do(player with { Title = number }, () => Saves.SaveUserTitle(number));
            case 2:
                // The text must match the stored one to the letter, since players are compared as
                // text.
                return Do(player with { Favorites = $$"""{"ids":[{{number}}]}""" }, () => Saves.SaveFavoriteCards([number], []));
            case 3:
                return Do(player with { Score = number }, () => Saves.SaveRunGameScore(new EndRunGameSendData { total_score = number }));
            case 4:
                return Do(player with { Changes = number }, () =>
                {
                    Preferences.Set("changes", number);
                    return Preferences.Flush();
                });
            // All cards get the same id, so their count and sum betray a mix of old and new ones.
            // For 10001 there are 101 cards with a sum of 1010101. The product is taken as long,
            // as int could overflow.
            default:
                int cards = 100 + (number % 100);
                return Do(player with { Name = $"{number}", Title = number, Cards = cards, Sum = (long)cards * number },
                    () => Saves.SaveUserData(Copy(number, cards)));
        }
    }

    /// <summary>All of the player anew, as a server would send them.</summary>
    private static GetOfflineUserInfoReceiveData Copy(int number, int cards) => new()
    {
        user_story_infos = [],
        user_battle_card_infos =
            [.. Enumerable.Range(1, cards).Select(id => new UserBattleCardInfo { battle_card_uniqid = id, battle_cardid = number })],
        user_profile_info = new OfflineUserProfileInfo { user_inviteid = -1, name = $"{number}", select_user_titleid = number },
    };

    /// <summary>
    /// Telling comes first: if a kill fell between the save and a later message, the next start
    /// would find a player nobody had announced.
    /// </summary>
    private static Player Do(Player next, Func<bool> save)
    {
        Tell(Next, next);
        if (!save())
            Log.Error("A change was not saved.");
        Tell(Done);
        return next;
    }

    /// <summary>
    /// Console output is flushed with each write, so a line told before the kill is not lost in a
    /// buffer.
    /// </summary>
    private static void Tell(string what, object? more = null) => Console.WriteLine(what + more);

    /// <summary>Something of every file that matters.</summary>
    private sealed record Player(string Name, int Title, string Favorites, long Score, int Cards, long Sum, int Changes);
}
