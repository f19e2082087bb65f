namespace Quarn;

/// <summary>For one page change an event can decide what otherwise the page's data decides.</summary>
public partial class PageEvent
{
    /// <summary>The name of the command that writes a decision: its kind and whether it holds.</summary>
    public const string ChangeCtrlCommandName = "_cc";

    public enum ChangeControlType
    {
        ClearHistory = 2,
        ResetMemory = 3,
        FadeOut = 4,
        KeepFadeOut = 5,
        NoHistory = 8,
        IgnoreSceneChange = 10,
        ResetMemoryLight = 20,
        ResetMemoryOnLow = 21,

        /// <summary>A target in another context is opened in the sender's.</summary>
        IgnoreContextChange = 26,

        /// <summary>Whether the canvas that is left is closed.</summary>
        CloseUI = 27,

        /// <summary>Whether the new page's canvas is opened.</summary>
        OpenUI = 28,

        DestroyAllPage = 29,

        /// <summary>The context comes first until it holds no page.</summary>
        Preferential = 30,
    }

    /// <summary>The kinds that this event decides, one bit each.</summary>
    public int changeControlUseFlags { get; set; }

    /// <summary>How it decides them.</summary>
    public int changeControlFlags { get; set; }

    public void SetChangeControlFlag(ChangeControlType type, bool value)
    {
        int bit = 1 << (int)type;
        changeControlUseFlags |= bit;
        changeControlFlags = value ? changeControlFlags | bit : changeControlFlags & ~bit;
    }

    /// <summary>Ignores commands of any other name.</summary>
    public void SetChangeControlFlag(CommandData? command)
    {
        if (command is { name: ChangeCtrlCommandName })
            SetChangeControlFlag((ChangeControlType)command.GetInt(0), command.GetInt(1) != 0);
    }

    /// <summary>Where two decide the same, the later one holds.</summary>
    public void SetChangeControlFlag(CommandData?[]? commands)
    {
        foreach (var command in commands ?? [])
            SetChangeControlFlag(command);
    }

    public bool GetChangeControlFlag(ChangeControlType type, bool def)
    {
        int bit = 1 << (int)type;
        return (changeControlUseFlags & bit) == 0 ? def : (changeControlFlags & bit) != 0;
    }
}
