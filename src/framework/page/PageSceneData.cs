using Engine;

namespace Quarn;

/// <summary>Pages that belong together and are left together.</summary>
[Authored]
public class PageSceneData
{
    public string name = "";

    /// <summary>Where its pages are shown.</summary>
    public string contextName = "";

    /// <summary>The kind of <see cref="PageSceneBase"/> that watches over its pages; none when empty.</summary>
    public string className = "";

    public CommandData[] commands = [];
    public PageData[] pages = [];

    /// <summary>-1 when there is no such context.</summary>
    public int contextID => PageSystemManager.isValid ? PageSystemManager.instance.GetContextID(contextName) : -1;

    public CommandData? FindCommand(string name) => CommandData.Find(commands, name);
}
