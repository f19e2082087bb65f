using System;
using System.Collections.Generic;
using System.Linq;
using Quarn;
using Xunit;

namespace Paperlight.Tests.Story;

/// <summary>A skip can come at any moment, also while something else is on its way.</summary>
public sealed class SkippingTests : IDisposable
{
    private const string Talks = "1,Suzu,1000101,One,,11,\n2,Kaede,2000101,Two,,10,\n3,,,Three,,,\n";

    private readonly Theatre theatre = new(false);

    public void Dispose() => theatre.Dispose();

    /// <summary>Neither what it says nor its music is heard, and the next part has its own words.</summary>
    [Fact]
    public void APartCanBeSkippedWhileTheScreenGrowsDarkForIt()
    {
        const int Music = 10020001;
        SkitTop.PlayChain(
            new(
                [.. new[] { "fade,in,0\ntalk,show\ntalk,1\n", $"bgm,play,{Music}\nfade,in,0.2\ntalk,show\ntalk,2\n",
                    "fade,in,0.2\ntalk,show\ntalk,3\n" }
                .Select(static text => new SkitTop.PlayData { commands = text, talks = Talks })]),
            null,
            null);
        theatre.WaitFor("the first words", () => theatre.Words == "One");
        theatre.WaitFor("the dark before the second part", static () =>
        {
            SkitTop.instanse!.SendEvent("BLOCKER", 0);
            return SkitTop.GetFader() is { isCover: true, isPlaying: true };
        });
        theatre.Run(0.1f);
        SkitTop.Skip();
        theatre.WaitFor("the third part", () =>
        {
            Assert.NotEqual("Two", theatre.Words);
            return theatre.Words == "Three";
        });
        Assert.NotEqual(Music, SoundManagerEx.instance.GetBGMID());
        var shown = new List<string>();
        theatre.Read(shown);
        Assert.Equal(["Three"], shown);
    }

    /// <summary>Also after a choice, which takes the button away for a while.</summary>
    [Fact]
    public void AMenuThatOnePartDoesNotWantIsBackInTheNext()
    {
        SkitTop.PlayChain(
            new([
                new SkitTop.PlayData { commands = "control,0\ntalk,show\ntalk,1\n", talks = Talks },
                new SkitTop.PlayData { commands = "talk,show\nchoice,Yes.:[Y]\n[Y]\ntalk,2\n", talks = Talks },
            ]),
            null,
            null);
        theatre.WaitFor("the first words", () => theatre.Words == "One");
        Assert.False(SkitTop.instanse!.go_MenuBtn!.Active);
        theatre.WaitFor("what follows the choice", () =>
        {
            var page = SkitTop.instanse!;
            page.SendEvent(page.IsChoice() ? page.c_Choice!.btn_Choices[0].clickEventName : "BLOCKER", 0);
            return theatre.Words == "Two";
        });
        Assert.True(SkitTop.instanse!.go_MenuBtn!.Active);
    }

    /// <summary>The other script takes neither the place of the next part nor that of its words.</summary>
    [Fact]
    public void AScriptThatGoesOnInAnotherIsSkippedWithIt()
    {
        SkitTop.PlayChain(
            new([
                new SkitTop.PlayData { commands = "talk,show\ntalk,1\njump_script,900020101\n", talks = Talks },
                new SkitTop.PlayData { commands = "talk,show\ntalk,2\ntalk,3\n", talks = Talks },
            ]),
            null,
            null);
        theatre.WaitFor("the first words", () => theatre.Words == "One");
        theatre.WaitFor("the other script", static () =>
        {
            SkitTop.instanse!.SendEvent("BLOCKER", 0);
            return SkitTop.scriptId == 900020101;
        });
        SkitTop.instanse!.End();
        var shown = new List<string>();
        theatre.Read(shown);
        Assert.Equal(["Two", "Three"], shown.Where(static words => words != "One"));
    }

    /// <summary>The page does not come any more, or a tap closes it, and the story is over.</summary>
    [Fact]
    public void AStoryCanBeSkippedWhileItOpensAPage()
    {
        for (int frames = 8; frames <= 60; frames += 3)
        {
            SkitTop.PlayInstance("talk,show\nwait,1\nguild_tournament_result,2\ntalk,1\n", Talks, null);
            theatre.WaitFor("the story", static () => SkitScripter.current != null);
            theatre.Host.Step(frames);
            SkitTop.Skip();
            theatre.WaitFor($"the end of the story skipped after {frames} frames", () =>
            {
                theatre.Host.Click(852f, 600f);
                return !SkitTop.isPlaying;
            });
        }
    }
}
