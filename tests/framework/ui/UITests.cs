/*
 * Sets up what the UI tests share: a test host, a manager and helpers that open screens, build a
 * queue of movements and name the canvases a camera draws. The host is made before any scene
 * object and disposed after each test, since the test framework creates a new instance for every
 * case. Derived classes open screens with Open, let the host step and compare the result of Drawn
 * or SeenBy.
 */
using System;
using System.Linq;
using System.Numerics;
using Engine;
using Engine.Testing;
using static Quarn.UIOnScreen;

namespace Quarn.Tests.UI;

/// <summary>A user interface with its manager, and a queue with the movement "Open1" and "Close1" of half a second.</summary>
public abstract class UITests : IDisposable
{
    protected readonly TestHost host;
    protected readonly Manager manager;

    protected UITests()
        : this(new TestHost())
    {
    }

    /// <summary>
    /// Lets a derived class bring a host of its own, which is then disposed here as well.
    /// </summary>
    protected UITests(TestHost host)
    {
        this.host = host;
        UISystemManager.faderSortID = 16;
        manager = new SceneObject("UIManager").Add<Manager>();
    }

    protected CanvasContainer Container => manager.canvasContainer;

    public void Dispose()
    {
        // The size is static and outlives the host, so it is set back for the next test.
        UIUtility.screenSize = new Vector2(1136f, 640f);
        host.Dispose();
    }

    protected CanvasItem Open(
        string name, int sortId, BlockerType blocker = BlockerType.None, bool covers = false, TweenType tween = TweenType.None)
    {
        var item = Container.Get(name, sortId, false, true, tween, blocker, null, null, covers);
        _ = new SceneObject(name + " screen", item.transform, true);
        item.OpenUI();
        return item;
    }

    protected static UITweenManager AddQueue()
    {
        var obj = new SceneObject("Queue");
        // The groups are on the object before the manager is added, which then offers them by name
        // in its tweens.
        foreach (string name in new[] { "Open1", "Close1" })
        {
            obj.Add(new TweenGroup
            {
                groupName = name,
                tweenArray = [new TweenAction(TweenAction.ActionType.LocalScaleX) { to = name == "Open1" ? 1f : 0.5f, duration = 0.5f }],
            });
        }

        return obj.Add<UITweenManager>();
    }

    /// <summary>Names of the canvases that are drawn, the rearmost first.</summary>
    protected string Drawn() => SeenBy(manager.uiCamera);

    protected static string SeenBy(Camera camera) => string.Join(' ', new SceneObject[] { camera.Transform.Root.SceneObject }
        .SelectMany(static root =>
        {
            var canvases = new System.Collections.Generic.List<Canvas>();
            root.GetAllInChildren(canvases);
            return canvases;
        })
        .Where(canvas => canvas.IsActiveAndEnabled && canvas.Camera == camera && (camera.LayerMask & 1 << canvas.SceneObject.Layer) != 0)
        .OrderBy(static canvas => canvas.SortingOrder)
        .Select(static canvas => canvas.Name));

    /// <summary>Takes the effect that the game's own manager would have.</summary>
    protected sealed class Manager : UISystemManager
    {
        public IRate? Effect
        {
            set => blockerEffect = value;
        }
    }
}
