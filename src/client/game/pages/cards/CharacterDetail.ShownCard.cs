using cache;
using proto;
using CharacterType = Paperlight.CardManager.CharacterType;

namespace Paperlight;

public partial class CharacterDetail
{
    /// <summary>Which card it is, and from where it comes.</summary>
    private sealed class ShownCard
    {
        private CharacterType characterType;
        private UserBattleCardInfo? battleCardInfo;
        private UserAssistCardInfo? assistCardInfo;
        private BattleDeckCardCache? battleDeckCard;
        private BattleCardData? battleCardData;
        private AssistCardData? assistCardData;

        internal CharacterType Type => characterType;

        internal bool IsBattle => characterType == CharacterType.Battle;

        /// <summary>The player's card; none for one that is not owned, or is another player's.</summary>
        internal OwnedCard Owned =>
            battleCardInfo is not null ? battleCardInfo : assistCardInfo is not null ? assistCardInfo : Entry?.owned ?? default;

        /// <summary>That of a list, owned or not.</summary>
        internal CardData? Entry => (CardData?)battleCardData ?? assistCardData;

        /// <summary>Another player's.</summary>
        internal BattleDeckCardCache? Foreign => battleDeckCard;

        /// <summary>There is none yet.</summary>
        internal void Begin(CharacterType type)
        {
            characterType = type;
            (battleCardInfo, assistCardInfo, battleDeckCard, battleCardData, assistCardData) = (null, null, null, null, null);
        }

        /// <summary>What is shown of a card decides the mode, whatever the opener has said.</summary>
        internal DisplayMode TakeSource(object? source)
        {
            switch (source)
            {
                case UserBattleCardInfo card when IsBattle:
                    battleCardInfo = card;
                    return DisplayMode.Card;
                case UserAssistCardInfo card when !IsBattle:
                    assistCardInfo = card;
                    return DisplayMode.Card;
                case BattleCardData data when IsBattle:
                    battleCardData = data;
                    return DisplayMode.List;
                case AssistCardData data when !IsBattle:
                    assistCardData = data;
                    return DisplayMode.List;
                case BattleDeckCardCache card:
                    battleDeckCard = card;
                    return DisplayMode.OtherCard;
                default:
                    return DisplayMode.Card;
            }
        }

        /// <param name="id">Another card of the list.</param>
        /// <param name="isEntry">It is shown whether or not the player has it.</param>
        internal void TurnTo(int id, bool isEntry)
        {
            characterType = CardId.IsBattle(id) ? CharacterType.Battle : CharacterType.Assist;
            (battleCardInfo, assistCardInfo, battleCardData, assistCardData) = (null, null, null, null);
            if (isEntry)
            {
                battleCardData = IsBattle && BattleCardContainer.instance.Get(id) is { } battle
                    ? CardUtility.CreateBattleCardDataList([battle]).Front : null;
                assistCardData = !IsBattle && AssistCardContainer.instance.Get(id) is { } assist
                    ? CardUtility.CreateAssistCardDataList([assist]).Front : null;
            }
            else if (IsBattle)
            {
                battleCardInfo = CardManager.instance.GetCardFromCardId(id);
            }
            else
            {
                assistCardInfo = CardManager.instance.GetAssistCardFromCardId(id);
            }
        }
    }
}
