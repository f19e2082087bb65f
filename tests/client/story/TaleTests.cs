using System.Collections.Generic;
using System.Linq;
using Quarn;
using Xunit;

namespace Paperlight.Tests.Story;

/// <summary>All tales as they ship.</summary>
public sealed class TaleTests
{
    /// <summary>As many answers as a story may offer.</summary>
    private const int MostAnswers = 4;

    private const int MenuMusic = 10020001;

    /// <summary>
    /// Whatever the player answers, something is said after it, and the last line is reached. The menus then sound as before: their tune at
    /// another volume would go on at that.
    /// </summary>
    [Fact]
    public void EveryTaleIsReadToItsEndAlongEachAnswer()
    {
        using var theatre = new Theatre(false);
        var ids = StoryContainer.instance.Rows().Select(static story => story.key)
            .Append(OutGameSettings.instance.tutorial.StoryId).ToArray();
        Assert.NotEmpty(ids);
        var output = new SilentOutput();
        SoundManagerBase.controller = output;
        theatre.WaitFor("the music of the title", static () => SoundManagerEx.instance.GetBGMID() > 0);
        SoundManagerEx.instance.ChangeBGM(MenuMusic);
        theatre.WaitFor("the music of the menus", () => output.Music.Name == $"bgm_{MenuMusic:d9}_m.sab");
        var menus = output.Music;
        foreach (int id in ids)
        {
            var ways = new HashSet<string>();
            for (int answer = 0; answer < MostAnswers; answer++)
            {
                int ended = 0;
                var shown = new List<string>();
                Assert.True(TaleReplay.Play(id, null, () => ended++), $"{id} cannot be played.");
                theatre.WaitFor($"the beginning of {id}", () => theatre.Words.Length > 0);
                theatre.Read(shown, answer);
                Assert.Equal((id, 1, 0, false), (id, ended, StoryManager.instance.storyId, StoryManager.instance.isMemories));
                Assert.True(shown.Count > 3, $"{id} says only {shown.Count} things.");
                theatre.WaitFor($"the music of the menus after {id}", () => output.Music == menus);
                if (!ways.Add(string.Join('\n', shown)))
                    break;
            }
        }
    }

    /// <summary>They point at pages that may not be there, and go on all the same.</summary>
    [Theory]
    [InlineData(800441001)]
    [InlineData(800441201)]
    [InlineData(800441901)]
    public void EveryHelpIsReadToItsEnd(int id)
    {
        using var theatre = new Theatre(false);
        int ended = 0;
        var shown = new List<string>();
        SkitTop.Play(id, null, _ => ended++, black_start: false, scene: 0);
        theatre.WaitFor("the beginning", () => theatre.Words.Length > 0);
        theatre.Read(shown);
        Assert.Equal(1, ended);
        Assert.True(shown.Count > 2);
    }
}
