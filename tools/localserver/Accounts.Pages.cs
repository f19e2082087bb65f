/*
 * Serves the HTML pages, chosen by the call's name. The link pages complete what OpenLink began:
 * "link" asks for consent, and "linked" uses up the session and records the device, after which
 * TagOf reports the tag for it.
 */
using System;
using System.Security.Cryptography;
using System.Text;
using System.Web;
using Paperlight;

namespace LocalServer;

/// <summary>The pages to read, and those of the account-link service.</summary>
public sealed partial class Accounts
{
    private Answer ShowPage(Call call)
    {
        var query = HttpUtility.ParseQueryString(call.Query);
        if (call.Name is "link" or "linked")
            return LinkPage(call.Name, query["session"] ?? "");
        if (call.Name is "news" or "letters" or "repairs" or "refunds")
            return Page($"<p>Here players would read about {call.Name}.</p>");
        var tag = query["tagname"] ?? "";
        // The k parameter must be the lower-case hex MD5 of PageProof followed by the tag name, so
        // a k made for one tag does not open the page for another.
        if (query["k"] != Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(NetworkSettings.PageProof + tag))))
            return Page("<p>This page opens only from the game.</p>");
        // Unlinks every device, not just the one that asks.
        if (call.Name == "delete")
            linkedDevices.Clear();
        var text = call.Name == "delete" ? "No device is linked any more" : "Here a form for the refund would stand";
        return Page($"<p>{text}, {HttpUtility.HtmlEncode(tag)}.</p>");
    }

    /// <summary>Here a person says that this device is theirs.</summary>
    private Answer LinkPage(string name, string link)
    {
        // Showing the question leaves the session in place, so this page can be reloaded before
        // the person agrees.
        if (name == "link" && linkSessions.ContainsKey(link))
            return Page($"<p>Are you {HttpUtility.HtmlEncode(Tag)}?</p><a href='/page/linked?session={link}'>Yes, link this device</a>");
        // TryRemove finds and takes the session in one step, so that of two simultaneous requests
        // only one links the device.
        if (name != "linked" || !linkSessions.TryRemove(link, out var uuid))
            return Page("<p>This page has been used already, or never was yours.</p>");
        linkedDevices[uuid] = link;
        return Page("<p>Linked. Go back to the game.</p>");
    }

    private static Answer Page(string text) =>
        new(200, Encoding.UTF8.GetBytes($"<!doctype html><title>Account link</title><body>{text}"), "text/html; charset=utf-8");
}
