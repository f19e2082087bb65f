using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Engine.Testing;
using Qel;
using Quarn;

namespace Paperlight.Tests.Shell;

/// <summary>
/// The game's page manager with all its contexts. There is a page for every name that a test puts into the page data; those of no
/// other class note what they were opened with and which events reach them.
/// </summary>
internal sealed class PageStage : IDisposable
{
    private const string Contexts = "Normal Global Header Skit Chat Auto Download SystemTop LoadError Waiting System";

    /// <param name="scenes">The scenes of the page data, without their contexts.</param>
    /// <param name="setting">What the version changes about them.</param>
    public PageStage(string scenes, PageSceneSettings.Setting? setting = null)
        : this(() => Load<PageSceneContainer>(
            "<PageSceneContainer>"
            + string.Concat(Contexts.Split(' ').Select(static name => $"<contexts name='{name}' uiSortID='1' />"))
            + $"{scenes}</PageSceneContainer>"), null, setting)
    {
    }

    /// <summary>With the pages, the templates and the movements that are shipped.</summary>
    public PageStage(Screens screens)
        : this(() => screens.Load<PageSceneContainer>("xor/all/resident_settings/pagescene.data"), screens.GetTemplate)
    {
        EngineObject.Instantiate(screens.GetTemplate("UITweenManager")!);
    }

    /// <param name="screens">Gives the page data.</param>
    /// <param name="templates">Gives the template of a page by its name.</param>
    /// <param name="setting">What the version changes about them.</param>
    public PageStage(Func<PageSceneContainer> screens, Func<string, SceneObject?>? templates = null,
        PageSceneSettings.Setting? setting = null)
    {
        TypeRegistry.Add<NotedPage>();
        ObjectPoolBase.DeleteAllPools();
        NotedPage.Notes = Notes;
        UISystemManager.faderSortID = 16;
        Root = new SceneObject("game");
        Root.Add<OutGameSettings>();
        Root.Add<SoundSettings>();
        Root.Add<HttpClient>();
        Root.Add<Network>();
        Root.Add<GameManager>();
        Root.Add<UserManager>();
        var ui = new SceneObject("UI");
        ui.Add<UISystemManager>();
        var manager = ui.Add<TestManager>();
        manager.Templates = templates;
        Manager = manager;
        Manager.Initialize(screens(), setting);
    }

    public TestHost Host { get; } = new();

    public SceneObject Root { get; }

    public PageManager Manager { get; }

    /// <summary>What pages and managers were told, in order.</summary>
    public List<string> Notes { get; } = new();

    public PageContext Main => (PageContext)Manager.mainContext!;

    public PageContext System => (PageContext)Manager.systemContext!;

    /// <summary>The pages of a scene, by their names.</summary>
    public static string Scene(string name, string context, params string[] pages) =>
        $"<scenes name='{name}' contextName='{context}'>"
        + string.Concat(pages.Select(static page => $"<pages name='{page}' className='{nameof(NotedPage)}' />")) + "</scenes>";

    public static T Load<T>(string xml) where T : DataAsset
    {
        var packed = new TemplateCompiler(static _ => null, static (_, _) => true).Compile(TemplateSource.Parse("test", xml));
        return (T)TemplateLoader.Load("test", packed.Bytes, static _ => null);
    }

    public void Dispose()
    {
        EngineObject.DestroyNow(Manager.SceneObject);
        EngineObject.DestroyNow(Root);
        Host.Dispose();
    }

    /// <summary>From now on the sounds, backgrounds and effects that pages ask for are noted, and nothing loads.</summary>
    public void NoteManagers()
    {
        Root.Add<NotedSounds>().Notes = Notes;
        Root.Add<NotedBackground>().Notes = Notes;
        Root.Add<NotedEffects>().Notes = Notes;
    }

    public void Open(PageContextBase? context, params string[] pages)
    {
        foreach (string page in pages)
        {
            context!.Change(page);
            Settle();
        }

        Notes.Clear();
    }

