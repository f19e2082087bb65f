/*
 * Keeps two lists of ids for each kind of card: the stored ones, parsed from PlayerData, and
 * working copies for marking in a list. SwitchMode() fills the copies on entry, Switch() changes
 * them, and leaving with isKept makes them the stored ones and sends them. A change from the
 * detail page goes straight to the stored list. A refusal reads PlayerData again.
 */
using System;

namespace Paperlight;

public partial class CardInventoryManager
{
    /// <summary>
    /// The cards that the player marked as favourites. While the player marks cards in a list, that happens in copies, which are sent
    /// or dropped in the end.
    /// </summary>
    private sealed class FavoriteMarks
    {
        /// <summary>
        /// Holds for battle and assist cards separately.
        /// </summary>
        private const int MostFavorites = 999;
        private const string CautionText = "favorite_card_caution";
        private const int TutorialCaution = 4;

        private readonly Lenient.List<int> favoriteBattleCardIdList = new();
        private readonly Lenient.List<int> favoriteAssistCardIdList = new();
        private readonly Lenient.List<int> svFavoriteBattleCardIdList = new();
        private readonly Lenient.List<int> svFavoriteAssistCardIdList = new();
        /// <summary>
        /// The text from which the stored list was last parsed. Whoever changes that list directly
        /// must set this to null, or Read() would take the list for current and skip parsing.
        /// </summary>
        private string? readBattleText;
        private string? readAssistText;

        internal bool isFavoriteMode { get; private set; }

        /// <summary>
        /// Works once: it spares the local lists from the next ReadUnlessChanged(), which then
        /// clears it.
        /// </summary>
        internal bool isUpdateFavorite { get; private set; }

        /// <summary>As marked in the list.</summary>
        internal Lenient.List<int> GetMarked(bool isAssist) => isAssist ? favoriteAssistCardIdList : favoriteBattleCardIdList;

        /// <summary>As last stored.</summary>
        internal Lenient.List<int> GetStored(bool isAssist) => isAssist ? svFavoriteAssistCardIdList : svFavoriteBattleCardIdList;

        internal void Read()
        {
            var stored = PlayerData.Store?.user_favorite_card;
            Read(svFavoriteBattleCardIdList, ref readBattleText, stored?.battle_cardids ?? "");
            Read(svFavoriteAssistCardIdList, ref readAssistText, stored?.assist_cardids ?? "");
        }

        /// <summary>Marks that were not saved are forgotten with the next lists.</summary>
        internal void ReadUnlessChanged()
        {
            if (!isUpdateFavorite)
            {
                isFavoriteMode = false;
                Read();
            }

            isUpdateFavorite = false;
        }

        /// <summary>
        /// The working copies count only while marking in a list; a detail page always asks the
        /// stored list.
        /// </summary>
        internal bool Has(int id, bool isAssist, bool isDetail) =>
            (isFavoriteMode && !isDetail ? GetMarked(isAssist) : GetStored(isAssist)).IndexOf(id) >= 0;

        internal bool HasChanged() =>
            IsChanged(favoriteBattleCardIdList, svFavoriteBattleCardIdList)
                || IsChanged(favoriteAssistCardIdList, svFavoriteAssistCardIdList);

        internal bool Switch(int id, bool isAssist, bool isDetail)
        {
            if (TutorialManager.isValid && TutorialManager.instance.isTutorial)
            {
                ShowBelt(CautionText, TutorialCaution);
                return false;
            }

            bool isFavorite = Has(id, isAssist, isDetail);
            var changed = isDetail ? GetStored(isAssist) : GetMarked(isAssist);
            // Only adding is limited: with 998 marks one more is accepted, with 999 it is refused,
            // but a mark can still be taken away.
            if (!isFavorite && changed.Count >= MostFavorites)
            {
                ShowBelt(CautionText, isAssist ? 2 : 1);
                return false;
            }

            Mark(changed, id, !isFavorite);
            if (isDetail)
            {
                isUpdateFavorite = true;
                (readBattleText, readAssistText) = (null, null);
                // The working copy needs the same change, because Register() later replaces the
                // stored list with it and would undo this one.
                if (isFavoriteMode)
                    Mark(GetMarked(isAssist), id, !isFavorite);
            }

            return true;
        }

