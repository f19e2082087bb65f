/*
 * Turns a ShownCard into a filled Detail. Of picks a builder by what the card carries, and each
 * builder goes through Begin, its own ranks and stats, SetupAwakenStatus and SetupRow. The order
 * matters: SetupAwakenStatus reads the limit break count, the skill ranks, base_status and both
 * bonus sets, so these must be in place before it runs. For entries, SetupBonuses passes ranks to
 * the bonus methods through static fields of CardStatus and puts them back to 0 afterwards.
 */
using System;
using cache;
using AwakenStep = Paperlight.CardAwakenStatusParamContainer.ContainerItem.Item;

namespace Paperlight;

public partial class CharacterDetail
{
    /// <summary>Works out what there is to show: the card as it is, as strong as it can be, and awakened.</summary>
    private static class Appraisal
    {
        internal static Detail Of(ShownCard card, ParamMode mode)
        {
            // The first match wins, so an entry goes before an owned card, and an owned card that
            // does not exist falls through to the foreign one. With none of them the page gets a
            // blank Detail with card id 0.
            var detail = card switch
            {
                { Entry: { } entry } => OfEntry(entry, mode),
                { Owned: { exists: true } owned } => OfOwned(owned, mode),
                { Foreign: { } other } => OfForeign(other, card.IsBattle, mode),
                _ => new Detail(),
            };
            detail.is_favorite = CardInventoryManager.instance.IsFavoriteCard(detail.cardId, !card.IsBattle, true);
            return detail;
        }

        private static Detail OfOwned(OwnedCard card, ParamMode mode)
        {
            var detail = Begin(card.cardid);
            // An owned card is shown as it is, so picture and stats go by the same count. OfEntry
            // can let the two differ.
            detail.baseLimitBreakCount = detail.limitBreakCount = card.limit_break_count;
            (detail.rank, detail.exp, detail.grade) = (card.rank, card.exp, card.status_rank);
            (detail.skillRank, detail.potentialSkillRank) = (card.GetSkillRanks(), card.GetPotentialSkillRanks());
            // The next two lines replace hp and power in this result, so they have to come after
            // it.
            detail.base_status = UserCardInfoEx.GetOwnStats(card, 0, isAwaken: false);
            detail.base_status.hp = UserCardInfoEx.BaseRankHP(card);
            detail.base_status.power = UserCardInfoEx.BaseTotal(card);
            // These stay the final numbers unless SetupAwakenStatus finds the card awake and
            // replaces them.
            detail.status = detail.base_status;
            detail.cp_status = GetBonus(param => UserCardInfoEx.GetCpBonus(card, param));
            detail.faction_status = GetBonus(param => UserCardInfoEx.GetFactionBonus(card, param));
            SetupAwakenStatus(detail, card, mode);
            SetupRow(detail, card.row);
            return detail;
        }

        /// <summary>Nothing is known of how far it has risen.</summary>
        private static Detail OfForeign(BattleDeckCardCache card, bool isBattle, ParamMode mode)
        {
            var (id, grow, status, power) = isBattle
                ? (card.battle_card.battle_cardid, card.battle_card.card_grow, card.battle_card_status,
                    BattleDeckCardCacheEx.TotalBattleCard(card, false, false, false))
                : (card.assist_card.assist_cardid, card.assist_card.card_grow, card.assist_card_status,
                    BattleDeckCardCacheEx.TotalAssistCard(card, false, false, false));
            // Both limit break counts and both bonus sets stay at zero from here on. Nothing is
            // therefore subtracted before the awakening rates are applied, and the card counts as
            // awake only if the required count is not above 0.
            var detail = Begin(id);
            (detail.rank, detail.exp, detail.grade) = (grow.rank, grow.exp, grow.status_rank);
            (detail.skillRank, detail.potentialSkillRank) =
                (CardGrowCommonEx.GetSkillRanks(grow), CardGrowCommonEx.GetPotentialSkillRanks(grow));
            detail.base_status = detail.status = new CardData.Status
            {
                power = power, hp = status.hp_rank1, str = status.str, inte = status.inte, vit = status.vit, mind = status.mind,
                dex = status.dex,
            };
            SetupAwakenStatus(detail, default, mode);
            SetupRow(detail, CardContainerEx.Find(id));
            return detail;
        }

