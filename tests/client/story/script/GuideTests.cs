/*
 * Holds the story guide's own examples to the rules of the checker, so that a script copied from
 * it plays. Two generated patterns cut the fenced blocks and the command table out of the
 * Markdown, and ScriptCheck must find no fault in either.
 */
using System;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using Paperlight.Tests.MasterData;
using Xunit;

namespace Paperlight.Tests.Story.Script;

/// <summary>Whoever writes their first tale copies it from the guide.</summary>
public sealed partial class GuideTests
{
    private readonly string guide = File.ReadAllText(Repository.Find("content/guides/stories.md"));

    [Fact]
    public void ItsTaleCanBePlayed()
    {
        string[] examples = [.. Examples().Matches(guide).Select(static match => match.Groups[1].Value)];
        string dialogue = examples.First(static text => text.StartsWith("key,name,", StringComparison.Ordinal));
        string script = examples.First(static text => text.Contains("\ntalk,1\n", StringComparison.Ordinal));
        Assert.Empty(ScriptCheck.FindFaults(script, dialogue));
        // The header row that marks the example yields no line, so five rows of speech must follow
        // it.
        Assert.Equal(5, StoryText.Read(dialogue).Count());
    }

    [Fact]
    public void ScriptsKnowItsWords()
    {
        string[] words = [.. Words().Matches(guide).Select(static match => match.Groups[1].Value)];
        // Table entries keep their sample arguments, so the names and labels these refer to are
        // declared around them.
        string script = $"chara,1000101,suzu\nchara,3000101,ren\nimage_ex,a/b,1,1,0,0,moon\n{string.Join('\n', words)}\n[UP]\n[SOUP]\n[ON]";
        Assert.Empty(ScriptCheck.FindFaults(script, "1,,,Hello."));
        // Without a match the check above would pass on nothing.
        Assert.Contains("end", words);
    }

    [GeneratedRegex(@"```\n(.*?)```", RegexOptions.Singleline)]
    private static partial Regex Examples();

    /// <summary>Rows of the table that begin with a word and say what it does.</summary>
    [GeneratedRegex(@"^\| `([a-z_.]+[^`]*)` \| [A-Z]", RegexOptions.Multiline)]
    private static partial Regex Words();
}
