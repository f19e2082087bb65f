/*
 * Works out the header's title, message, help, mode and back button from the commands of the
 * coming page, with those of its scene as a fallback. The texts are resolved at once, and the
 * result is handed to the header through a callback for when it exists.
 */
using System;
using Quarn;

namespace Paperlight;

/// <summary>The header follows the page that comes, before the old one is left.</summary>
public partial class PageContext
{
    private const string TournamentPage = "ArenaLeagueTournamentTop";

    /// <summary>Pages that open over others leave it as it is, and so does the way back from them.</summary>
    private void UpdateHeader(PageHierarchy.Data? nowPage, int nextPageIndex, PageData? nextPageData, PageSceneData? nextSceneData)
    {
        var scene = nextSceneData ?? currentSceneData;
        // On the way back there is no next page data, so this is the page being left, while page
        // below is the one returned to. Closing a popup therefore leaves the header alone.
        var over = nextPageData ?? nowPage?.pageData;
        var page = nextPageData ?? hierarchy.Get(nextPageIndex)?.pageData;
        if (nowPage is null || scene is null || page is null || over is { popup: true } or { modalOrModeless: true })
            return;
        // With no Header command on page or scene, the header keeps what it shows.
        if ((FindLast(page, "Header") ?? scene.FindCommand("Header")) is not { } command)
            return;

        // No Back Button command means that there is a button; one whose first value is not true
        // or 1 removes it.
        var back = FindLast(page, "Back Button") ?? scene.FindCommand("Back Button");
        bool hasBack = back is null || IsTrue(back, 0);
        string title = Resolve(page.name == TournamentPage ? Utility.Text("Page_ArenaLeagueTournament_header", 0) : command.GetString(0));
        string message = Resolve(command.GetString(4));
        var (help, subTutorial, mode) = (IsTrue(command, 1), IsTrue(command, 2), (Header.Mode)command.GetInt(3));
        Header.WhenCreated(header =>
        {
            // Set before BeforeUpdate, so that the update already finds the new value.
            header.existBackBtn = hasBack;
            header.BeforeUpdate(title, help, subTutorial, mode, message);
        });
    }

    /// <summary>
    /// If a page names a command twice, the last one wins.
    /// </summary>
    private static CommandData? FindLast(PageData page, string name) => Array.FindLast(page.commands, command => command.name == name);

    /// <summary>
    /// Exact match: True with a capital counts as false.
    /// </summary>
    private static bool IsTrue(CommandData command, int index) => command.GetString(index) is "true" or "1";

    private static string Resolve(string text) => StringContainer.instance == null ? text : StringContainer.instance.PageString(text);
}
