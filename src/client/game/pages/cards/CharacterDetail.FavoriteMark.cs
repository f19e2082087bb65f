using System;
using Quarn;

namespace Paperlight;

public partial class CharacterDetail
{
    /// <summary>Marks the card as a favourite, or takes the mark away.</summary>
    private sealed class FavoriteMark(CharacterDetail page)
    {
        /// <summary>The server does not know yet.</summary>
        private bool isFavoriteChange;

        internal bool HasChanged => isFavoriteChange;

        /// <summary>
        /// The change is on the disk at once, so that no way out loses it. Where it cannot be written, the mark goes back; the player has
        /// been told. False then, and when there can be no more of them.
        /// </summary>
        internal bool Switch(Detail card, bool isAssist)
        {
            var cards = CardInventoryManager.instance;
            if (!cards.RegFavoriteCard(card.cardId, isAssist, true))
                return false;
            if (OfflineManager.isValid && OfflineManager.instance.isFinishNetwork
                && !OfflineManager.instance.SaveFavoriteCard(card.cardId, isAssist, !card.is_favorite))
            {
                cards.RegFavoriteCard(card.cardId, isAssist, true);
                return false;
            }

            isFavoriteChange ^= true;
            card.is_favorite ^= true;
            cards.dirtyFlags |= (uint)CardInventoryManager.DirtyFlag.Inventory;
            return true;
        }

        /// <summary>The heart folds over to its other side.</summary>
        /// <param name="turn">Called while it is seen from the side.</param>
        internal void Fold(Action turn)
        {
            var heart = page.btn_Favorite != null ? page.btn_Favorite.SceneObject : null;
            if (TweenGroup.Find(heart, "Fold") is not { } fold)
            {
                turn();
                return;
            }

            fold.PlayTweens(() =>
            {
                turn();
                page.PlayTweenGroup(heart, "Unfold");
            });
        }

        /// <summary>Tells the server.</summary>
        /// <param name="card">The card.</param>
        /// <param name="isAssist">Its kind.</param>
        /// <param name="answered">Called first, whatever the answer is.</param>
        /// <param name="accepted">Not called when the server refuses; the player is told why.</param>
        internal void Tell(Detail card, bool isAssist, Action answered, Action accepted)
        {
            isFavoriteChange = false;
            CardManager.instance.SendFavoriteCardSingle(card.cardId, isAssist, card.is_favorite, _ =>
            {
                answered();
                CardInventoryManager.instance.UpdateSvFavoriteCardIdList();
                accepted();
            }, (error, _) =>
            {
                answered();
                CardInventoryManager.instance.UpdateSvFavoriteCardIdList();
                CardInventoryManager.TellRefusal(error);
            });
        }
    }
}
