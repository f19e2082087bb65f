using System;
using Engine;

namespace Quarn;

/// <summary>One page: what it is made of, how it comes and goes, and where its events lead.</summary>
[Authored]
public class PageData
{
    /// <summary>What transitions lead to. It is made from the name unless it is given.</summary>
    public Int4 guid;

    public string name = "";

    /// <summary>The class of the page where its template has none.</summary>
    public string className = "";

    /// <summary>A page through which a scene is entered. Only such a page may leave the old scene in place.</summary>
    public bool entrance;

    /// <summary>"[BACK_POINT]" leads here.</summary>
    public bool backPoint;

    public bool clearHistory;
    public bool resetMemory;
    public bool fadeOut;
    public bool keepFadeOut;

    /// <summary>Opens over the present page, which stays.</summary>
    public bool popup;

    /// <summary>Turns round what holds otherwise: that pop-ups keep touches from all below them, and other pages do not.</summary>
    public bool modalOrModeless;

    public bool noHistory;

    /// <summary>Goes as soon as a new page is entered from here.</summary>
    public bool alwaysDestroy;

    /// <summary>An entrance that is entered without leaving the present scene.</summary>
    public bool ignoreSceneChange;

    public bool resetMemoryLight;
    public bool resetMemoryOnLow;
    public CommandData[] commands = [];

    /// <summary>
    /// Authors write the page's own template here and what else it needs in <see cref="prefabs"/>, which then holds both.
    /// </summary>
    public string template = "";

    /// <summary>The first one is the page itself.</summary>
    public PrefabData[] prefabs = [];

    public TransitionData[] transitions = [];
    public StringData[] strings = [];

    /// <summary>The number of the page with that name; low ones stand for the ways back.</summary>
    public static Int4 GetGuid(string name)
    {
        int special = Array.IndexOf(PageSystemManager.specialNames, name);
        return special >= 0 ? new Int4(special, 0, 0, 0) : new Int4(StableHash.Of(name), name.Length, 0, 1);
    }

    public CommandData? FindCommand(string name) => CommandData.Find(commands, name);

    public TransitionData? FindTransition(string eventName) => Array.Find(transitions, transition => transition.eventName == eventName);

    public string? FindString(string key) => Array.Find(strings, text => text.key == key)?.text;

    internal void Connect()
    {
        if (guid == default)
            guid = GetGuid(name);
        if (template.Length > 0)
            prefabs = [new PrefabData { name = template }, .. prefabs];
        foreach (var transition in transitions)
        {
            if (transition.page.Length > 0)
                transition.nextPage = GetGuid(transition.page);
        }
    }

    [Authored]
    public class PrefabData
    {
        /// <summary>As the context that loads it understands it.</summary>
        public string name = "";

        /// <summary>Whether this is the name, or ends with it after a "/".</summary>
        public bool IsNamed(string shortName) =>
            name == shortName || (name.Length > shortName.Length && name[^(shortName.Length + 1)] == '/'
                && name.EndsWith(shortName, StringComparison.Ordinal));
    }

    /// <summary>Where an event leads.</summary>
    [Authored]
    public class TransitionData
    {
        public string eventName = "";

        /// <summary>The target's number. Authors write <see cref="page"/>.</summary>
        public Int4 nextPage;

        /// <summary>The target's name, or a way back such as "[BACK]".</summary>
        public string page = "";

        /// <summary>Decisions about this one change.</summary>
        public CommandData[] commands = [];
    }

    [Authored]
    public class StringData
    {
        public string key = "";
        public string text = "";
    }
}