    public void Settle()
    {
        for (int i = 0; i < 200; i++)
        {
            Host.Step();
            if (!Manager.isChanging
                && Manager.contexts.datas.Take(Manager.contexts.Count)
                .All(static context => !context.isEventPosting && !context.isAutoEventPlaying))
                return;
        }

        throw new TimeoutException("The pages never come to rest.");
    }

    /// <summary>Taps the middle of something that is seen, and waits for what comes of it.</summary>
    public void Tap(Transform part)
    {
        Touch(part);
        Settle();
    }

    /// <summary>Taps the middle of something that is seen. What comes of it may have to wait.</summary>
    public void Touch(Transform part)
    {
        var middle = UISystemManager.instance.uiCamera.WorldToScreen(
            part.TransformPoint(new Vector3(((RectTransform)part).Rect.Center, 0f)));
        Touch(middle.X, middle.Y);
    }

    /// <summary>Taps where no dialog reaches.</summary>
    public void TapBeside()
    {
        Touch(20f, Screen.Height / 2f);
        Settle();
    }

    /// <summary>What was noted since the last call.</summary>
    public string Take()
    {
        string text = string.Join(' ', Notes);
        Notes.Clear();
        return text;
    }

    private void Touch(float x, float y)
    {
        Host.Click(x, y);
        Host.Step(10);
    }

    public static string Names(PageContextBase? context) =>
        string.Join(' ', context!.hierarchy.dataList.Select(static data => data.name));

    /// <summary>Takes templates from the test in place of bundles.</summary>
    private sealed class TestManager : PageManager
    {
        public Func<string, SceneObject?>? Templates;

        protected override PageContextBase CreateContext(int id, PageSceneContainer.ContextData data) =>
            new TestContext(this) { uiSortID = base.CreateContext(id, data).uiSortID };
    }

    private sealed class TestContext(TestManager manager) : PageContext
    {
        protected override void LoadPagePrefabs(PageHierarchy.Data data)
        {
        }

        protected override SceneObject? GetMainObject(PageHierarchy.Data data) =>
            data.pageData!.prefabs is [var own, ..] && manager.Templates?.Invoke(own.name) is { } template
                ? EngineObject.Instantiate(template) : null;
    }
}

internal sealed class NotedSounds : SoundManagerEx
{
    public List<string> Notes = new();

    public override void ChangeBGM(int bgm_id, float volume = 1f, float fadeout_time = 1f) =>
        Notes.Add(FormattableString.Invariant($"{bgm_id}@{volume}"));

    public override void Play(string path_name, Type type, Transform? master, Action<SoundHandler>? cb = null, Action? on_error = null) =>
        Notes.Add($"~{path_name.Split('/')[^1]}");
}

internal sealed class NotedBackground : BackGroundManager
{
    public List<string> Notes = new();

    public override void LoadImage(float fade_time, string? name, bool isMask = false, FadeType fade_type = FadeType.Normal) =>
        Notes.Add($"{name}{(isMask ? "*" : "")}");
}

internal sealed class NotedEffects : EffectManager
{
    public List<string> Notes = new();

    public override void LoadAhead(string name) => Notes.Add(name);
}

/// <summary>A page that notes its events and lets them go on.</summary>
internal sealed class NotedPage : Page
{
    public static List<string> Notes = new();

    protected override IEnumerator? OnInitialize(PageEvent ev)
    {
        Notes.Add(Describe(ev));
        return base.OnInitialize(ev);
    }

    protected override bool OnEvent(PageEvent ev)
    {
        Notes.Add($"{hierarchyData!.name}<{ev.name}>");
        return base.OnEvent(ev);
    }

    private string Describe(PageEvent ev)
    {
        var parts = new[]
        {
            string.Join(',', ev.strings), string.Join(',', ev.ints), string.Join(',', ev.floats),
            string.Join(',', ev.objects.Select(static value => value switch
            {
                null => "-",
                Array list => $"{list.Length} {list.GetType().GetElementType()!.Name}",
                _ => value is string or int or bool ? value.ToString() : value.GetType().Name,
            })),
        };
        return $"{hierarchyData!.name}({string.Join('|', parts)})";
    }
}
