using System;
using proto;
using Quarn.Collections;

namespace Paperlight;

/// <summary>
/// The cards that the player marked as favourites. While the player marks cards in a list, that happens in copies, which are sent
/// or dropped in the end.
/// </summary>
public partial class CardInventoryManager
{
    private const int MostFavorites = 999;
    private const string CautionText = "favorite_card_caution";
    private const int TutorialCaution = 4;

    /// <summary>The player marks cards in the list.</summary>
    public bool isFavoriteMode;

    /// <summary>The player's changes are on their way; the next lists must not bring back the old ones.</summary>
    public bool isUpdateFavorite;

    private string? readBattleText;
    private string? readAssistText;

    /// <summary>As marked in the list.</summary>
    public List<int> favoriteBattleCardIdList { get; } = new();

    /// <inheritdoc cref="favoriteBattleCardIdList"/>
    public List<int> favoriteAssistCardIdList { get; } = new();

    /// <summary>As last stored.</summary>
    public List<int> svFavoriteBattleCardIdList { get; } = new();

    /// <inheritdoc cref="svFavoriteBattleCardIdList"/>
    public List<int> svFavoriteAssistCardIdList { get; } = new();

    /// <summary>Reads the stored favourites. It costs nothing while they are the same.</summary>
    public void UpdateSvFavoriteCardIdList()
    {
        var stored = PlayerData.Store?.user_favorite_card;
        Read(svFavoriteBattleCardIdList, ref readBattleText, stored?.battle_cardids ?? "");
        Read(svFavoriteAssistCardIdList, ref readAssistText, stored?.assist_cardids ?? "");
    }

    /// <param name="card_id">The card.</param>
    /// <param name="is_assist">Its kind.</param>
    /// <param name="is_detail">As it is stored, also while the player marks others in the list.</param>
    public bool IsFavoriteCard(int card_id, bool is_assist, bool is_detail) =>
        (isFavoriteMode && !is_detail ? GetMarked(is_assist) : GetStored(is_assist)).IndexOf(card_id) >= 0;

    /// <summary>The player has marked other cards than are stored.</summary>
    public bool IsFavoriteChange() =>
        IsChanged(favoriteBattleCardIdList, svFavoriteBattleCardIdList) || IsChanged(favoriteAssistCardIdList, svFavoriteAssistCardIdList);

    /// <summary>Marks a card, or takes its mark away. False when that cannot be, and the player is told why.</summary>
    /// <inheritdoc cref="IsFavoriteCard"/>
    public bool RegFavoriteCard(int card_id, bool is_assist, bool is_detail)
    {
        if (isTutorial)
        {
            ShowBelt(CautionText, TutorialCaution);
            return false;
        }

        bool isFavorite = IsFavoriteCard(card_id, is_assist, is_detail);
        var changed = is_detail ? GetStored(is_assist) : GetMarked(is_assist);
        if (!isFavorite && changed.Count >= MostFavorites)
        {
            ShowBelt(CautionText, is_assist ? 2 : 1);
            return false;
        }

        Mark(changed, card_id, !isFavorite);
        if (is_detail)
        {
            isUpdateFavorite = true;
            (readBattleText, readAssistText) = (null, null);
            if (isFavoriteMode)
                Mark(GetMarked(is_assist), card_id, !isFavorite);
        }

        return true;
    }

    /// <summary>Begins to mark cards in the list, or ends it.</summary>
    /// <param name="is_reg">Whether the marks are kept then.</param>
    public void FavoriteFlagReset(bool is_reg)
    {
        isFavoriteMode = !isFavoriteMode;
        if (isFavoriteMode)
        {
            UpdateSvFavoriteCardIdList();
            Replace(favoriteBattleCardIdList, svFavoriteBattleCardIdList.AsSpan());
            Replace(favoriteAssistCardIdList, svFavoriteAssistCardIdList.AsSpan());
            ShowBelt("favorite_card", 1);
        }
        else if (is_reg)
        {
            Register();
        }
    }

    /// <summary>The cards in a stored text; none in one that is damaged.</summary>
    public static int[] FavoriteFromJson(string? json) => FavoriteCards.Read(json);

    private void Register()
    {
        isUpdateFavorite = true;
        int[] battle = Array.FindAll(favoriteBattleCardIdList.AsSpan().ToArray(), static id => id != 0);
        int[] assist = Array.FindAll(favoriteAssistCardIdList.AsSpan().ToArray(), static id => id != 0);
        Replace(svFavoriteBattleCardIdList, battle);
        Replace(svFavoriteAssistCardIdList, assist);
        (readBattleText, readAssistText) = (null, null);
        if (CardManager.isValid)
            CardManager.instance.SendFavoriteCard(battle, assist, battle.Length, assist.Length, null, OnRefused);
    }

    private void OnRefused(long error, string text)
    {
        UpdateSvFavoriteCardIdList();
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

    /// <summary>Marks that were not saved are forgotten with the next lists.</summary>
    private void ReadFavoritesUnlessChanged()
    {
        if (!isUpdateFavorite)
        {
            isFavoriteMode = false;
            UpdateSvFavoriteCardIdList();
        }

        isUpdateFavorite = false;
    }

    private List<int> GetMarked(bool isAssist) => isAssist ? favoriteAssistCardIdList : favoriteBattleCardIdList;

    private List<int> GetStored(bool isAssist) => isAssist ? svFavoriteAssistCardIdList : svFavoriteBattleCardIdList;

    private static bool IsChanged(List<int> marked, List<int> stored) =>
        marked.Count != stored.Count || marked.Any(static (id, stored) => stored.IndexOf(id) < 0, stored);

    private static void Mark(List<int> ids, int id, bool isFavorite)
    {
        ids.Remove(id);
        if (isFavorite && ids.Count < MostFavorites)
            ids.Add(id);
    }

    private static void Read(List<int> ids, ref string? readText, string text)
    {
        if (readText == text)
            return;
        Replace(ids, FavoriteCards.Read(text));
        readText = text;
    }

    private static void Replace(List<int> ids, ReadOnlySpan<int> by)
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