        private static Detail OfEntry(CardData entry, ParamMode mode)
        {
            var row = entry.row;
            var card = entry.owned;
            var detail = Begin(row.key);
            // Keeps the real count even when the maximum is shown, so the picture does not change
            // with the mode.
            detail.baseLimitBreakCount = entry.limitBreakCount;
            bool isMaxParam = mode != ParamMode.None;
            if (isMaxParam)
            {
                // No experience comes with the maximum, so exp stays 0 in this branch.
                CardUtility.GetStatusParamMax(row, out detail.rank, out detail.grade, out detail.limitBreakCount, out detail.status);
                detail.base_status = detail.status;
                (detail.skillRank, detail.potentialSkillRank) =
                    (CardUtility.GetSkillRanksMax(row), CardUtility.GetPotentialSkillRanksMax(row));
                SetupBonuses(detail, row.charaid, HighestCharaRank, FactionRankStatusContainer.instance.GetMaxRank());
            }
            else
            {
                (detail.rank, detail.grade, detail.limitBreakCount) = (entry.rank, entry.grade, entry.limitBreakCount);
                (detail.skillRank, detail.potentialSkillRank) = card.exists
                    ? (card.GetSkillRanks(), card.GetPotentialSkillRanks())
                    : (CardUtility.GetSkillRanksMin(), CardUtility.GetPotentialSkillRanksMin());
                detail.exp = card.exp;
                detail.status = entry.status;
                // Lists work out only one set of numbers for a card that is not owned.
                detail.base_status = card.exists ? entry.baseStatus : entry.status;
                // The character's rank is the reached one either way. The faction's rank is the
                // reached one for an owned card and LowestRank for one that is not owned.
                SetupBonuses(detail, row.charaid, 0, card.exists ? 0 : LowestRank);
            }

            SetupAwakenStatus(detail, card, mode);
            SetupRow(detail, row);
            // SetupRow has just written the player's own rank or LowestRank here, so the highest
            // rank must be set after it.
            if (isMaxParam)
                detail.cpRank = HighestCharaRank;
            return detail;
        }

        private static Detail Begin(int cardId) =>
            new() { cardId = cardId, isShowAwakenSkill = CardAwakenStatusOpenContainer.instance.Find(cardId) };

        /// <summary>What is written about the card itself. An unknown one keeps its blanks.</summary>
        private static void SetupRow(Detail detail, ICardRow? row)
        {
            if (row is null)
                return;
            (detail.imgId, detail.charaId, detail.rarity, detail.element, detail.obtain) =
                (row.imageid, row.charaid, row.rarity, row.element, row.obtain);
            (detail.name, detail.second_name) = (row.name(), row.second_name);
            // A profile id of 0 means that the card shows the profile of its own character.
            detail.profileCharaId = row.profileCharaid != 0 ? row.profileCharaid : row.charaid;
            detail.faction = CharaContainer.instance.Get(row.charaid)?.faction ?? Faction.None;
            // Other kinds of row leave the attack fields at 0 and the combination flag at false.
            if (row is BattleCardContainer.Item fighter)
            {
                (detail.attackDir, detail.attackType) = (fighter.attackDir, fighter.attackSkillid);
                detail.isCombinationAwakening = fighter.isCombinationChara;
            }

            // Both the character and this very card must be owned. Otherwise, or when the
            // character has no info, the rank is LowestRank.
            bool isOwned = CardManager.instance.isHaveCharacter(row.charaid) && CardManager.instance.isHave(row.key);
            detail.cpRank = isOwned ? UserCharaInfoEx.GetCharaInfo(row.charaid)?.chara_rank ?? LowestRank : LowestRank;
        }

