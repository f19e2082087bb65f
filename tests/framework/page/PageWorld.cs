/*
 * Builds a complete page system from a small XML description and records, as short texts in one
 * shared list, each step that its pages, scenes and contexts go through. Recorded pages and scenes
 * call PageWorld.Step, which notes the step and then runs the action a test may have put in Steps
 * under that text. TestContext and TestManager only note, apart from the "before" step, and put
 * brackets around their texts. A test starts a change, lets Settle run frames until all is quiet,
 * and reads the order of events with Take.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Engine.Testing;
using static Quarn.PageHierarchy;

namespace Quarn.Tests.Pages;

/// <summary>A small page system. Its pages, scenes and contexts write down what happens to them.</summary>
internal sealed class PageWorld : IDisposable
{
    /// <summary>
    /// Pages hang below a scene, and contextName ties the scene to a context. Tests look pages up
    /// by these names, and the names also begin the records, so renaming one changes expected
    /// texts. The recorded class names are found through the TypeRegistry entries made in the
    /// constructor. Scenes without a className, such as Aside, leave no scene records.
    /// </summary>
    private const string Screens = """
        <PageSceneContainer>
          <contexts name="Main" uiSortID="2" />
          <contexts name="Side" uiSortID="4" />
          <contexts name="Top" uiSortID="5" />
          <contexts name="System" uiSortID="8" />
          <scenes name="One" contextName="Main" className="RecordedScene">
            <pages name="A" className="RecordedPage" backPoint="true">
              <transitions eventName="Next" page="B" />
              <transitions eventName="Aside" page="S" />
              <transitions eventName="AsideClosing" page="S"><commands name="_cc" args="27;1" /></transitions>
              <transitions eventName="AsideHere" page="S"><commands name="_cc" args="26;1" /></transitions>
              <transitions eventName="Faded" page="B"><commands name="_cc" args="4;1" /></transitions>
              <transitions eventName="Nowhere" page="" />
              <strings key="GREETING" text="Hello, {0}!" />
              <strings key="BROKEN" text="50 % {off" />
            </pages>
            <pages name="B" className="RecordedPage" />
            <pages name="C" className="RecordedPage" />
            <pages name="D" className="RecordedPage" fadeOut="true" />
            <pages name="Popup" className="RecordedPage" popup="true" />
            <pages name="Passing" className="RecordedPage" noHistory="true" />
            <pages name="Brief" className="RecordedPage" alwaysDestroy="true" />
          </scenes>
          <scenes name="Two" contextName="Main" className="RecordedScene">
            <pages name="X" className="RecordedPage" fadeOut="true" />
            <pages name="Guest" className="RecordedPage" entrance="true" ignoreSceneChange="true" />
            <pages name="Fresh" className="RecordedPage" clearHistory="true" />
          </scenes>
          <scenes name="Aside" contextName="Side"><pages name="S" className="RecordedPage" /></scenes>
          <scenes name="Dialogs" contextName="System">
            <pages name="SystemMessage" className="CommonDialogBase">
              <strings key="MESSAGE" text="Nothing to say." />
              <strings key="BUTTON1" text="OK" />
            </pages>
            <pages name="SystemYesNoCancel" className="RecordedPage" />
          </scenes>
        </PageSceneContainer>
        """;

    /// <summary>
    /// Shared by pages, scenes, contexts and the manager, so the order of entries is the order in
    /// which things happened across all of them.
    /// </summary>
    private readonly List<string> records = new();

    /// <summary>
    /// The initializer of Host runs before this body, so the test host exists before the first
    /// SceneObject is made. The recorded types have to be registered before the template that names
    /// them is loaded.
    /// </summary>
    public PageWorld()
    {
        TypeRegistry.AddAssembly(typeof(PageBase).Assembly);
        TypeRegistry.Add<RecordedPage>();
        TypeRegistry.Add<RecordedScene>();
        // Pools are static and outlive a test; clearing them keeps objects of an earlier world out
        // of this one.
        ObjectPoolBase.DeleteAllPools();
        UISystemManager.faderSortID = 16;
        _ = new SceneObject("UI").Add<UISystemManager>();
        Manager = new SceneObject("Pages").Add<TestManager>();
        // Has to come before Initialize, because CreateContext copies World into each context it
        // makes, and the contexts need it for their first note.
        Manager.World = this;
        // The text is compiled to bytes and loaded back, so the manager works on screens that went
        // through the packed form.
        var packed = new TemplateCompiler(static _ => null, static (_, _) => true).Compile(TemplateSource.Parse("screens", Screens));
        Manager.Initialize((PageSceneContainer)TemplateLoader.Load("screens", packed.Bytes, static _ => null));
    }

    public TestHost Host { get; } = new();

    public TestManager Manager { get; }

    /// <summary>What a page, scene or context does at a step, such as "B.OnInitialize" or "B<Tap>".</summary>
    public Dictionary<string, Func<IWork, IEnumerator?>> Steps { get; } = new();

    /// <summary>
    /// The cast holds because TestManager.CreateContext makes nothing but TestContext objects.
    /// </summary>
    public TestContext Main => (TestContext)Manager.mainContext!;

    public TestContext System => (TestContext)Manager.systemContext!;

    /// <summary>Names of the open pages of the main context, from the bottom to the top, and its history.</summary>
    public string State => $"{Names(Main)} | {string.Join(' ', Main.history.GetList())}";

    public void Dispose() => Host.Dispose();

    public static string Names(PageContextBase context) => string.Join(' ', context.hierarchy.dataList.Select(static data => data.name));

    /// <summary>
    /// Asks the contexts in turn and gives the first match. With no match First throws, so a wrong
    /// name fails at once instead of giving null.
    /// </summary>
    public PageBase Page(string name) => Manager.contexts.Select(context => context.FindPage(name)).First(static page => page != null)!;

    /// <summary>Opens pages one after another and forgets what was recorded.</summary>
    public void Open(params string[] pages)
    {
        foreach (string page in pages)
        {
            Main.Change(page);
            // Each change comes to rest before the next one is asked for, so the pages really open
            // one after another and build up the history.
            Settle();
        }

        records.Clear();
    }

    /// <summary>Runs frames until nothing changes any more.</summary>
    public void Settle(int most = 100)
    {
        for (int i = 0; i < most; i++)
        {
            // A frame runs before the first check, so even a quiet world advances by one frame,
            // and work that was only just asked for gets a chance to begin.
            Host.Step();
            // Three things count as unrest: a running change, automatic events still playing in
            // some context, and an event that is posted but not yet delivered.
            if (!Manager.isChanging && !Manager.isAutoEventPlayingAnywhere
                && Manager.contexts.All(static context => !context.isEventPosting))
                return;
        }

        // The records gathered so far go into the message and show at which step the pages got
        // stuck.
        throw new TimeoutException("The pages never come to rest. " + string.Join(' ', records));
    }

    /// <summary>What was recorded since the last call; only the steps of pages unless more is wanted.</summary>
    public string Take(bool all = false)
    {
        // The bracket alone decides what is left out, so records of scenes stay in along with
        // those of pages. The query is lazy and reads the list only in the Join below; clearing
        // the list before that would give an empty text.
        var taken = records.Where(record => all || !record.StartsWith('('));
        string text = string.Join(' ', taken);
        records.Clear();
        return text;
    }

    public void Note(string text) => records.Add(text);

    /// <summary>
    /// Notes the step before running its action, so whatever the action causes is recorded after
    /// it. A step without an entry in Steps gives null: nothing to wait for, or, in OnEvent, an
    /// event not taken.
    /// </summary>
    public IEnumerator? Step(IWork worker, string step)
    {
        Note(step);
        return Steps.GetValueOrDefault(step)?.Invoke(worker);
    }

    public sealed class TestManager : PageSystemManager
    {
        public PageWorld World = null!;

        /// <summary>
        /// Looks at all contexts, since Settle must not stop while any one of them still has events
        /// to play.
        /// </summary>
        public bool isAutoEventPlayingAnywhere => contexts.Any(static context => context.isAutoEventPlaying);

        /// <summary>
        /// Clears nothing and only leaves a mark, so a test can see at which point of a change the
        /// manager asked for it.
        /// </summary>
        protected internal override IEnumerator? DoClearMemoryLight(bool clear_asset_cache, Action? cb_complete)
        {
            World.Note("(light)");
            return null;
        }

        protected override PageContextBase CreateContext(int id, PageSceneContainer.ContextData data) => new TestContext { World = World };
    }
}

/// <summary>A context whose pages have no templates. It records in brackets.</summary>
internal sealed class TestContext : PageContextBase
{
    public PageWorld World = null!;

    /// <summary>Makes the object of a page; without it the page stays empty.</summary>
    public Func<SceneObject>? Main;

    /// <summary>
    /// Loads nothing. Together with IsLoadingPagePrefabs, which answers false, this lets a change
    /// go on without waiting for templates.
    /// </summary>
    protected internal override void LoadPagePrefabs(Data data) => Note($"load {data.name}");

    protected internal override bool IsLoadingPagePrefabs(Data data) => false;

    /// <summary>
    /// Asked when a page needs its object, so a test has to set Main before it opens that page.
    /// </summary>
    protected internal override SceneObject? GetMainObject(Data data) => Main?.Invoke();

    protected internal override bool IsNetworkBusy() => false;

    protected internal override void OnBeforeChangeCancel(
        Data? nowPage, int nextPageIndex, PageData? nextPageData, PageSceneData? nextSceneData)
    {
        Note("before");
        // Runs the action under "before" with this context as the worker. Its result is dropped,
        // so the action must do its work directly; the body of an iterator would never run.
        World.Steps.GetValueOrDefault("before")?.Invoke(this);
    }

    protected internal override void OnChangeStart() => Note("start");

    protected internal override void OnSceneChange(ref PageSceneBase? newScene) => Note("scene");

    /// <summary>
    /// Without a fade the record is "(light)", the same text that TestManager.DoClearMemoryLight
    /// writes, so only its place among the other records tells the two apart.
    /// </summary>
    protected internal override void OnAfterFadeOut(bool isSceneChange, bool isFadeOutNow) => Note(isFadeOutNow ? "dark" : "light");

    protected internal override void OnPageInitialize(Data newPage) => Note($"new {newPage.name}");

    protected internal override void OnAfterClearMemory(bool isClearMemory, bool isSceneChange, bool isFadeOutNow, Data? newPage) =>
        Note("cleared");

    protected internal override void OnPageFinalize(Data page) => Note($"finalize {page.name}");

    protected internal override void OnPagePretreat(Data page) => Note($"pretreat {page.name}");

    protected internal override void OnPageLeave(Data page) => Note($"leave {page.name}");

    protected internal override void OnPageReturn(Data page) => Note($"return {page.name}");

    protected internal override void OnBeforeFadeIn(bool isSceneChange, bool isFadeOutNow) => Note("show");

    protected internal override void OnChangeEnd() => Note("end");

    /// <summary>
    /// The opening bracket is what Take looks for when it leaves context records out.
    /// </summary>
    private void Note(string text) => World.Note($"({text})");
}

internal sealed class RecordedPage : PageBase
{
    /// <summary>
    /// The "?" covers a page that is not yet, or no longer, tied to an entry of the hierarchy.
    /// </summary>
    private string PageName => hierarchyData?.name ?? "?";

    /// <summary>
    /// The page system creates pages from their class name, so a page cannot be handed its world
    /// and finds it through the current manager. The cast needs that manager to be a TestManager.
    /// </summary>
    private PageWorld World => ((PageWorld.TestManager)PageSystemManager.instance).World;

    protected internal override IEnumerator? OnQueryFinal(PageEvent ev) => Step(".OnQueryFinal");

    protected internal override IEnumerator? OnPretreat(PageEvent ev) => Step(".OnPretreat");

    protected internal override IEnumerator? OnInitialize(PageEvent ev) => Step(".OnInitialize");

    protected internal override IEnumerator? OnPostProcess(PageEvent ev) => Step(".OnPostProcess");

    protected internal override IEnumerator? OnFinalize(PageEvent ev) => Step(".OnFinalize");

    protected internal override IEnumerator? OnLeave(PageEvent ev) => Step(".OnLeave");

    protected internal override IEnumerator? OnReturn(PageEvent ev) => Step(".OnReturn");

    protected internal override IEnumerator? OnBeforeFadeIn(PageEvent ev) => Step(".OnBeforeFadeIn");

    /// <summary>
    /// This method returns nothing, so an enumerator given by the action is dropped; only what the
    /// action does directly takes effect.
    /// </summary>
    protected internal override void OnPageStart() => Step(".OnPageStart");

    /// <summary>A step that gives something takes the event.</summary>
    protected internal override bool OnEvent(PageEvent ev) => Step($"<{ev.name}>") is not null;

    /// <summary>
    /// Writes the note without going through Step, so an entry in Steps cannot hook into a notice.
    /// Flags 1 and 4 together read "B!5".
    /// </summary>
    protected internal override void OnNotify(ulong flags) => World.Note($"{PageName}!{flags}");

    private IEnumerator? Step(string step) => World.Step(this, PageName + step);
}

/// <summary>
/// Begins its records with the scene's name and no bracket, as in "One.OnCreate", so Take returns
/// them even when all is false.
/// </summary>
internal sealed class RecordedScene : PageSceneBase
{
    private PageWorld World => ((PageWorld.TestManager)PageSystemManager.instance).World;

    protected internal override void OnCreate() => Step(".OnCreate");

    protected internal override void OnDelete() => Step(".OnDelete");

    protected internal override IEnumerator? OnQueryFinal(PageEvent ev) => Step(".OnQueryFinal");

    protected internal override IEnumerator? OnPretreat(PageEvent ev) => Step(".OnPretreat");

    protected internal override IEnumerator? OnInitialize(PageEvent ev) => Step(".OnInitialize");

    protected internal override IEnumerator? OnStartScene(PageEvent ev) => Step(".OnStartScene");

    protected internal override IEnumerator? OnPostProcess(PageEvent ev) => Step(".OnPostProcess");

    protected internal override IEnumerator? OnFinalize(PageEvent ev) => Step(".OnFinalize");

    private IEnumerator? Step(string step) => World.Step(this, pageSceneData.name + step);
}
