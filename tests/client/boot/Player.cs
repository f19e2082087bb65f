using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;
using System.Threading;
using Engine;
using Engine.Testing;
using Quarn;

namespace Paperlight.Tests.Boot;

/// <summary>
/// Plays as somebody who presses the button that leads on, on whatever lies in front. Only what a pointer reaches is pressed.
/// </summary>
internal sealed class Player(TestHost host)
{
    /// <summary>Frames between two taps, so that a screen can come and go.</summary>
    private const int Pause = 5;

    /// <summary>Frames without anything new after which nothing comes any more.</summary>
    private const int Patience = 5000;

    /// <summary>Frames after which the way can only lead in a circle.</summary>
    private const int LongestWay = 50_000;

    /// <summary>What leads on, the best first.</summary>
    private static readonly string[] wanted = ["Start", "[YES]", "[OK]", "Migrate", "OK", "[CLOSE]"];

    private (AssetLoadManager? Manager, int Begun, int Open) loads;

    /// <summary>The pages that were in front, in order.</summary>
    public List<string> Seen { get; } = [];

    /// <summary>Plays on until a dialog is in front, or a screen with nothing going on any more.</summary>
    public void GoOnTo(string page) =>
        GoOn(page, static () => { }, () => Front is { } front && front.hierarchyData!.name == page
            && (IsDialog(front) ? IsFree(front) : PageManager.instance.isQuiet));

    /// <summary>Presses a part of a bar around the screen, and goes on until that has led somewhere.</summary>
    public void Press(PageBase bar, string part, string page) =>
        GoOn(page, () => Tap((RectTransform)bar.Transform.Find(part)!),
            () => PageManager.instance.mainContext!.hierarchy.last?.name == page && !PageManager.instance.isBusyTotal);

    /// <summary>The page that a finger would meet first; bars lie around it.</summary>
    private static PageBase? Front =>
        !PageManager.isValid
            ? null
            : PageManager.instance.contexts
                .Where(static context => context.topPage is { hierarchyData.canvasItem.isOpen: true } and not (Header or GlobalMenu))
                .OrderBy(static context => context.topPage!.sortingOrder).LastOrDefault()?.topPage;

    private static bool IsDialog(PageBase page) => page.hierarchyData!.context != PageManager.instance.mainContext;

    private static bool IsFree(PageBase page) => !page.hierarchyData!.context!.isBusyTotal;

    private void GoOn(string goal, Action act, Func<bool> isThere)
    {
        int calm = 0;
        for (int frame = 1; !isThere(); frame++)
        {
            host.Step();
            Thread.Sleep(frame % 2);
            if (NoteFront() | NoteLoads())
                calm = 0;
            if (++calm > Patience || frame > LongestWay)
                throw new TimeoutException($"There is no way to {goal} after {string.Join(", ", Seen.TakeLast(5))}.\n{DescribeWaits()}");
            if (frame % Pause != 0)
                continue;
            if (Front is SkitTop story && IsFree(story) && story.skipMenuButton is { ActiveInScene: true } menu)
                LeaveOut(menu);
            else if (Front is { } front && front.hierarchyData!.name != goal && IsFree(front) && FindButton(front) is { } button)
                Tap(button.RectTransform);
            else
                act();
        }
    }

    /// <summary>Of stories they see no more than the menu.</summary>
    private void LeaveOut(SceneObject menu)
    {
        var buttons = new List<ButtonEx>();
        UISystemManager.instance.SceneObject.GetAllInChildren(buttons);
        var skip = buttons.Find(static button => button.clickEventName == "Skip")!.RectTransform;
        Tap(skip.Position.X < menu.Transform.Position.X ? skip : menu.RectTransform);
    }

    private bool NoteFront()
    {
        if (Front is not { hierarchyData.name: { } name } || Seen.LastOrDefault() == name)
            return false;
        Seen.Add(name);
        return true;
    }

    /// <summary>A machine that has much else to do may take long to load, or to start the game anew.</summary>
    private bool NoteLoads()
    {
        var before = loads;
        loads = AssetLoadManager.isValid
            ? (AssetLoadManager.instance, AssetLoadManager.instance.loadInfo.GetLoadCount(),
                AssetLoadManager.instance.loadInfo.GetLoadRemainingCount())
            : default;
        return loads != before;
    }

    private ButtonEx? FindButton(PageBase page)
    {
        var buttons = new List<ButtonEx>();
        page.SceneObject.GetAllInChildren(buttons, false);
        var best = buttons.Where(static button => wanted.Contains(button.clickEventName))
            .MinBy(static button => Array.IndexOf(wanted, button.clickEventName));
        if (best == null || best.Interactable)
            return best;
        // It wants a name first.
        Tap(page.SceneObject.GetInChildren<InputFieldEx>()!.RectTransform);
        host.Type("Mio");
        host.Step(2);
        return best;
    }

    private void Tap(RectTransform part)
    {
        var middle = UISystemManager.instance.uiCamera.WorldToScreen(part.TransformPoint(new Vector3(part.Rect.Center, 0f)));
        host.Click(middle.X, middle.Y);
    }

    /// <summary>Who waits, and for whom.</summary>
    private static string DescribeWaits()
    {
        var waits = new List<string>();
        if (AssetLoadManager.isValid)
        {
            var loads = AssetLoadManager.instance;
            waits.Add(
                string.Create(CultureInfo.InvariantCulture,
                    $"loads: {loads.loadInfo.GetLoadRemainingCount()}{(loads.errorBlock ? ", held up by a question" : "")}"));
        }

        if (UISystemManager.isValid)
            waits.Add(
                $"touches: {(UISystemManager.instance.isSystemBlocking ? "kept away" : "free")}, fader: {UISystemManager.instance.fadeOutCount}");
        if (!PageManager.isValid)
            return string.Join('\n', waits);
        foreach (var context in PageManager.instance.contexts.Where(static context => context.isActive))
        {
            var pages = context.hierarchy.dataList.Select(static data => data.name + (data.page is { isBusy: true } ? " (busy)" : ""));
            string state = string.Concat(
                context.isChanging ? ", changes" : "", context.isContextBusy ? ", is busy" : "",
                context.isEventPosting ? ", has posted" : "",
                context.isAutoEventPlaying ? ", plays events" : "");
            waits.Add($"{context.name}: {string.Join(' ', pages)}{state}");
        }

        return string.Join('\n', waits);
    }
}
