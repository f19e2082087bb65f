using Engine;
using Quarn.Collections;

namespace Quarn;

/// <summary>
/// What widgets tell pages, pages tell themselves and dialogs answer. A name that begins with "[" leads back in the history
/// when no transition wants it. Whoever takes an event from the pool, or keeps one, releases it.
/// </summary>
public partial class PageEvent : RefCountPoolableObject<PageEvent>
{
    public SceneObject? sender;

    /// <summary>The last one to pass the event on.</summary>
    public SceneObject? relayer;

    /// <summary>The page that received or made the event.</summary>
    public string? page;

    public int id;

    /// <summary>Free for whoever opens a page. Dialogs copy it into their answer.</summary>
    public object? pageData;

    /// <inheritdoc cref="pageData"/>
    public object? sceneData;

    public readonly List<int> ints = new();
    public readonly List<long> longs = new();
    public readonly List<float> floats = new();
    public readonly List<string> strings = new();
    public readonly List<object?> objects = new();

    /// <summary>Takes events. Widgets send theirs to the nearest one above them.</summary>
    public interface IReceiver
    {
        void OnReceive(PageEvent ev);
    }

    /// <summary>A widget that sends an event when it is used.</summary>
    public interface ISender
    {
        /// <summary>The event's name and number.</summary>
        string GetPageEvent(out int id);
    }

    /// <summary>The touch that sent the event which is being delivered; none for other events.</summary>
    public static PointerEvent? currentPointerEventData { get; private set; }

    public string? name { get; set; }

    /// <summary>Handed on from page to page along a change.</summary>
    public object? inheritData { get; set; }

    public bool isSpecial => IsSpecial(name);

    public bool isOkOrYes => name is "[YES]" or "[OK]";

    public static bool IsSpecial(string? name) => name is ['[', ..];

    public static PageEvent Get(SceneObject? sender, string? name, int id = 0)
    {
        var ev = Get();
        ev.sender = sender;
        ev.name = name;
        ev.id = id;
        return ev;
    }

    /// <summary>Delivers an event and releases it.</summary>
    public static void Send(IReceiver receiver, ref PageEvent? ev)
    {
        try
        {
            receiver.OnReceive(ev!);
        }
        finally
        {
            Release(ref ev);
        }
    }

    public static void Send(IReceiver receiver, SceneObject? sender, string? name, int id = 0)
    {
        var ev = (PageEvent?)Get(sender, name, id);
        Send(receiver, ref ev);
    }

    /// <summary>
    /// Sends a widget's event to the nearest receiver from its own object up, which the widget remembers.
    /// Without a name nothing is sent.
    /// </summary>
    public static void Send(SceneObject sender, string? name, int id, ref IReceiver? receiver, PointerEvent? pointerEvent)
    {
        if (string.IsNullOrEmpty(name))
            return;
        if (!EngineObject.Exists(receiver))
            receiver = sender.GetInParents<IReceiver>(true);
        if (receiver is null)
            return;
        var outer = currentPointerEventData;
        currentPointerEventData = pointerEvent;
        try
        {
            Send(receiver, sender, name, id);
        }
        finally
        {
            currentPointerEventData = outer;
        }
    }

    /// <summary>Passes an event on to the nearest receiver above the resender, which keeps its own hold on the event.</summary>
    public static void Resend(SceneObject resender, PageEvent ev, ref IReceiver? receiver)
    {
        if (!EngineObject.Exists(receiver))
            receiver = resender.Transform.Parent is { } above ? above.GetInParents<IReceiver>(true) : null;
        if (receiver is null)
            return;
        ev.relayer = resender;
        ev.IncRefCount();
        var passed = (PageEvent?)ev;
        Send(receiver, ref passed);
    }

    public override void OnPool()
    {
        name = page = null;
        sender = relayer = null;
        inheritData = pageData = sceneData = null;
        id = 0;
        ints.Clear();
        longs.Clear();
        floats.Clear();
        strings.Clear();
        objects.Clear();
        changeControlUseFlags = changeControlFlags = 0;
    }
}