        /// <summary>Adds what the card's awakening gives to it, or would give.</summary>
        private static void SetupAwakenStatus(Detail detail, OwnedCard card, ParamMode mode)
        {
            // Leaves awaken_status blank and status as the builder set it.
            if (!detail.enableAwakenStatus)
                return;
            // base_status already contains the bonuses of character and faction, so they are taken
            // off before a rate is applied. With str 1000, bonuses of 100 and 50 and a rate of a
            // tenth of AWAKEN_STATUS_PER, awakening adds 850 / 10 = 85 and status.str becomes
            // 1085. Nothing is taken off hp, as GetBonus never fills it.
            ref readonly var own = ref detail.base_status;
            ref readonly var cp = ref detail.cp_status;
            ref readonly var faction = ref detail.faction_status;
            int strInte = GetRate(CardStatusAwakenType.StrInte);
            var added = new CardData.Status
            {
                hp = Awaken(GetRate(CardStatusAwakenType.Hp), own.hp),
                str = (int)Awaken(strInte, own.str - cp.str - faction.str),
                inte = (int)Awaken(strInte, own.inte - cp.inte - faction.inte),
                vit = (int)Awaken(GetRate(CardStatusAwakenType.Vit), own.vit - cp.vit - faction.vit),
                mind = (int)Awaken(GetRate(CardStatusAwakenType.Mind), own.mind - cp.mind - faction.mind),
            };
            detail.awaken_status = added;
            // Dex gets no awakening and is copied as it is. The copied power is still that of
            // base_status, which is why SetPower follows once the raised stats are in.
            detail.status = own with
            {
                hp = own.hp + added.hp,
                str = own.str + added.str,
                inte = own.inte + added.inte,
                vit = own.vit + added.vit,
                mind = own.mind + added.mind,
            };
            CardStatus.SetPower(
                ref detail.status, CardUtility.GetSkillTypes(CardContainerEx.Find(detail.cardId)), detail.skillRank,
                detail.potentialSkillRank, detail.limitBreakCount);

            // The best step goes before the card's own pick in AwakenSkill mode. In other modes an
            // existing card uses its pick and any other card the least step. Without a step the
            // rate is 0 and nothing is added.
            int GetRate(CardStatusAwakenType type) =>
                (mode == ParamMode.AwakenSkill ? AwakenSteps.GetMax((int)type)
                    : card.exists ? AwakenSteps.Get((int)type, card.GetAwakenPick(type))
                    : AwakenSteps.GetMin((int)type)) is AwakenStep step
                    ? CardAwakenStatusParamContainerEx.GetRate(step, detail.limitBreakCount)
                    : 0;

            // Multiplies as long before dividing, so small rates are not lost and large stats do
            // not overflow an int. The fraction is cut off.
            static long Awaken(int rate, long grown) => rate * grown / CardStatus.AWAKEN_STATUS_PER;
        }

        /// <summary>At these ranks, or with 0 at those that the player has reached.</summary>
        private static void SetupBonuses(Detail detail, int charaId, int cpRank, int factionRank)
        {
            // The bonus methods take no rank as an argument and get it through these static
            // fields. The finally block resets them even after an exception, or later calculations
            // would go on using the fixed ranks.
            try
            {
                (CardStatus.FIX_CP_RANK, CardStatus.FIX_FACTION_RANK) = (cpRank, factionRank);
                // GetBonus calls the delegate at once, so the values are worked out while the
                // ranks are still fixed.
                detail.cp_status = GetBonus(param => GetCpBonus(charaId, param));
                detail.faction_status = GetBonus(param => GetFactionBonus(charaId, param));
            }
            finally
            {
                (CardStatus.FIX_CP_RANK, CardStatus.FIX_FACTION_RANK) = (0, 0);
            }
        }

        /// <summary>
        /// Leaves hp and power at 0, since these bonuses cover just the five stats asked for here.
        /// </summary>
        private static CardData.Status GetBonus(Func<StatusupParam, int> get) => new()
        {
            str = get(StatusupParam.Str), vit = get(StatusupParam.Vit), inte = get(StatusupParam.Inte), mind = get(StatusupParam.Mind),
            dex = get(StatusupParam.Dex),
        };
    }
}
