using System.Collections.Generic;
using Quarn;
using Skit;

namespace Paperlight;

public partial class SkitTop
{
    /// <summary>The page's own canvases, in the order of <see cref="CANVAS_NAMES"/>.</summary>
    private sealed class Layers
    {
        private readonly List<CanvasItem> canvasItems = new();

        /// <summary>The page's own canvas, and where it lies with these; none while each has its usual place.</summary>
        private (CanvasItem Own, int SortID)? together;

        /// <summary>The nearest for a number that there is not.</summary>
        internal CanvasItem Get(int layer) => canvasItems.Count == 0 ? default : canvasItems[int.Clamp(layer, 0, canvasItems.Count - 1)];

        internal void Open()
        {
            for (int i = 0; i < CANVAS_NAMES.Length; i++)
            {
                canvasItems.Add(UIManager.instance.canvasContainer.Get(
                    CANVAS_NAMES[i], CANVAS_SORTIDS[i], true, true, UIOnScreen.TweenType.None, UIOnScreen.BlockerType.None));
            }
        }

        /// <summary>Before the first script, what has the name of a canvas goes there.</summary>
        internal void Take(Engine.Transform page, Engine.Transform? behind)
        {
            for (int i = 0; i < canvasItems.Count; i++)
            {
                if (page.Find(CANVAS_NAMES[i]) is not { } part)
                    continue;
                part.SetParent(canvasItems[i].transform, false);
                part.SceneObject.SetActive(true);
                if (i != StageLayer)
                    continue;
                FitSize(part);
                if (behind != null)
                    behind.SetParent(canvasItems[i].transform, false);
            }
        }

        /// <summary>What is said of a part lies in front of the dark around it, and else behind questions.</summary>
        internal void BringWords(bool isForward)
        {
            if (isForward)
                Get(FrontLayer).ChangeSortID(together?.SortID ?? OwnSortID);
            else if (together is { } place)
                BringForward(place.Own, place.SortID);
            else
                Get(FrontLayer).ChangeSortID(CANVAS_SORTIDS[FrontLayer]);
        }

        /// <summary>Lays all of the page at one depth. The first layer comes last, so that the menu stays in front.</summary>
        internal void BringForward(CanvasItem own, int sortID)
        {
            together = (own, sortID);
            for (int i = canvasItems.Count - 1; i >= 0; i--)
                canvasItems[i].ChangeSortID(sortID);
            own.ChangeSortID(sortID);
            if (canvasItems.Count > 0)
                canvasItems[0].ChangeSortID(sortID);
        }

        /// <summary>The page shakes as a whole, though it lies on several canvases.</summary>
        internal FuncCmd CreateShake()
        {
            var layers = canvasItems.FindAll(
                static item => item.name is "Front" or "Container" or "Stage" && item.transform.ChildCount > 0);
            var shakes = layers.ConvertAll(static item => new ShakeCmd(item.transform.GetChild(0)));
            return new FuncCmd(
                "shake",
                reader => shakes.TrueForAll(shake => shake.Exec(new Reader(reader.items))),
                () =>
                {
                    bool shakesOn = false;
                    foreach (var shake in shakes)
                        shakesOn |= shake.Update();
                    return shakesOn;
                });
        }

        /// <summary>The widgets on the canvases go with these, before the page itself.</summary>
        internal void Release()
        {
            if (UISystemManager.isValid)
            {
                foreach (var item in canvasItems)
                    UISystemManager.instance.canvasContainer.Release(item);
            }

            canvasItems.Clear();
        }
    }
}
