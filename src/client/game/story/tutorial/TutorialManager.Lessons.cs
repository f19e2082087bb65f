using proto;

namespace Paperlight;

/// <summary>What players do in the lessons of a tutorial. It is done for those who skip them, as far as they have what it takes.</summary>
public partial class TutorialManager
{
    private const int FirstCard = 100111001;
    private const int SecondCard = 100412001;
    private const int FirstAssist = 200212001;
    private const int FirstGrowthItem = 110014001;

    /// <summary>Puts the first cards into the first deck.</summary>
    public void UpdateDeck()
    {
        var cards = CardManager.instance;
        if (cards.GetCardFromCardId(FirstCard) is not { } first || cards.GetCardFromCardId(SecondCard) is not { } second
            || cards.GetAssistCardFromCardId(FirstAssist) is not { } assist || PlayerData.Store?.user_deck.Front is not { } deck)
            return;
        if (DeckManager.isValid)
            DeckManager.instance.ResetEditFlag();
        SocialsvProtoGen.Send(new UpdateDeckSendData
        {
            select_deckid = 1,
            deck_type = DeckType.Story,
            user_deck_info_list =
            [
                new UserDeckInfo
                {
                    deck_type = deck.deck_type, deckid = deck.deckid, name = deck.name, battle_card_uniqid1 = first.battle_card_uniqid,
                    assist_card_uniqid1 = assist.assist_card_uniqid, battle_card_uniqid2 = second.battle_card_uniqid,
                },
            ],
        });
    }

    /// <summary>Lets the first card grow by one step.</summary>
    public void StatusupCard()
    {
        if (CardManager.instance.GetCardFromCardId(FirstCard) is not { } card
            || ItemContainer.instance.Get(FirstGrowthItem) is not { } item)
            return;
        SocialsvProtoGen.Send(new StatusupCardSendData
        {
            is_assist = 0, uniqid = card.battle_card_uniqid, statusups = [new StatusupInfo { node_idxs = [(int)item.statusup_param - 1] }],
        });
    }

    /// <summary>Has the second card's character wait at home.</summary>
    public void ChangeFavoriteChara()
    {
        if (BattleCardContainer.instance.Get(SecondCard) is not { } card)
            return;
        var favorite = new FavoriteCharaInfo
        {
            charaid = card.charaid, cardid = SecondCard, costumeid = CharaContainer.instance.Get(card.charaid)?.imageid ?? 0,
            costume_anime_on = 1,
        };
        SocialsvProtoGen.Send(new ChangeFavoriteSendData { favorite_chara_info = [favorite] });
    }
}
