/*
 * Starts the local server from its command-line options and keeps it running. The port and content
 * are given to the constructor, while the account switches are set on the finished server.
 */
using System;
using System.Linq;
using System.Threading;
using LocalServer;
using Paperlight;

if (args.Contains("--help"))
{
    Console.WriteLine("""
        localserver [--port N] [--update FOLDER] [--link] [--cipher] [--new] [--empty]
          --update   serve the content in this folder as a newer build of itself
          --link     ask for a session of the account-link service
          --cipher   encipher what follows the login (needs --link)
          --new      the login makes a new account
          --empty    the player has neither a name nor a card
          --refuse   refuse logins with this result, by its name or number: Maintenance, Ban, ClUpdate
        While it runs, /switch/CALL/WAY makes a call fail: /switch/Connect2/Silence, /switch/gatein/Null, /switch/gatein/Normal.
        A folder stands for all below it: /switch/assets/Missing, /switch/doors/Hotel, /switch/api/Broken. /switch/?/? lists the ways.
        """);
    return;
}

// Without a folder both content and version stay null; with one, the version is derived from the
// manifest in it.
string? content = Option("--update");
using var server = new Server(Option("--port") is { } port ? int.Parse(port) : Server.UsualPort, content,
    version: content is null ? null : AssetUpdate.FindVersion(content));
server.Accounts.UsesLink = args.Contains("--link");
server.Accounts.UsesCipher = args.Contains("--cipher");
server.Accounts.IsNew = args.Contains("--new");
server.Accounts.IsEmpty = args.Contains("--empty");
// Letter case does not matter and numbers are accepted, but an unknown name throws and ends the
// program.
if (Option("--refuse") is { } refusal)
    server.Accounts.Refusal = Enum.Parse<SvErr>(refusal, true);
Console.WriteLine($"The local server listens at {server.Address}");
// Holds the main thread, as returning would dispose the server.
Thread.Sleep(Timeout.Infinite);

// Gives null when the name is absent or is the last argument. For "--port 8080" the place is 0 and
// the result "8080".
string? Option(string name) => Array.IndexOf(args, name) is var place and >= 0 ? args.ElementAtOrDefault(place + 1) : null;
