using proto;

namespace Paperlight;

/// <summary>Tickets that the player may trade for a card. The pages that trade them keep here where they are.</summary>
public partial class ItemManager
{
    public int[] tradeTicketIDs = [];
    public int tradeTicketShopID;
    public GetTradeTicketLineupReceiveData? tradeTicketLineupData;
    public TradeTicketLineupOneInfo[] tradeTicketLineups = [];
    public TradeTicketLineupOneInfo[] otherTradeTicketLineups = [];
    public ExecuteTradeTicketReceiveData? tradeTicketExecuteData;
    public int selectTradeTicketID;
    public int selectLineupIndex;
    public bool isHaveTradeTicketLineup;

    /// <summary>What the player has chosen; null for nothing.</summary>
    public TradeTicketLineupOneInfo? selectTradeTicketLineupInfo =>
        tradeTicketLineupData?.lineups is { } lineups && (uint)selectLineupIndex < (uint)lineups.Length ? lineups[selectLineupIndex] : null;

    public bool IsHaveValidCharaTradeTicket()
    {
        foreach (var info in itemInfoList ?? [])
        {
            if (info.num > 0 && !IsExpired(info) && ItemContainer.instance.Get(info.itemid) is { type: ItemType.TradeTicket })
                return true;
        }

        return false;
    }

    public void OpenCharaTradeTicketSelect() => PageManager.instance.mainContext?.Change("CharaExchangeTicketSelect");
}
