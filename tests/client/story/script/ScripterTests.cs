/*
 * Plays small scripts through a SkitScripter and compares a written trace of which command began
 * in which frame. The constructor registers commands that only call Note, Step counts a frame and
 * then advances the host, and each test joins the trace into one string. With showsCells set, the
 * trace holds the arguments of each command instead of its frame. EndCmd.OnEnd notes the end of a
 * script in the same trace.
 */
using System;
using System.Collections.Generic;
using Engine;
using Engine.Testing;
using Skit;
using Xunit;

namespace Paperlight.Tests.Story.Script;

/// <summary>When the lines of a script begin, and with what arguments.</summary>
public sealed class ScripterTests : IDisposable
{
    private const int FramesPerSecond = 30;

    private readonly TestHost host = new();
    private readonly List<string> trace = [];
    private readonly SkitScripter scripter;
    private int frame;
    /// <summary>
    /// Has to be set before the script runs, since Note writes its entry at once.
    /// </summary>
    private bool showsCells;

    public ScripterTests()
    {
        var root = new SceneObject("page");
        root.Add<TutorialManager>();
        scripter = root.Add<SkitScripter>();
        // The first function returns Note's true, which lets a following line with a plus begin in
        // the same frame. The second returns false, and a line without a plus comes one frame
        // later.
        foreach (string word in new[] { "a", "b", "c", "suzu.move" })
            scripter.AddCommand(new FuncCmd(word, reader => Note(word, reader), static () => false));
        // Returns false on starting, so even a line with a plus waits for the next frame: "later"
        // in 1, "+a" in 2.
        scripter.AddCommand(new FuncCmd("later", reader => !Note("later", reader), static () => false));
        // A script says "skip" to get here: the word is replaced wherever it stands, which is why
        // "skipping" arrives as "controlping".
        scripter.AddCommand(new FuncCmd("control", reader => Note("control", reader), static () => false));
        EndCmd.OnEnd = () => Note("end", new Reader([]));
    }

    public void Dispose()
    {
        // Both are static and would carry over into the next test.
        EndCmd.OnEnd = null;
        SkitScripter.current = null;
        host.Dispose();
    }

    /// <summary>
    /// A label takes a frame of its own: with "jump,[B]" in frame 1 and [B] in 2, "b" begins in 3.
    /// One second of waiting is 30 frames, so "wait,1" in frame 1 lets "a" begin in 31.
    /// </summary>
    [Theory]
    [InlineData("a\nb\nc", "1 a, 2 b, 3 c, 4 end")]
    [InlineData("a\n+b\n+c\nb", "1 a, 1 b, 1 c, 2 b, 3 end")]
    [InlineData("wait,1\na", "31 a, 32 end")]
    [InlineData("wait,1\n+a\n+b\nc", "1 a, 1 b, 31 c, 32 end")]
    [InlineData("wait,0\n+a", "1 a, 2 end")]
    [InlineData("later\n+a", "1 later, 2 a, 3 end")]
    [InlineData("jump,[B]\na\n[B]\nb", "3 b, 4 end")]
    [InlineData("jump,end\na", "2 end")]
    [InlineData("random,[B],,[A]\n[A]\na\n[B]\nb", "3 b, 4 end")]
    [InlineData("random,,[B]\na\n[B]", "2 a, 4 end")]
    // Where nothing leads on, nothing more runs.
    [InlineData("[A]\na\njump,[A]\nb", "2 a")]
    [InlineData("a\n b\nc", "1 a")]
    [InlineData("a\n+[B]\nb", "1 a")]
    public void RunsEachLineInItsFrame(string script, string expected)
    {
        scripter.Play(script);
        Step(40);
        Assert.Equal(expected, string.Join(", ", trace));
    }

    [Theory]
    [InlineData("a,1,,3,\r\n\r\n#b\n,b\n", "a(1||3) end()")]
    [InlineData("a,\"1,2\",\"say \"\"yes\"\"\nor no\"", "a(1,2|say \"yes\"\nor no) end()")]
    [InlineData("skip,0\na,charaL,no skipping", "control(0) a(chara|no controlping) end()")]
    [InlineData("a\ntalk,end\nb", "a() end() b() end()")]
    public void ReadsWhatAuthorsWrite(string script, string expected)
    {
        showsCells = true;
        scripter.Play(script);
        Step(10);
        Assert.Equal(expected, string.Join(' ', trace));
    }

    /// <summary>The page stops the script inside its last line, and may begin the next one there.</summary>
    [Fact]
    public void AnEndThatBeginsAnotherScriptLosesNoLine()
    {
        EndCmd.OnEnd = () =>
        {
            // Cleared first, or the end of the second script would come back here and begin it
            // again.
            EndCmd.OnEnd = null;
            scripter.Stop();
            scripter.Play("b\n+c\na");
        };
        // The wait, "a" and the end share frame 1. Stopping drops the nine seconds and the old
        // "b", and the new script begins in frame 2.
        scripter.Play("wait,9\n+a\n+end\nb");
        Step(5);
        Assert.Equal("1 a, 2 b, 2 c, 3 a", string.Join(", ", trace));
    }

    [Fact]
    public void NothingGoesOnWhileThePageHoldsTheScript()
    {
        scripter.Play("wait,0.5\na\n[Next]\nb");
        scripter.Busy();
        Step(1);
        Assert.True(scripter.IsJump("[Next]"));
        scripter.UnBusy();
        Step(1);
        scripter.Pause();
        Step(FramesPerSecond);
        scripter.Resume();
        Step(1);
        scripter.Jump("[Next]");
        Step(3);
        // The script is held in frame 1, and the wait begins in 2. Its half second runs on through
        // the pause, so "a" comes with the first frame after it, 33. The label takes 34.
        Assert.Equal(["33 a", "35 b", "36 end"], trace);
        Assert.False(scripter.IsJump("[Next]"));
    }

    [Theory]
    [InlineData("a\n[CONTINUE]\nb", "3 b, 4 end")]
    [InlineData("a", "1 a, 2 end")]
    public void WhoeverComesBackGoesOnWhereTheScriptSays(string script, string expected)
    {
        TutorialManager.instance.isComeback = true;
        scripter.Play(script);
        Step(9);
        Assert.Equal(expected, string.Join(", ", trace));
        // The mark is used up by one start, whether or not the script has a [CONTINUE].
        Assert.False(TutorialManager.instance.isComeback);
    }

    [Fact]
    public void AFailureEndsOnlyItsLine()
    {
        host.ExpectsErrors = true;
        // Throws both when it is started and when it is asked whether it goes on.
        scripter.AddCommand(
            new FuncCmd("fails", static _ => throw new InvalidOperationException(), static () => throw new InvalidOperationException()));
        scripter.Play("fails\na");
        Step(5);
        Assert.Contains(trace, static line => line.EndsWith(" a", StringComparison.Ordinal));
    }

    private bool Note(string word, Reader reader)
    {
        trace.Add(showsCells ? $"{word}({string.Join('|', reader.items)})" : $"{frame} {word}");
        return true;
    }

    private void Step(int frames)
    {
        for (int i = 0; i < frames; i++)
        {
            // Counted before the host moves, so the first frame is 1.
            frame++;
            host.Step();
        }
    }
}
