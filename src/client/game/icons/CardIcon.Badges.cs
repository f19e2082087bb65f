/*
 * Switches the badges and marks on a card icon. No state is kept apart from the scene: the Show
 * methods set objects visible or hidden, and the properties read that back. ClearBadges takes
 * everything off and runs as part of Clear, when the icon is emptied.
 */
using Engine;
using Quarn;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>What a list says about the card. Some badges are out of use: they are only ever hidden.</summary>
public partial class CardIcon
{
    public SceneObject? go_NoSelect;
    public SceneObject? go_CanGet;
    public SceneObject? go_InUse;
    public SceneObject? go_UseDeck;
    public SceneObject[] go_UseDeckTrinitys = [];
    public SceneObject? go_CanGrow;
    public SceneObject? go_CanLimitBreak;
    public SceneObject? go_Regular;
    public SceneObject? go_Ahead;
    public SceneObject? go_Portrait2d;
    public SceneObject? go_Select;
    public SceneObject? go_Challenged;
    public SceneObject? go_CharacterBonus;
    public SceneObject? go_CharacterNoBonus;
    public SceneObject? go_Merit;
    public SceneObject? go_StatusUpTicket;
    public SceneObject? go_Overray;
    public ImageEx[] img_Favorite = [];

    /// <summary>
    /// Like its neighbours, this reports what is on display, not what is true of the card.
    /// </summary>
    public bool isNoSelect => IsShown(go_NoSelect);

    public bool isCanGet => IsShown(go_CanGet);

    public bool isInUse => IsShown(go_InUse);

    public bool isUseDeck => IsShown(go_UseDeck);

    public bool isCanGrow => IsShown(go_CanGrow);

    public bool isCanLimitBreak => IsShown(go_CanLimitBreak);

    public bool isRegular => IsShown(go_Regular);

    public bool isAhead => IsShown(go_Ahead);

    public bool isPortrait2d => IsShown(go_Portrait2d);

    public bool isSelect => IsShown(go_Select);

    public bool isChallenged => IsShown(go_Challenged);

    public bool isCharacterBonus => IsShown(go_CharacterBonus);

    public bool isCharacterNoBonus => IsShown(go_CharacterNoBonus);

    public bool isMerit => IsShown(go_Merit);

    public bool isOverray => IsShown(go_Overray);

    /// <summary>It cannot be chosen, and lies in the shade.</summary>
    public void ShowNoSelect(bool b)
    {
        // The shade is shared with ShowOverray, and the later call wins: ShowNoSelect(false) also
        // removes a shade that was put on by ShowOverray(true).
        ShowOverray(b);
        Show(go_NoSelect, b);
    }

    public void ShowSelect(bool b) => Show(go_Select, b);

    public void ShowCanGet(bool b) => Show(go_CanGet, b);

    /// <summary>
    /// Touches the shade alone, so a card can be darkened without being marked as not selectable.
    /// </summary>
    public void ShowOverray(bool b) => Show(go_Overray, b);

    /// <summary>In the first team of a legion.</summary>
    public void ShowRegular(bool b) => Show(go_Regular, b);

    /// <summary>In a later team of a legion.</summary>
    public void ShowAhead(bool b) => Show(go_Ahead, b);

    public void ShowPortrait2d(bool b) => Show(go_Portrait2d, b);

    public void ShowChallenged(bool b) => Show(go_Challenged, b);

    public void ShowCharacterBonus(bool b) => Show(go_CharacterBonus, b);

    public void ShowCharacterNoBonus(bool b) => Show(go_CharacterNoBonus, b);

    public void ShowMerit(bool b) => Show(go_Merit, b);

    /// <summary>
    /// The argument is ignored, so a call with true hides the badge as well, and isInUse does not
    /// tell whether the card is in use.
    /// </summary>
    public void ShowInUse(bool b) => Show(go_InUse, false);

    public void ShowUseDeck(bool b) => Show(go_UseDeck, false);

    /// <summary>
    /// Hides the whole array whatever the index, which is why ClearBadges can pass 0 without
    /// choosing a badge.
    /// </summary>
    public void ShowUseDeckNum(int index) => Show(go_UseDeckTrinitys, false);

    public void ShowCanGrow(bool b) => Show(go_CanGrow, false);

    public void ShowCanLimitBreak(bool b) => Show(go_CanLimitBreak, false);

    public void ShowStatusUpTicket(bool b) => Show(go_StatusUpTicket, false);

    public void ShowFavorite(bool b) => Show(img_Favorite, false);

    /// <summary>
    /// A badge added to this class must be hidden here too, or an icon that is used again would
    /// keep the badge of its former card.
    /// </summary>
    private void ClearBadges()
    {
        ShowFavorite(false);
        // Takes off the shade as well, so ShowOverray needs no call of its own in this list.
        ShowNoSelect(false);
        ShowCanGet(false);
        ShowInUse(false);
        ShowUseDeck(false);
        ShowUseDeckNum(0);
        ShowCanGrow(false);
        ShowCanLimitBreak(false);
        ShowRegular(false);
        ShowAhead(false);
        ShowPortrait2d(false);
        ShowSelect(false);
        ShowChallenged(false);
        ShowCharacterBonus(false);
        ShowCharacterNoBonus(false);
        ShowMerit(false);
        ShowStatusUpTicket(false);
    }
}
