using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.Json;
using proto;

namespace Paperlight;

/// <summary>
/// What a player has, beside what they were given only because every new player has it. What new players have more by now is given once:
/// nothing comes back that the player has spent or removed, and what they changed stays as it is.
/// </summary>
internal sealed class Belongings : IRecord
{
    private static readonly FieldNames names = new("owned given");

    public GetOfflineUserInfoReceiveData owned = new();
    public GetOfflineUserInfoReceiveData given = new();

    FieldNames IRecord.Names => names;

    void IRecord.Read(int field, ref Utf8JsonReader json)
    {
        if (field == 0)
            owned = json.GetRecord<GetOfflineUserInfoReceiveData>();
        else
            given = json.GetRecord<GetOfflineUserInfoReceiveData>();
    }

    void IRecord.Write(Utf8JsonWriter json)
    {
        json.WriteRecord(names[0], owned);
        json.WriteRecord(names[1], given);
    }

    /// <summary>False when there was nothing new.</summary>
    /// <param name="newcomer">What a new player would have now. Its records may become the player's.</param>
    /// <param name="status">Says who lives at home.</param>
    public bool Receive(GetOfflineUserInfoReceiveData newcomer, UserStatusInfo status)
    {
        var before = Json.Write(given);

        // Decks know cards by their numbers, which battle and assist cards share. That of a card that is gone is not used again.
        var cards = CardNumbers(owned).Concat(CardNumbers(given)).DefaultIfEmpty().Max();
        Join(ref owned.user_battle_card_infos, ref given.user_battle_card_infos, newcomer.user_battle_card_infos,
            static card => card.battle_cardid,
            (card, old) => card.battle_card_uniqid = old?.battle_card_uniqid ?? ++cards);
        Join(ref owned.user_assist_card_infos, ref given.user_assist_card_infos, newcomer.user_assist_card_infos,
            static card => card.assist_cardid,
            (card, old) => card.assist_card_uniqid = old?.assist_card_uniqid ?? ++cards);
        Join(ref owned.user_chara_infos, ref given.user_chara_infos, newcomer.user_chara_infos, static chara => chara.charaid);
        Join(ref owned.user_costume_infos, ref given.user_costume_infos, newcomer.user_costume_infos, static costume => costume.costumeid);
        Join(ref owned.user_user_title_infos, ref given.user_user_title_infos, newcomer.user_user_title_infos,
            static title => title.user_titleid);
        JoinItems(newcomer.user_item_infos ?? []);

        if (SavedRecords.HasFavorites(status, given.user_favorites))
            SavedRecords.SetFavorites(status, newcomer.user_favorites);
        given.user_favorites = newcomer.user_favorites;
        return Json.Write(given) != before;
    }

    private static IEnumerable<long> CardNumbers(GetOfflineUserInfoReceiveData data) =>
        (data.user_battle_card_infos ?? []).Select(static card => card.battle_card_uniqid)
        .Concat((data.user_assist_card_infos ?? []).Select(static card => card.assist_card_uniqid));

    /// <summary>A row that was given before is given anew only where it has changed since, and the player has left it as it was.</summary>
    /// <param name="number">Numbers a row like the one given before it. Without it, a player has one row of a kind.</param>
    private static void Join<T>(ref T[]? owned, ref T[]? given, T[]? rows, Func<T, int> kind, Action<T, T?>? number = null)
        where T : class, IRecord
    {
        List<T> mine = [.. owned ?? []];
        List<T> known = [.. given ?? []];
        List<T> left = [.. known];
        foreach (var row in rows ?? [])
        {
            var old = left.Find(one => kind(one) == kind(row));
            number?.Invoke(row, old);
            if (old is null)
            {
                known.Add(row);
                if (number is not null || !mine.Exists(one => kind(one) == kind(row)))
                    mine.Add(row);
                continue;
            }
            left.Remove(old);
            var text = Json.Write(old);
            if (Json.Write(row) == text)
                continue;
            known[known.IndexOf(old)] = row;
            if (mine.FindIndex(one => kind(one) == kind(row) && Json.Write(one) == text) is var place and >= 0)
                mine[place] = row;
        }
        (owned, given) = ([.. mine], [.. known]);
    }

    /// <summary>Of an item, it is the number that grows. The same item for another card or grade is another one.</summary>
    private void JoinItems(UserItemInfo[] items)
    {
        List<UserItemInfo> mine = [.. owned.user_item_infos ?? []];
        List<UserItemInfo> known = [.. given.user_item_infos ?? []];
        foreach (var kind in items.GroupBy(static item => (item.itemid, item.param)))
        {
            bool IsSame(UserItemInfo item) => (item.itemid, item.param) == kind.Key;
            var more = kind.Sum(static item => item.num) - known.Where(IsSame).Sum(static item => item.num);
            if (more <= 0)
                continue;
            known.Add(new() { itemid = kind.Key.itemid, param = kind.Key.param, num = more });
            if (mine.Find(item => IsSame(item) && item.limit_time is not { Length: > 0 }) is not { } row)
            {
                var number = mine.Select(static item => item.uniqid).DefaultIfEmpty().Max() + 1;
                mine.Add(row = new() { uniqid = number, itemid = kind.Key.itemid, param = kind.Key.param });
            }
            row.num += more;
        }
        (owned.user_item_infos, given.user_item_infos) = ([.. mine], [.. known]);
    }
}