        /// <summary>Says why the server does not take marks.</summary>
        internal static void TellRefusal(long error)
        {
            switch ((SvErr)error)
            {
                case SvErr.None:
                    break;
                case SvErr.UserFavoriteBattleCardOverWarn:
                    ShowBelt(CautionText, 1);
                    break;
                case SvErr.UserFavoriteAssistCardOverWarn:
                    ShowBelt(CautionText, 2);
                    break;
                default:
                    PageManager.instance.OpenSystemMessageAndChangeSystemReset();
                    break;
            }
        }

        /// <summary>
        /// On entry isKept has no effect. When leaving without it, the copies stay as they are, but
        /// Has() no longer asks them and the next entry overwrites them.
        /// </summary>
        internal void SwitchMode(bool isKept)
        {
            isFavoriteMode = !isFavoriteMode;
            if (isFavoriteMode)
            {
                // Reading comes first, so that the copies start equal to the stored lists and
                // HasChanged() begins as false.
                Read();
                Replace(favoriteBattleCardIdList, svFavoriteBattleCardIdList.AsSpan());
                Replace(favoriteAssistCardIdList, svFavoriteAssistCardIdList.AsSpan());
                ShowBelt("favorite_card", 1);
            }
            else if (isKept)
            {
                Register();
            }
        }

        private void Register()
        {
            isUpdateFavorite = true;
            // Ids of 0 are left out of both the request and the stored lists.
            int[] battle = Array.FindAll(favoriteBattleCardIdList.AsSpan().ToArray(), static id => id != 0);
            int[] assist = Array.FindAll(favoriteAssistCardIdList.AsSpan().ToArray(), static id => id != 0);
            // The stored lists change before the server answers, so screens show the new marks at
            // once; OnRefused() reads the old source again.
            Replace(svFavoriteBattleCardIdList, battle);
            Replace(svFavoriteAssistCardIdList, assist);
            (readBattleText, readAssistText) = (null, null);
            if (CardManager.isValid)
                CardManager.instance.SendFavoriteCard(battle, assist, battle.Length, assist.Length, null, OnRefused);
        }

        private void OnRefused(long error, string text)
        {
            Read();
            TellRefusal(error);
        }

        /// <summary>
        /// Order does not count: 1, 2 against 2, 1 is unchanged, while 1, 3 against 1, 2 is
        /// changed. With equal counts one direction is enough, provided that no id is listed twice.
        /// </summary>
        private static bool IsChanged(Lenient.List<int> marked, Lenient.List<int> stored) =>
            marked.Count != stored.Count || marked.Any(static (id, stored) => stored.IndexOf(id) < 0, stored);

        /// <summary>
        /// Removing first keeps an id from being listed twice; a mark set again moves to the end.
        /// </summary>
        private static void Mark(Lenient.List<int> ids, int id, bool isFavorite)
        {
            ids.Remove(id);
            if (isFavorite && ids.Count < MostFavorites)
                ids.Add(id);
        }

        private static void Read(Lenient.List<int> ids, ref string? readText, string text)
        {
            if (readText == text)
                return;
            Replace(ids, FavoriteCards.Read(text));
            readText = text;
        }

        /// <summary>
        /// The list is emptied before the span is read, so the span must not look into that same
        /// list.
        /// </summary>
        private static void Replace(Lenient.List<int> ids, ReadOnlySpan<int> by)
        {
            ids.Clear();
            foreach (int id in by)
                ids.Add(id);
        }

        private static void ShowBelt(string text, int number)
        {
            if (PageManager.isValid)
                PageManager.instance.OpenSystemMessageBelt(Utility.Text(text, number));
        }
    }
}
