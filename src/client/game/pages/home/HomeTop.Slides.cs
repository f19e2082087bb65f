using System;
using Quarn;

namespace Paperlight;

public partial class HomeTop
{
    /// <summary>
    /// How the way home and the sheet about the favourite come and go. The page takes no touches until they have come to rest.
    /// </summary>
    private sealed class Slides(HomeTop page)
    {
        private TweenGroup? twn_ShowUI;
        private TweenGroup? twn_HideUI;
        private TweenGroup? twn_ShowMyChara;
        private TweenGroup? twn_HideMyChara;

        internal bool IsPlaying =>
            twn_ShowUI is { isPlaying: true } || twn_HideUI is { isPlaying: true } || twn_ShowMyChara is { isPlaying: true }
                || twn_HideMyChara is { isPlaying: true };

        internal void Find()
        {
            twn_ShowUI = TweenGroup.Find(page.SceneObject, "HomeIn");
            twn_HideUI = TweenGroup.Find(page.SceneObject, "HomeOut");
            twn_ShowMyChara = TweenGroup.Find(page.go_MyCharaBase, "MyCharaIn");
            twn_HideMyChara = TweenGroup.Find(page.go_MyCharaBase, "MyCharaOut");
        }

        /// <param name="isIn">It comes.</param>
        /// <param name="isSeen">Otherwise it is there, or away, at once.</param>
        /// <param name="end">Called when it has come to rest.</param>
        internal void MoveUI(bool isIn, bool isSeen, Action end) =>
            Move(isIn ? twn_ShowUI : twn_HideUI, isIn ? twn_HideUI : twn_ShowUI, isSeen, end);

        /// <inheritdoc cref="MoveUI"/>
        internal void MoveMyChara(bool isIn, bool isSeen, Action end) =>
            Move(isIn ? twn_ShowMyChara : twn_HideMyChara, isIn ? twn_HideMyChara : twn_ShowMyChara, isSeen, end);

        private void Move(TweenGroup? movement, TweenGroup? opposite, bool isSeen, Action end)
        {
            if (opposite != null)
                opposite.StopTweens();
            if (movement == null)
            {
                end();
                return;
            }

            if (isSeen)
            {
                page.PlayTweenGroup(movement, true, end);
                return;
            }

            movement.PlayTweens(null);
            movement.FinishImmediate(true);
            movement.StopTweens();
            end();
        }
    }
}
