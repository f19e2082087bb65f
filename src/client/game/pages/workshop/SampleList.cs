/*
 * Fills a dynamic list with samples of one kind and answers the buttons that belong to it. At the
 * start it makes sure that there is user data, gathers the sample rewards and hooks Prepare into
 * the list; only then does Fill count the rows and initialize the list. Prepare gives an item its
 * source by the item's type, and rows then look up their content by index. Which cards are counted
 * depends on a character type kept in CardManager, so it outlives this component.
 */
using System;
using System.Linq;
using cache;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Fills a list with all that there is of a kind. Its buttons lie below it and send "Status", "Other" or "Open".</summary>
public class SampleList : PageEventRelay
{
    public DynamicList? lst_List;
    public Kind kind;

    /// <summary>Has the card of a player who passed some trials.</summary>
    public TemplateLinker? lnk_Player;

    /// <summary>
    /// The ten lowest bits are set, which makes 1023.
    /// </summary>
    private const int PassedTrials = 0b0000111_1111111;

    private RewardSimple[] things = [];

    public enum Kind
    {
        Cards,
        Things,
        Boxes,
        Players,
    }

    private static CardInventoryManager cards => CardInventoryManager.instance;

    public override void OnReceive(PageEvent ev)
    {
        switch (ev.name)
        {
            case "Status":
                cards.SwitchStatus();
                // Redraws the rows that are there; the status does not change their number, so no
                // Fill is needed.
                lst_List!.UpdateAllItem(true);
                break;
            case "Other":
                // Must change before Fill, because CountCards reads it to choose between the
                // battle and the assist inventory.
                CardManager.instance.currentCharacterType =
                    CardManager.instance.currentCharacterType == CardManager.CharacterType.Battle
                        ? CardManager.CharacterType.Assist : CardManager.CharacterType.Battle;
                Fill();
                break;
            case "Open":
                // The cast throws on any other type of item, so "Open" belongs only to a list made
                // of RewardIconListItem. The items are copied to an array first because a span
                // cannot be cast this way.
                lst_List!.StartRoutine(
                    RewardIcon.OpenListAllItemReward(
                        lst_List, [.. lst_List.GetItemList().AsSpan().ToArray().Cast<RewardIconListItem>()], false));
                break;
            default:
                base.OnReceive(ev);
                break;
        }
    }

    protected override void OnStarted()
    {
        // Comes before the profile card below, which reads the user's card id.
        if (UserManager.instance.userinfo is null)
            OfflineManager.instance.InitializeUserData();
        if (TemplateParts.Take<ProfileCardIcon>(lnk_Player) is { } player)
            player.Initialize(UserManager.instance.userProfileCardId, ArenaClassClass.Gold3, PassedTrials, null);
        // The rewards and the callback must be in place before Fill: it takes the row count from
        // the array, and items made without the callback would have no source.
        things = GetThings();
        lst_List!.OnCreateItemCallback = Prepare;
        Fill();
    }

    /// <summary>
    /// Things and Boxes both fall to the last case and show the same rewards, in different items.
    /// </summary>
    private void Fill() => DynamicListEx.Initialize(lst_List!, kind switch
    {
        Kind.Cards => CountCards(),
        Kind.Players => UserTitleContainer.instance.Rows().Length,
        _ => things.Length,
    });

    private static int CountCards()
    {
        // The type is set before the inventory is created, and the counts are read only
        // afterwards.
        cards.inventoryType = CardInventoryManager.InventoryType.Profile;
        cards.CreateInventory();
        return CardManager.instance.currentCharacterType == CardManager.CharacterType.Battle
            ? cards.battleInventoryDataList.Count
            : cards.assistInventoryDataList.Count;
    }

    private static RewardSimple[] GetThings()
    {
        // The first battle card serves twice: as a reward of its own and as param1 of the limit
        // break items. The battle and assist tables must each have a row, or the index throws; an
        // empty title table merely adds nothing.
        int card = BattleCardContainer.instance.items[0].key;
        RewardType[] currencies = [RewardType.Money, RewardType.MoneyArena, RewardType.MoneyQuest, RewardType.ExpUser, RewardType.Stamina];
        return
        [
            new() { type = RewardType.BattleCard, id = card },
            new() { type = RewardType.AssistCard, id = AssistCardContainer.instance.items[0].key },
            new() { type = RewardType.Stamp, id = 1 },
            .. UserTitleContainer.instance.Rows().Take(1)
            .Select(static title => new RewardSimple { type = RewardType.UserTitle, id = title.key }),
            .. currencies.Select(static type => new RewardSimple { type = type, num = 100 }),
            .. ItemContainer.instance.items.Select(item => new RewardSimple
            {
                type = RewardType.Item, id = item.key, num = 1,
                param1 = item.type == ItemType.CardLimitBreak ? card : EnumGenEx.IsStatusupTicket(item.type) ? 3 : 0,
            }),
        ];
    }

    private void Prepare(DynamicListItemBase item, int index, int x, int y)
    {
        switch (item)
        {
            case CommonListItemIconItem icon:
                // Looks the array up at each call, while a box below is handed the array itself
                // and picks from it by index.
                icon.getRewardFunc = i => things[i];
                break;
            case RewardIconListItem box:
                box.rewards = things;
                break;
            case UserListItem player:
                player.onUpdateItem = ShowPlayer;
                break;
        }
    }

    private static void ShowPlayer(UserListItem player, int index)
    {
        // The row index is also the index into the titles, which holds because Fill counts the
        // same rows.
        int title = UserTitleContainer.instance.Rows()[index].key;
        // Marks rows 4, 9, 14 and so on as deleted, so both looks appear in one list.
        player.SetDeleteUser(index % 5 == 4);
        player.SetUserInfo(index, $"Player {index + 1}", index * 3 + 1);
        player.SetDeckPower(index * 1234);
        // Event titles get a number that runs from below zero to above: row 0 gives -11, row 11
        // gives 0, row 12 gives 1. Other titles get 0.
        player.SetNickName(title, EnumGenEx.IsEvent(UserTitleId.Category(title)) ? index - 11 : 0);
    }
}
