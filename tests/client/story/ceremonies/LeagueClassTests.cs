/*
 * Shows the page for a change of league class and the icon of a guild title with the game's own
 * prefabs, and reads from the scene objects what is visible. The class test sends two class
 * numbers in a PageEvent, waits for the show and then taps it away. The badge test loads the
 * icon's template, sets it up and compares the names of its parts. The two Describe methods turn
 * objects into short texts, one for badges and one for a single star.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Paperlight.Tests.Story;
using Quarn;
using Xunit;

namespace Paperlight.Tests.Story.Ceremonies;

/// <summary>The shows of a new class, and what badges show, with the templates of the game.</summary>
public sealed class LeagueClassTests : IDisposable
{
    private readonly Theatre theatre = new(false);

    public void Dispose() => theatre.Dispose();

    /// <summary>Stars are counted from the left: "#" stays, "+" moves, "." is dark.</summary>
    [Theory]
    [InlineData(31, 33, "StarUp", "##++.")]
    [InlineData(33, 31, "StarDown", "##++.")]
    [InlineData(31, 31, "StarUp", "##...")]
    [InlineData(24, 30, "ClassUp", "")]
    [InlineData(30, 24, "ClassDown", "")]
    public void AnotherClassIsShownAsWhatItIs(int before, int after, string part, string stars)
    {
        int ended = 0;
        var ev = PageEvent.Get(null, "");
        // The order counts: first the class before, then the class after.
        ev.ints.Add(before);
        ev.ints.Add(after);
        PageManager.instance.systemContext!.Change("ArenaLeagueDirectingClass", ev);
        ArenaLeagueDirectingClass.OnEndPlay = () => ended++;
        ArenaLeagueDirectingClass? page = null;
        // The page opens some frames after Change, so the condition itself looks it up and keeps
        // it for the checks below.
        theatre.WaitFor("the show",
            () => (page = PageManager.instance.systemContext.FindPage<ArenaLeagueDirectingClass>()) != null && page.isPlaying);
        string[] parts = ["ClassUp", "StarUp", "ClassDown", "StarDown"];
        // Exactly one of the four parts may be active. The stars cannot tell the direction: 31 to
        // 33 and 33 to 31 both read "##++.", as two stars stay and two move.
        Assert.Equal([part], parts.Where(name => page!.Transform.Find(name)!.SceneObject.Active));
        if (stars.Length > 0)
            Assert.Equal(stars, string.Concat(Enumerable.Range(1, 5).Select(star => Describe(page!.Transform.Find(part)!, star))));

        // Nobody leaves before the end, and then a tap is enough.
        theatre.Host.Click(852f, 200f);
        theatre.WaitFor("the end of the show", () => !page!.isPlaying);
        // The early tap has neither closed the page nor made it report its end twice.
        Assert.Equal((1, true), (ended, page != null));
        theatre.Run(0.2f);
        theatre.Host.Click(852f, 200f);
        theatre.WaitFor("the way back", () => PageManager.instance.systemContext.hierarchy.count == 0);
        // Given back last, when the page that received it has gone.
        PageEvent.Release(ref ev!);
    }

    [Theory]
    [InlineData(10011001, 0, "Words12")]
    [InlineData(20013001, 3, "Medal Position Sign Words8")]
    [InlineData(20013001, 40, "Number Position Sign Words8")]
    [InlineData(20013001, 0, "Sign Words12")]
    [InlineData(30014001, 1, "League Medal Number Position")]
    [InlineData(30014001, 0, "League Number Sign Top")]
    [InlineData(40011001, 1, "")]
    public void ABadgeShowsWhatItsKindHas(int title, int param, string shown)
    {
        var loader = new SceneObject("loader").Add<AssetLoader>();
        var template = loader.Load<SceneObject>(new AssetPath("xor/one/ui_prefab/guildtitleicon"));
        // The template loads over several frames and has no asset to copy before that.
        theatre.WaitFor("the template", () => !template.isLoading);
        var icon = EngineObject.Instantiate(template.GetAsset<SceneObject>()!, UIManager.instance.canvasRoot).Get<GuildTitleIcon>()!;
        icon.Setup(title, param);
        theatre.WaitFor("its pictures", () => !AssetLoadManager.instance.isLoading);
        Assert.Equal(shown, Describe(icon));
        // Set up a second time on the same icon, so parts left over from the first title would
        // show up here.
        icon.SetUpCategoryGeneral(GuildTitleCategory.General, Rarity.N, "Nothing but words", 0);
        Assert.Equal("Words12", Describe(icon));
    }

    private static string Describe(GuildTitleIcon icon)
    {
        // Sorted and without repeats, so the expected texts list their parts in ordinal order,
        // however the prefab arranges them.
        var parts = new SortedSet<string>(StringComparer.Ordinal);
        var graphics = new List<Graphic>();
        icon.SceneObject.GetAllInChildren(graphics);
        foreach (var part in graphics)
        {
            // Climbs from the graphic to the icon, leaving out the icon itself, so the names of
            // the parts around a graphic are listed too.
            for (var at = part.Transform; at != icon.Transform; at = at.Parent!)
                parts.Add(at.Name);
        }

        // The ground is no mark of a kind; a badge with nothing else reads as "".
        parts.ExceptWith(["Ground"]);
        return string.Join(' ', parts);
    }

    /// <summary>
    /// A kept star wins over a moving one. For the moving star its first child is asked, and if
    /// both are off the star is dark.
    /// </summary>
    private static char Describe(Transform part, int star) =>
        part.Find($"Kept/{star}")!.SceneObject.Active ? '#' : part.Find($"Moving/{star}")!.GetChild(0).SceneObject.Active ? '+' : '.';
}
