/*
 * Plays short scripts through the real pages and checks what the player sees: words, figures,
 * covers, guides to real buttons, questions and what follows a story. A test starts a story with
 * PlayChain or PlayInstance, lets the theatre run until a condition holds, then taps, skips or
 * sends events to the page. Each story reports its end through a callback, and many tests count
 * these calls. The story page, the managers and the hooks are static, so a test must wait for the
 * page to be ready before it touches them.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using cache;
using Engine;
using proto;
using Quarn;
using Skit;
using Xunit;

namespace Paperlight.Tests.Story;

/// <summary>Stories in the game as it ships.</summary>
public sealed class PlayerTests : IDisposable
{
    /// <summary>
    /// The first column is the number that a talk command names and the fourth holds the words, so
    /// "talk,1" shows One. The third row has no speaker.
    /// </summary>
    private const string Talks = "1,Suzu,1000101,One,,11,\n2,Kaede,2000101,Two,,10,\n3,,,Three,,,\n";

    private readonly Theatre theatre = new(false);
    /// <summary>
    /// Each end that is reported adds an entry, so Assert.Single fails both when no end comes and
    /// when one comes twice.
    /// </summary>
    private readonly List<PageEvent> ends = [];

    public void Dispose() => theatre.Dispose();

    [Fact]
    public void AChainOfThreeEndsOnceWithTheLast()
    {
        var shown = new List<string>();
        SkitTop.PlayChain(Chain("talk,show\ntalk,1\n", "talk,show\ntalk,2\n", "talk,show\ntalk,3\n"), null, ends.Add);
        theatre.WaitFor("the first words", () => theatre.Words == "One");
        theatre.Read(shown);
        Assert.Equal(["One", "Two", "Three"], shown);
        var end = Assert.Single(ends);
        // Chain numbers its scripts from 1, so 3 says that the report came from the last script
        // and not from the first.
        Assert.Equal((3, "SkitTop"), (end.id, end.page));
    }

    [Fact]
    public void ASkipLeavesOutOneScriptAndNotTheNext()
    {
        var shown = new List<string>();
        SkitTop.PlayChain(Chain("chara,1000101,suzu\ntalk,show\ntalk,1\ntalk,3\n", "talk,show\ntalk,2\n"), null, ends.Add);
        theatre.WaitFor("the first words", () => theatre.Words == "One");
        // Fetched before the skip, since the next script makes no such figure and the test needs
        // this very object to see that it has gone.
        var first = SkitTop.instanse!.GetActor("suzu")!;
        SkitTop.Skip();
        theatre.WaitFor("the next words, without a tap", () => theatre.Words == "Two");
        Assert.False(first.SceneObject.ActiveInScene);
        theatre.Read(shown);
        // Three would be here if the skip had moved on by one line instead of leaving the whole
        // script.
        Assert.Equal(["Two"], shown);
        Assert.Single(ends);
    }

    /// <summary>A script that is not there, one that ends at once and one that leaves the pages free do not keep the others.</summary>
    [Fact]
    public void WhateverAScriptDoesTheNextOnePlays()
    {
        var shown = new List<string>();
        var chain = Chain("free,1\n", "end\n", "chara,2000101,kaede\nplace,kaede\ntalk,show\ntalk,2\n");
        // Put in second place, the missing script stands between the one that frees the pages and
        // the one that ends at once. Four entries are played, and one end is expected.
        chain.Insert(1, new SkitTop.PlayData { id = 123456789, scene = 0 });
        // Set before the chain starts, because the missing script is expected to report an error
        // while it plays.
        theatre.Host.ExpectsErrors = true;
        SkitTop.PlayChain(chain, null, ends.Add);
        theatre.WaitFor("the last words", () => theatre.Words == "Two");
        // The first script sets this and does not take it back, so it must have been reset before
        // the last one plays.
        Assert.False(SkitTop.isFree);
        Assert.True(SkitTop.instanse!.GetActor("kaede")!.SceneObject.ActiveInScene);
        theatre.Read(shown);
        Assert.Single(ends);
    }

    /// <summary>Nothing of the screen before it is seen again once the story is over.</summary>
    [Fact]
    public void AStoryCanTakeThePlaceOfAScreen()
    {
        SkitTop.PlayChain(Chain("talk,show\ntalk,1\n"), null, ends.Add, popup: false);
        theatre.WaitFor("the words", () => theatre.Words == "One");
        // With popup false the story becomes a page of the main context, where the title was,
        // instead of lying over it.
        Assert.Equal("SkitNormalTop", PageManager.instance.mainContext!.hierarchy.last!.name);
        theatre.Read([]);
        Assert.Equal(1, Assert.Single(ends).id);
        theatre.Run(1f);
        // The cover stays down after the end, even a second later, because what lies beneath is
        // the old screen. The change to another page lifts it.
        Assert.True(UIManager.instance.isFadeOut);
        PageManager.instance.mainContext.Change("MemoriesTop");
        theatre.WaitFor("the next screen", static () => !UIManager.instance.isFadeOut && !PageManager.instance.isChanging);
    }

    /// <summary>Whoever hears of the end may lead on at once: here to another story, and then to a screen.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhatFollowsAStoryInPlaceOfAScreenIsSeen(bool popup)
    {
        // The second story starts inside the callback of the first, while that one is still
        // closing. Its own callback then changes the page, again from within.
        SkitTop.PlayChain(Chain("talk,show\ntalk,1\n"), null, Follow, popup: false);
        foreach (string words in new[] { "One", "Two" })
        {
            // The words can be there while the screen is still covered, so both are awaited.
            // Otherwise the skip could hide a cover that never lifts.
            theatre.WaitFor(words, () => theatre.Words == words && !UIManager.instance.isFadeOut);
            SkitTop.Skip();
        }

        // Waits until the context has settled as well, since the name alone can be right while the
        // change is still going on.
        theatre.WaitFor("the next screen",
            static () => PageManager.instance is { isQuiet: true, mainContext.hierarchy.last.name: "MemoriesTop" });
        Assert.False(UIManager.instance.isFadeOut);

        void Follow(PageEvent ev) => SkitTop.PlayChain(Chain("talk,show\ntalk,2\n"), null, Leave, popup: popup);

        static void Leave(PageEvent ev) => PageManager.instance.mainContext!.Change("MemoriesTop");
    }

    /// <summary>Whether that page has gone again or not.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AnotherStoryFollowsWhenAPageCameOverTheFirst(bool closes)
    {
        SkitTop.PlayChain(Chain("talk,show\ntalk,1\n"), null, ends.Add, popup: false);
        theatre.WaitFor("the words", () => theatre.Words == "One");
        Change("Option");
        // Naming the page that lies below leads back to it, so in this case the story is on top
        // again when it ends.
        if (closes)
            Change("SkitNormalTop");
        // The story can be read to its end even with the other page over it, and the next one must
        // still come into view.
        theatre.Read([]);
        SkitTop.PlayChain(Chain("talk,show\ntalk,2\n"), null, ends.Add, popup: false);
        theatre.WaitFor("the next words", () => theatre.Words == "Two");

        void Change(string name)
        {
            // Waits for the change to finish, so that the next step does not meet a page that is
            // half open.
            PageManager.instance.mainContext!.Change(name);
            theatre.WaitFor(name, static () => !PageManager.instance.isChanging);
        }
    }

    [Fact]
    public void EveryHookIsFreeAgainOnceThePageHasClosed()
    {
        SkitTop.PlayInstance("talk,show\ntalk,1\n", Talks, ends.Add);
        theatre.WaitFor("the words", () => theatre.Words == "One");
        // While the page is open each hook must be set. Comparing names with an empty list, rather
        // than counting, makes a failure say which hook it was.
        Assert.Empty(Hooks.Where(static hook => hook.GetValue(null) is null).Select(Describe));
        theatre.Read([]);
        Assert.Empty(Hooks.Where(static hook => hook.GetValue(null) is not null).Select(Describe));
        // A story played from plain text has no number of its own and reports -1.
        Assert.Equal(-1, Assert.Single(ends).id);
    }

    [Fact]
    public void NothingOfAStoryStaysWhenItsPageIsTakenAway()
    {
        SkitTop.PlayInstance("talk,show\ntalk,1\n", Talks, ends.Add);
        theatre.WaitFor("the words", () => theatre.Words == "One");
        // The story lies in a context of its own here, and this closes all of that context without
        // the script reaching its end.
        PageManager.instance.skitContext!.Change("[BACK_ALL]");
        theatre.WaitFor("the end", static () => !SkitTop.isPlaying);
        theatre.Run(0.1f);
        Assert.False(UIManager.instance.canvasContainer.GetCanvasItem("Front", out _));
        // The caller is still told of the end, once, though nobody read or skipped to it.
        Assert.Single(ends);
    }

    /// <summary>The real button is seen again, whether it was pressed or the story was left.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AGuideLeadsToARealButton(bool presses)
    {
        var button = PageManager.instance.mainContext!.topPage!.Transform.Find("Title/Menu")!.SceneObject;
        theatre.WaitFor("the title's menu", () => button.ActiveInScene);
        SkitTop.PlayInstance("control,0\nmodal_btn,TitleMenu\ntalk,show\ntalk,1\n", Talks, ends.Add);
        // Alive leaves out a page that is missing or already destroyed, so the condition can be
        // asked on each turn while the page is still loading.
        theatre.WaitFor("the guide", static () => SkitTop.instanse.Alive is { } page && page.IsChoice());
        var sheet = button.GetInChildren<Graphic>()!;
        // The real button is made invisible while the guide is up, so the test needs its graphic
        // and cannot go by whether the object is active.
        Assert.Equal(0f, sheet.Renderer.Alpha);
        theatre.Run(1f);
        if (presses)
            theatre.Tap(button.RectTransform);
        else
            SkitTop.Skip();
        // Both ways out must give the button back. Forgetting the skip would leave the title
        // without a visible menu.
        theatre.WaitFor("the button", () => sheet.Renderer.Alpha == 1f);
        theatre.Read([]);
        theatre.Run(1f);
        // The tap has to do what the real button does, which is to open the agreement. A skip must
        // not press it on the way out.
        Assert.Equal(presses ? "Agreement" : "TitleTop", PageManager.instance.mainContext!.hierarchy.last!.name);
    }

    /// <summary>It is one of several, as tabs are, and changes only when it is touched.</summary>
    [Fact]
    public void AGuideLeadsToASwitch()
    {
        var toggle = AddTab();
        SkitTop.PlayInstance("toggle,tab\ntalk,show\ntalk,1\n", Talks, ends.Add);
        theatre.WaitFor("the guide", static () => SkitTop.instanse.Alive is { } story && story.IsChoice());
        // Pointing at the switch must leave it on; the tap further down is what turns it off.
        Assert.True(toggle.IsOn);
        theatre.Run(0.5f);
        theatre.Tap(toggle.RectTransform);
        theatre.WaitFor("the words", () => theatre.Words == "One");
        Assert.False(toggle.IsOn);
    }

    [Theory]
    [InlineData("modal")]
    [InlineData("modal_obj")]
    public void AGuideToAPartLeavesItsSwitchesAsTheyAre(string kind)
    {
        var toggle = AddTab();
        SkitTop.PlayInstance($"{kind},tab\n", Talks, ends.Add);
        theatre.WaitFor("the guide", static () => SkitTop.instanse.Alive is { } story && story.IsChoice());
        // The switch begins lit, so a guide that pressed or reset what it points at would show
        // here as off.
        Assert.True(toggle.IsOn);
    }

    [Fact]
    public void AStoryGoesOnWhenThePlayerHasSeenTheReward()
    {
        // The reward has to be queued before the story starts, as open_reward shows what is
        // waiting.
        RewardManager.instance.AddReward([new RewardSimple { type = RewardType.Money, num = 500 }]);
        SkitTop.PlayInstance("talk,show\nopen_reward\ntalk,1\n", Talks, ends.Add);
        theatre.WaitFor("the reward", static () => PageManager.instance.systemContext!.topPage is { isQuiet: true });
        theatre.Run(0.5f);
        // Half a second on there are still no words, so the script is held by the reward page and
        // not by a short delay.
        Assert.Equal("", theatre.Words);
        PageManager.instance.systemContext!.Change("[BACK]");
        theatre.WaitFor("the words", () => theatre.Words == "One");
    }

    /// <summary>The words go to where they do not cover it, and each tap reads on.</summary>
    [Theory]
    [InlineData("Title/Menu", false)]
    [InlineData("Title/Facts", true)]
    public void WhatIsSpokenOfStaysInTheLight(string name, bool isLow)
    {
        var part = PageManager.instance.mainContext!.topPage!.Transform.Find(name)!.SceneObject;
        theatre.WaitFor("the title", () => part.ActiveInScene);
        // The words of the first talk stand there while the part is lit, and the second talk comes
        // when the light has gone.
        SkitTop.PlayInstance($"control,0\ntalk,show\nmodal_obj,{name}\n+talk,1\ntalk,2\n", Talks, ends.Add);
        theatre.WaitFor("the words", () => theatre.Words == "One");
        var page = SkitTop.instanse!;
        var own = part.GetInChildren<Graphic>()!;
        var window = page.go_TextBase!.RectTransform;
        // Some taps may just finish the line, so their number is left open. The check inside fails
        // when One is still there after three taps.
        for (int taps = 0; theatre.Words == "One"; taps++)
        {
            Assert.Equal((true, 0f), (page.IsChoice(), own.Renderer.Alpha));
            // The text window moves above 200 for a part low on the screen and stays down for one
            // that is higher up.
            Assert.Equal(isLow, window.AnchoredPosition.Y > 200f);
            Assert.True(taps < 3);
            theatre.Tap(page.RectTransform);
            theatre.Run(0.2f);
        }

        // With the next words the part is drawn by itself again, and the window returns to its
        // usual place.
        Assert.Equal(("Two", false, 1f), (theatre.Words, page.IsChoice(), own.Renderer.Alpha));
        Assert.True(window.AnchoredPosition.Y < 200f);
        theatre.Read([]);
    }

    /// <summary>A touch on the card counts as one on the list below the story.</summary>
    [Fact]
    public void AGuideLeadsToACardInAList()
    {
        const int Card = 100111001;
        var page = PageManager.instance.mainContext!.topPage!;
        // The template loads in the background, so it cannot be used until the wait below has seen
        // the asset.
        var load = PageManager.instance.loader.Load<SceneObject>(PageContext.GetTemplatePath("CharacterThumbnail"));
        theatre.WaitFor("the thumbnail", () => load.GetAsset<SceneObject>() != null);
        // Another card, 100211001, is made first, so a guide that took the first thumbnail it
        // found would choose the wrong one.
        foreach (int card in new[] { Card + 100000, Card })
        {
            var thumbnail = EngineObject.Instantiate(load.GetAsset<SceneObject>()!, page.Transform).Get<CharacterThumbnail>()!;
            thumbnail.icon.SetBattle(card);
            // The wanted card alone has an event, so reaching the agreement proves that the touch
            // arrived at this button.
            thumbnail.btn!.clickEventName = card == Card ? "TitleMenu" : "";
        }

        SkitTop.PlayInstance($"control,0\nchara_tmb,{Card}\ntalk,show\ntalk,1\n", Talks, ends.Add);
        theatre.WaitFor("the guide", static () => SkitTop.instanse.Alive is { } story && story.IsChoice());
        theatre.Run(1f);
        theatre.Tap(page.SceneObject.GetInChildren<CharacterThumbnail>()!.btn!.RectTransform);
        theatre.Read([]);
        theatre.Run(1f);
        Assert.Equal("Agreement", PageManager.instance.mainContext!.hierarchy.last!.name);
    }

    /// <summary>The player sees neither how the scene is set, nor a window without words, nor old words in a new scene.</summary>
    [Fact]
    public void ASceneIsUncoveredWhenItIsReady()
    {
        SkitTop.PlayInstance(
            "stage,#ffffff\nwait,0.2\nfade,in,0.2\ntalk,show\nwait,0.2\ntalk,1\nfade,out,0.1\nfade,in,0.1\nwait,0.2\ntalk,2\n", Talks,
            ends.Add);
        theatre.WaitFor("the stage", static () => SkitTop.instanse is { img_Stage.Color.A: > 0f });
        // The stage is already painted but still covered, so the player does not watch it being
        // set.
        Assert.True(SkitTop.GetFader()!.isCover);
        List<string> seen = [""];
        // The condition doubles as a recorder: on each turn it notes the window if it has changed,
        // then asks the page to read on.
        theatre.WaitFor("the end", () =>
        {
            // The first test catches a page that was never made, and the second one that is
            // destroyed while the reference still exists.
            if (SkitTop.instanse is not { } page || page == null)
                return !SkitTop.isPlaying;
            // The brackets tell an open window without words, "[]", from a closed one, "". The
            // first of these must not turn up.
            string window = page.go_TextBase is { ActiveInScene: true } ? $"[{theatre.Words}]" : "";
            if (seen[^1] != window)
                seen.Add(window);
            page.SendEvent("BLOCKER", 0);
            return false;
        });
        // The empty entry in the middle is the change of scene: the window closes under the cover
        // and comes back with Two, not with One.
        Assert.Equal(["", "[One]", "", "[Two]", ""], seen);
    }

    [Fact]
    public void WhatHappenedToAFigureEndsWithItsScript()
    {
        // Leaves the figure dark, faded out and with face 14. The next script uses the same name,
        // so anything left over would be seen on it.
        const string Dark = "chara,1000101,suzu,14\nsuzu.silhouette,on,0\nsuzu.fade,out,0\ntalk,show\ntalk,1\n";
        SkitTop.PlayChain(Chain(Dark, "chara,1000101,suzu,12\nplace,suzu\ntalk,show\ntalk,3\n"), null, ends.Add);
        theatre.WaitFor("the first words", () => theatre.Words == "One");
        SkitTop.Skip();
        theatre.WaitFor("the next words", () => theatre.Words == "Three");
        theatre.Run(0.5f);
        var suzu = SkitTop.instanse!.GetActor("suzu")!;
        // A silhouette has no colour, so some red in the base picture shows that it is off. The
        // alpha and the ending _12 do the same for the fade and the face.
        Assert.True(suzu.SceneObject.ActiveInScene && suzu.img_Diff!.SceneObject.ActiveInScene && suzu.img_Base!.Color.R > 0f);
        Assert.Equal(1f, suzu.cmp_Actor!.Alpha);
        Assert.EndsWith("_12", suzu.img_Diff.Sprite!.Texture.Name);
    }

    [Fact]
    public void AMissingPictureLeavesTheSceneAsItIs()
    {
        theatre.Host.ExpectsErrors = true;
        SkitTop.PlayInstance("image_ex,xor/one/no/picture,9,9,0,0,card\ntips,7\ntalk,show\ntalk,1\n", Talks, ends.Add);
        theatre.WaitFor("the words", () => theatre.Words == "One");
        var page = SkitTop.instanse!;
        // The object named card is made all the same, but its image is switched off, so no blank
        // sheet covers the scene.
        Assert.False(page.go_Container!.Transform.Find("card")!.SceneObject.Get<RawImageEx>()!.Enabled);
        // The search takes in inactive objects too, as the picture may be hidden at this point.
        Assert.False(page.go_TipsImage!.GetInChildren<SplitAlphaRawImage>(true)!.Enabled);
    }

    [Fact]
    public void AFilmThatFailsLeavesTheOneThatPlays()
    {
        theatre.Host.ExpectsErrors = true;
        // The second film is not there and fails while the first is on. The script must go on to
        // its words all the same.
        SkitTop.PlayInstance("movie,play,op_short,1\nmovie,play,lost\ntalk,show\ntalk,1\n", Talks, ends.Add);
        theatre.WaitFor("the words", () => theatre.Words == "One");
    }

    [Fact]
    public void AQuestionIsThereAgainAfterALookAtTheScene()
    {
        SkitTop.PlayInstance("talk,show\ntalk,1\nchoice,Yes.:[Y]\n[Y]\ntalk,2\n", Talks, ends.Add);
        var page = OpenQuestion();
        // Hiding takes away the question and the front layer together, which leaves the bare
        // scene.
        page.SendEvent("Hide", 0);
        theatre.Run(0.5f);
        Assert.False(page.IsChoice() || page.go_Front!.Active);
        // The same event that reads on elsewhere just brings the question back here. It must do so
        // at once, as no time passes before the check.
        page.SendEvent("BLOCKER", 0);
        Assert.True(page.IsChoice() && page.go_Front!.Active && !page.go_MenuBtn!.Active);
        var shown = new List<string>();
        theatre.Read(shown);
        Assert.Equal(["One", "Two"], shown);
    }

    /// <summary>The sheet of buttons has gone, and the button that opens it is there again.</summary>
    [Fact]
    public void AQuestionCanBeLeftOut()
    {
        // The label sends a skip to [Z] instead of the end. Talk 3 lies between the question and
        // that place, so Two shows that the answer was jumped over.
        SkitTop.PlayInstance("label,skip,[Z]\ntalk,show\ntalk,1\nchoice,Yes.:[Y]\n[Y]\ntalk,3\n[Z]\ntalk,2\n", Talks, ends.Add);
        var page = OpenQuestion();
        page.SendEvent("Menu", 0);
        theatre.Run(0.5f);
        page.SendEvent("Skip", 0);
        theatre.WaitFor("the words after it", () => theatre.Words == "Two");
        theatre.Run(0.5f);
        Assert.True(page.go_MenuBtn!.Active);
        // The sheet slides out to the side, so its position tells whether it has gone.
        Assert.True(page.go_MenuBase!.RectTransform.AnchoredPosition.X > 500f);
        // The label has been passed by now, so this skip ends the story.
        page.SendEvent("Skip", 0);
        theatre.WaitFor("the end", static () => !SkitTop.isPlaying);
    }

    private static ToggleEx AddTab()
    {
        var page = PageManager.instance.mainContext!.topPage!;
        var tab = new SceneObject("tab", page.Transform, true);
        tab.Add<ImageEx>();
        var toggle = tab.Add<ToggleEx>();
        (toggle.IsOn, toggle.Group) = (true, page.SceneObject.Add<ToggleGroup>());
        // Without this a group keeps one switch lit, and a tap on its single member could not turn
        // it off.
        toggle.Group.AllowNone = true;
        return toggle;
    }

    private SkitTop OpenQuestion()
    {
        theatre.WaitFor("the question", static () =>
        {
            if (SkitTop.instanse is not { } page || page == null)
                return false;
            // Reads on just until the question is open, since the event has another effect on a
            // question. The second look saves a turn when it opens at once.
            if (!page.IsChoice())
                page.SendEvent("BLOCKER", 0);
            return page.IsChoice();
        });
        return SkitTop.instanse!;
    }

    /// <summary>
    /// Finds the hooks by reflection, so a new one is covered without a change here: public static
    /// properties of a delegate type that can be written. Open generic types are left out because
    /// their static values cannot be read, and FlattenHierarchy brings in those that a class
    /// inherits from a base.
    /// </summary>
    private static IEnumerable<PropertyInfo> Hooks =>
        typeof(ICommand).Assembly.GetTypes()
            .Where(static type => (type.Namespace == "Skit" || type == typeof(SkitScripter)) && !type.IsGenericTypeDefinition)
            .SelectMany(static type => type.GetProperties(BindingFlags.Static | BindingFlags.Public | BindingFlags.FlattenHierarchy))
            .Where(static property => typeof(Delegate).IsAssignableFrom(property.PropertyType) && property.CanWrite);

    private static string Describe(PropertyInfo hook) => $"{hook.DeclaringType!.Name}.{hook.Name}";

    /// <summary>
    /// The scripts share the same talks and are numbered by position from 1, which lets a test tell
    /// from the id in the end event which script sent it.
    /// </summary>
    private static Lenient.List<SkitTop.PlayData> Chain(params string[] scripts) =>
        new([.. scripts.Select(static (text, index) => new SkitTop.PlayData { commands = text, talks = Talks, id = index + 1 })]);
}
