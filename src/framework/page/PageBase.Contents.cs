using System;
using System.Collections;
using System.Globalization;
using Engine;

namespace Quarn;

/// <summary>What the page's data gives it: texts, commands, templates; and the movements of its template.</summary>
public partial class PageBase
{
    private const string LabelledText = "STR_";

    /// <summary>Texts of the template whose objects are called "STR_..." show the page's string of that name.</summary>
    public void SetupTextComponents(SceneObject? go)
    {
        if (go == null || hierarchyData is null)
            return;
        using var loan = Temporary.Borrow<Text>(out var texts);
        go.GetAllInChildren(texts, true);
        foreach (var text in texts)
        {
            if (!text.Name.StartsWith(LabelledText, StringComparison.Ordinal))
                continue;
            string content = GetString(text.Name);
            text.Content = content.Length > 0 ? content : $"??? ({text.Name})";
        }
    }

    /// <summary>A page string with its places filled in. One whose places are broken is given as it stands.</summary>
    public string GetString(string key, string? first = null, string? second = null, string? third = null)
    {
        if (FindString(key) is not { } format)
            return "";
        object?[] arguments = (first, second, third) switch
        {
            (_, _, not null) => [first, second, third],
            (_, not null, _) => [first, second],
            (not null, _, _) => [first],
            _ => [],
        };
        return arguments.Length == 0 ? format : Fill(format, arguments);
    }

    public CommandData? GetCommand(string name) => hierarchyData?.pageData?.FindCommand(name);

    /// <summary>A loaded template of the page by its name, or what follows its last "/".</summary>
    public virtual SceneObject? GetPrefab(string name) => hierarchyData?.GetLoadObject(name)?.GetPrefab();

    /// <summary>Plays a movement of the page's own object. The page can be busy until it ends.</summary>
    public void PlayTweenGroup(string group_name, bool is_busy = false, Action? on_complete = null) =>
        PlayTweenGroup(SceneObject, group_name, is_busy, on_complete);

    public void PlayTweenGroup(SceneObject? go, string group_name, bool is_busy = false, Action? on_complete = null) =>
        PlayTweenGroup(TweenGroup.Find(go, group_name), is_busy, on_complete);

    public void PlayTweenGroup(TweenGroup? group, bool is_busy = false, Action? on_complete = null)
    {
        if (group == null)
            return;
        if (!is_busy)
        {
            group.PlayTweens(on_complete);
            return;
        }

        bool isOver = false;
        Busy();
        group.PlayTweens(End);
        if (!group.IsActiveAndEnabled || !IsActiveAndEnabled)
            End();
        else
            StartRoutine(Watch());

        void End()
        {
            if (isOver)
                return;
            isOver = true;
            on_complete?.Invoke();
            Unbusy();
        }

        // A group may have no end, be hidden, or be played for someone else: the page must not stay busy then.
        IEnumerator Watch()
        {
            try
            {
                while (!isOver && group.IsActiveAndEnabled && group.isPlaying)
                    yield return null;
            }
            finally
            {
                if (Exists(this))
                    End();
            }
        }
    }

    public void ResetTweenGroup(string group_name) => ResetTweenGroup(SceneObject, group_name);

    public void ResetTweenGroup(SceneObject? go, string group_name)
    {
        if (TweenGroup.Find(go, group_name) is { } group)
            group.ResetTweens();
    }

    /// <summary>None without such a string.</summary>
    protected virtual string? FindString(string key) => hierarchyData?.pageData?.FindString(key) is { } text ? ProcessString(text) : null;

    /// <summary>Every page string goes through here.</summary>
    protected virtual string ProcessString(string text) => text;

    /// <summary>Texts come from tables and servers; one whose places are broken is shown unchanged.</summary>
    protected static string Fill(string format, params ReadOnlySpan<object?> arguments)
    {
        try
        {
            return string.Format(CultureInfo.InvariantCulture, format, arguments);
        }
        catch (FormatException)
        {
            return format;
        }
    }
}
