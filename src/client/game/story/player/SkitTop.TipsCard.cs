/*
 * Shows, swaps and hides the explaining picture on the page's go_TipsImage. It keeps no state of
 * its own: whether a picture is there is read from the image's texture. OnHelp moves the old one
 * out, Load fetches the new one and moves it in, and OnHelpUpdate is true while a movement or a
 * load runs.
 */
using Engine;
using Quarn;

namespace Paperlight;

public partial class SkitTop
{
    /// <summary>A picture that explains something.</summary>
    private sealed class TipsCard(SkitTop page)
    {
        private SplitAlphaRawImage? Image =>
            page.go_TipsImage != null && page.go_TipsImage.GetInChildren<SplitAlphaRawImage>(true) is { } image ? image : null;

        internal void OnHelp(int image_id)
        {
            if (Image is not { } image)
                return;
            // With picture 5 there, a call for 7 loads 7 only in the callback of "out"; with none
            // there it loads at once.
            bool isShown = image.Texture != null;
            if (image_id <= 0)
                Move("out", () => Set(image, null, null));
            else if (isShown)
                Move("out", () => Load(image, image_id));
            else
                Load(image, image_id);
        }

        /// <summary>
        /// The loader is the page's, so other loads through it count here too.
        /// </summary>
        internal bool OnHelpUpdate() => page.go_TipsImage != null && (IsMoving("in") || IsMoving("out") || page.loader.isLoading);

        internal void FinishMoving()
        {
            Finish(page.go_TipsImage, "in");
            Finish(page.go_TipsImage, "out");
        }

        internal void Hide()
        {
            // The texture stays, so the next picture still plays "out" first.
            if (Image is { } image)
                image.Enabled = false;
        }

        private void Load(SplitAlphaRawImage image, int id) =>
            LoadSupportUtility.LoadTexture(page.loader, LoadSupportUtility.GetTipsAssetPath(id), true, (picture, alpha) =>
            {
                // The image may be gone by the time the load ends.
                if (image == null)
                    return;
                Set(image, picture, alpha);
                if (picture != null)
                    Move("in", null);
            });

        /// <summary>Without a picture there is no card.</summary>
        private static void Set(SplitAlphaRawImage image, Texture? picture, Texture? alpha) =>
            (image.Texture, image.alphaTexture, image.Enabled) = (picture, alpha, picture != null);

        private void Move(string movement, System.Action? then)
        {
            if (TweenGroup.Find(page.go_TipsImage, movement) is { } group)
                group.PlayTweens(then);
            else
                then?.Invoke();
        }

        private bool IsMoving(string movement) => TweenGroup.Find(page.go_TipsImage, movement) is { isPlaying: true };
    }
}
