/*
 * Prepares and plays the cut-in pictures of special skills on two canvases of their own above the
 * page. Create comes first: it gets the canvases and requests both cut-ins, which arrive through
 * callbacks. Get then picks one, Play runs it as a coroutine to its end, and Release gives the
 * canvases back.
 */
using System;
using System.Collections;
using Engine;
using Quarn;

namespace Paperlight;

public partial class MotionViewer
{
    /// <summary>The pictures that announce special skills.</summary>
    private sealed class Cutins(MotionViewer page)
    {
        private CanvasItem cutinCanvas;
        private CanvasItem cutinFrontCanvas;
        private InGameCutinSpecial? specialCutin;
        private InGameCutinSpecial? specialCutinCombination;

        internal void Create()
        {
            // The order matters: the front canvas is sorted by the first one, and both requests
            // use the first one as parent.
            cutinCanvas = GetCanvas("CutinCanvas", page.hierarchyData!.canvasItem);
            cutinFrontCanvas = GetCanvas("CutinFrontCanvas", cutinCanvas);
            Request("InGameCutinSpecial", cutin => specialCutin = cutin);
            Request("InGameCutinSuperSpecial", cutin => specialCutinCombination = cutin);
        }

        /// <summary>Null where the template has none.</summary>
        internal InGameCutinSpecial? Get(bool isEnhanced) => (isEnhanced ? specialCutinCombination : specialCutin).Alive;

        internal IEnumerator Play(InGameCutinSpecial cutin, BattleCardContainer.Item card)
        {
            bool isGrown = CardManager.isValid && CardManager.instance.IsLimitBreakMax(card.key);
            if (SoundManagerEx.isValid)
                SoundManagerEx.instance.PlaySE(SoundSettings.instance.SE.ingameCutinSpecial);
            cutin.SetParam(card, isGrown, cutinCanvas, cutinFrontCanvas, SkillContainer.instance.Get(card.skillid2));
            // Kept hidden until loading has ended, so that the cut-in does not show before it is
            // complete.
            cutin.SceneObject.SetActive(false);
            while (InGameManager.isValid && InGameManager.instance.isLoadingSpCutin)
                yield return null;
            cutin.SceneObject.SetActive(true);
            cutin.Play();
            // Also ends when the cut-in is destroyed or switched off from elsewhere; isPlaying
            // alone would not cover that.
            while (cutin != null && cutin.SceneObject.Active && cutin.isPlaying)
                yield return null;
            if (InGameManager.isValid)
                InGameManager.instance.ReleaseSpCutinIcon();
        }

        internal void Release()
        {
            // The UI system may already be gone when the page is taken down.
            if (!UISystemManager.isValid)
                return;
            UISystemManager.instance.canvasContainer.Release(cutinCanvas);
            UISystemManager.instance.canvasContainer.Release(cutinFrontCanvas);
        }

        /// <summary>
        /// Whole division finds the block of the canvas behind, and 1 is added for the next: with
        /// blocks of 100, an order of 250 gives 2 + 1 = 3.
        /// </summary>
        private static CanvasItem GetCanvas(string name, CanvasItem behind) => UISystemManager.instance.canvasContainer.Get(
            name, behind.canvas.SortingOrder / CanvasContainer.sortBlockSize + 1, true, true, UIOnScreen.TweenType.None,
            UIOnScreen.BlockerType.None);

        private void Request(string name, Action<InGameCutinSpecial> take)
        {
            // Without a template nothing is requested, the field stays null and Get returns null.
            if (page.GetPrefab(name).Alive is not { } template)
                return;
            InstantiateManager.Request(page.SceneObject, template, () =>
            {
                var made = InstantiateManager.current!.instantiatedSceneObject!;
                // Arrives hidden; Play switches it on.
                made.SetActive(false);
                take(made.Get<InGameCutinSpecial>()!);
            }, cutinCanvas.transform);
        }
    }
}
