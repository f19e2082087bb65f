using System;
using System.Globalization;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>
/// How the layers below the pages reach the player. The page system puts its own answers into <see cref="Current"/>. While
/// nobody does, a message goes to the log and counts as read, a question is answered with no, a web page counts as seen.
/// </summary>
public class GameScreens
{
    public static GameScreens Current { get; set; } = new();

    /// <summary>One of the network's messages is on screen.</summary>
    public bool isNetworkMessage { get; set; }

    public virtual bool IsBusy => false;

    /// <summary>A question about something that could not be loaded is on screen.</summary>
    public virtual bool IsLoadError => false;

    /// <summary>The in-app browser lies on top.</summary>
    public virtual bool IsOpenWebView => false;

    /// <summary>The page that the player's present scene began with.</summary>
    public virtual string FirstPage => "";

    /// <summary>The home page is open, with nothing on it.</summary>
    public virtual bool IsAtHome => false;

    /// <summary>The text of an entry and number of the text table; empty when there is none.</summary>
    public virtual string Text(string key, int number) =>
        EngineObject.Exists(StringContainer.instance) ? StringContainer.instance.Get(key, number) : "";

    /// <summary>Shows a text on the system page of that name and tells when it was closed.</summary>
    public virtual void Message([PageName] string page, string text, Action? closed, string? title = null)
    {
        Log.Warning(text);
        closed?.Invoke();
    }

    public virtual void Question(string text, Action<bool> answer)
    {
        Log.Warning(text);
        answer(false);
    }

    /// <summary>Says why something could not be saved, and lets the player try again or leave it.</summary>
    public virtual void SaveError(string text, Action again, Action? left)
    {
        Log.Warning(text);
        left?.Invoke();
    }

    /// <inheritdoc cref="SaveError(string, Action, Action?)"/>
    public void SaveError(Exception refusal, Action again, Action? left) => SaveError(WhyNotSaved(refusal), again, left);

    /// <summary>In words for the player.</summary>
    public string WhyNotSaved(Exception refusal) => Text("save_error", SafeFile.IsDiskFull(refusal) ? 1 : 2);

    /// <summary>Has the preferences reach the disk now, and tells the player when it will not take them.</summary>
    public void SavePreferences()
    {
        if (!Preferences.Flush(out var refusal))
            SaveError(refusal!, static () => Current.SavePreferences(), null);
    }

    public virtual void WebPage(WebViewSetting page, Action closed) => closed();

    /// <summary>Opens an address in the in-app browser.</summary>
    public virtual void Browser(string? title, string? subTitle, string url, Action? closed, bool isReturnTop) => closed?.Invoke();

    /// <summary>Tells whether a page can be reached. One that comes with the game always can.</summary>
    public virtual void CheckAccess(string url, Action<bool> answer) => answer(true);

    public virtual void CloseWebView()
    {
    }

    /// <summary>Opens a page in the main context; all pages that are open go when <paramref name="alone"/> is set.</summary>
    public virtual void ChangePage([PageName] string page, bool alone = false)
    {
    }

    /// <summary>Opens the profile of another player.</summary>
    public virtual void OpenProfile(int userid)
    {
    }

    /// <summary>Goes back to the home page without fading.</summary>
    public virtual void BackToHome(Action arrived) => arrived();

    /// <summary>The home page reads again what it shows.</summary>
    public virtual void ReloadHome()
    {
    }

    /// <summary>Starts the game anew without ending the program.</summary>
    public virtual void ForceReset()
    {
    }

    /// <summary>Opens the page that starts the game anew after a login error.</summary>
    public virtual void OpenSystemReset()
    {
    }

    /// <summary>Lets go of what can be loaded again.</summary>
    public virtual void ClearMemory(Action? done = null) => done?.Invoke();

    /// <summary>Shows a message of the network and marks the time it is open.</summary>
    public void NetworkMessage([PageName] string page, string text, Action closed)
    {
        isNetworkMessage = true;
        Message(page, text, () =>
        {
            isNetworkMessage = false;
            closed();
        });
    }

    /// <inheritdoc cref="NetworkMessage"/>
    public void NetworkQuestion(string text, Action<bool> answer)
    {
        isNetworkMessage = true;
        Question(text, yes =>
        {
            isNetworkMessage = false;
            answer(yes);
        });
    }

    /// <summary>One of the network's own texts. One whose placeholders are broken is shown as it stands.</summary>
    public string NetworkText(int number, params object[] arguments)
    {
        var text = Text("system", number);
        if (text.Length == 0)
            return string.Join(' ', arguments);
        try
        {
            return string.Format(CultureInfo.InvariantCulture, text, arguments);
        }
        catch (FormatException)
        {
            return text;
        }
    }
}
