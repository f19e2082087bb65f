/*
 * Draws one cell of the list of cards while decks are edited. UpdateItem looks up the data for an
 * index and shows either the thumbnail or the remove button. SetCard binds the card, then sets
 * every decoration from the state of DeckManager and DeckUtility, and writes back to the data
 * whether the card can be chosen. The status line comes last, since it reads what was set on the
 * icon before.
 */
using Engine;
using Quarn;
using static Paperlight.CardManager;
using static Paperlight.TemplateParts;

namespace Paperlight;

/// <summary>A card in the list from which the player picks cards for decks, or the place that takes one out of its deck.</summary>
public class CharacterInventoryItem : DynamicListItemBase
{
    public TemplateLinker? lnk_TmbLinker;
    public SceneObject? go_RemoveButton;

    private CharacterThumbnail? charaTmb;

    private static DeckManager Decks => DeckManager.instance;

    /// <summary>
    /// Taken from the linker at first use and kept from then on.
    /// </summary>
    private CharacterThumbnail thumbnail =>
        charaTmb != null ? charaTmb : charaTmb = TemplateParts.Take<CharacterThumbnail>(lnk_TmbLinker)!;

    public override void UpdateItem(int index, int x_index, int y_index)
    {
        if (CardInventoryManager.instance.GetInventoryData(index) is { } data)
        {
            bool isCard = data.type == CardInventoryManager.InventoryData.Type.Character;
            // The click carries the list index, so it must be renewed whenever the cell shows
            // another entry.
            thumbnail.clickEventID = index;
            if (isCard)
                SetCard(data);
            else
                Initialize();
            Show(thumbnail, isCard);
            // Must follow Initialize, which hides the button that the remove place needs.
            Show(go_RemoveButton, !isCard);
        }

        base.UpdateItem(index, x_index, y_index);
    }

    public void Initialize()
    {
        thumbnail.Initialize();
        Show(go_RemoveButton, false);
    }

    public void SetCard(CardInventoryManager.InventoryData inventory_data)
    {
        var icon = thumbnail.icon;
        var kind = CardManager.instance.currentCharacterType;
        var card = kind == CharacterType.Battle ? (CardData?)inventory_data.battleCardData : inventory_data.assistCardData;
        // The picture is loaded only for a new binding. The decorations below are set even for the
        // same card, as the deck around it may have changed.
        if (card is not null && Bind(icon, card))
            icon.Load(null, true);
        if (card is null || !icon.IsValid)
            return;

        icon.SetGrayScale(false);
        icon.ShowMerit(false);
        // Binding the same card again keeps its old rate, so it is set to 0 here, before SetStatus
        // may print it.
        if (Decks.deckTrinityType is DeckTrinityType.ArenaClassDefence or DeckTrinityType.ArenaClassAttack)
            icon.SetAddDamageRate(0);
        icon.ShowAddDamageRate(false, false);
        // Stored with the data as well as shown, so the answer outlasts this cell's use for the
        // card.
        inventory_data.is_noselect = ShowPlaceInDeck(icon, kind, card.owned.uniqid);
        icon.ShowChallenged(CardUtility.IsShowChallenged(Decks.deckType, card.isChallenged));
        icon.ShowCharacterBonus(card.IsCharacterBonus());
        icon.ShowCharacterNoBonus(false);
        icon.ShowArrow(kind == CharacterType.Battle);
        icon.ShowRarity(true, false, true);
        icon.ShowElement(true);
        ShowPromotion(icon, kind, card.row.element);
        SetStatus();
    }

    /// <summary>Tells what the player chose to see of all cards.</summary>
    public void SetStatus()
    {
        thumbnail.icon.ShowStatus(true);
        thumbnail.icon.SetStatus(CardInventoryManager.instance.status, 0);
    }

    /// <summary>
    /// The Set methods return 0 for a new binding and 1 when nothing changed, so true means that a
    /// picture has to be loaded.
    /// </summary>
    private static bool Bind(CardIcon icon, CardData card) =>
        (card is BattleCardData fighter ? icon.SetBattle(fighter.info) : icon.SetAssist(((AssistCardData)card).info)) == 0;

    /// <summary>Answers whether the card cannot be chosen for the place that is being edited.</summary>
    private static bool ShowPlaceInDeck(CardIcon icon, CharacterType kind, long id)
    {
        bool isEdited = DeckUtility.IsEditMode();
        // Outside edit mode nothing is taken. Assist cards are held back only by other decks;
        // battle cards also by IsCanSelect and, when the edited place is not 0, by being the
        // deck's top card.
        bool isTaken = isEdited && (IsInOtherDeck(kind, id) || (kind == CharacterType.Battle
            && (!DeckUtility.IsCanSelect(id) || (Decks.editCardIndex != 0 && DeckUtility.IsEditTopBattleCard(id)))));
        // Position 0 shows the regular mark and a higher one the ahead mark; -1 shows neither.
        int place = Decks.isEditLegion ? DeckUtility.GetPositionEditUseDeck(kind, id) : -1;
        icon.ShowNoSelect(isTaken);
        icon.ShowSelect(isEdited && DeckUtility.IsEditSelectCard(kind, id));
        icon.ShowRegular(place == 0);
        icon.ShowAhead(place > 0);
        return isTaken;
    }

    /// <summary>Some decks go into play together; no card can be in two of them.</summary>
    private static bool IsInOtherDeck(CharacterType kind, long id)
    {
        // The pattern joins both deck types, so isEditDeck is required for either of them.
        bool areTogether = Decks.isEditDeck && Decks.deckType is DeckType.RecaptureBattleNormal or DeckType.RecaptureBattleHard;
        if (!areTogether && !Decks.isEditDeckTrinity)
            return false;
        DeckUtility.IndexOfEditUseDeck(out int deck, kind, id, areTogether);
        // A card in the deck being edited does not count. With deck 1 edited, a card found in deck
        // 2 gives true; one found in deck 1, or in none (-1), gives false.
        return deck != -1 && deck != Decks.editDeckIndex;
    }

    /// <summary>A partner of a stronger element lifts a fighter of the same one.</summary>
    private static void ShowPromotion(CardIcon icon, CharacterType kind, ElementType element)
    {
        // Hidden before the early returns, so a mark from an earlier pairing cannot stay.
        icon.HideElementPromotion();
        if (Decks.deckType == DeckType.None && Decks.deckTrinityType == DeckTrinityType.None)
            return;
        // The partner is the card of the other kind at the place being edited; with that place
        // empty there is no promotion.
        var other = kind == CharacterType.Battle ? CharacterType.Assist : CharacterType.Battle;
        if (CardManager.instance.GetOwned(
            other, DeckUtility.GetEditUniqID(Decks.editDeckIndex, other, Decks.editCardIndex)).row is not { } partner)
            return;
        // Puts the two elements in fixed roles whichever kind is listed: in a list of assist cards
        // the listed card is the helper and the partner the fighter.
        var (fighter, helper) = kind == CharacterType.Battle ? (element, partner.element) : (partner.element, element);
        if (EnumGenEx.IsEx(helper) && !EnumGenEx.IsEx(fighter) && CardUtility.IsElementMatch(fighter, helper))
            icon.ShowElementPromotion(EnumGenEx.ToExElement(element));
    }
}
