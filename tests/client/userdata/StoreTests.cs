/*
 * Checks how the player's data store merges the differences that the server sends. The nested
 * Store passes each one to the static onDiffResultRecvCall hook, as a received reply would, and
 * the tests then look at the lists and single records that come out of it. It also writes down in
 * Told when a status record is about to change and when a difference has been handled. Rows and
 * Words turn short texts into rows, so that a case fits on one line.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using proto;
using Xunit;

namespace Paperlight.Tests.UserData;

public sealed class StoreTests : IDisposable
{
    private readonly Store store = new();

    /// <summary>
    /// Runs after AStoreHearsNothingAfterDispose as well, so disposing twice has to be harmless.
    /// </summary>
    public void Dispose() => store.Dispose();

    /// <summary>
    /// The first case replaces row 1 in its place, leaves 2 alone and adds 3 at the end, where the
    /// later of the two 3s wins. The third adds 4 and removes it again, so removal comes after the
    /// changes, and the unknown 9 is passed over.
    /// </summary>
    [Theory]
    [InlineData("modify 3 1 3", "", "1:1 2:1 3:2")]
    [InlineData("modify 2", "", "1:0 2:0")]
    [InlineData("modify 4", "4 9 1", "2:1")]
    [InlineData("", "1 2 1", "")]
    public void RowsKeepTheirPlaceUnlessRemoved(string modify, string delete, string expected)
    {
        store.Receive(new DiffUserItem { modify = Rows("x 1 2") });
        var first = store.user_item.datas[0];
        store.Receive(new DiffUserItem { modify = Rows(modify), del = Words(delete).Select(long.Parse).ToArray() });
        Assert.Equal(expected, string.Join(' ', store.user_item.Select(row => $"{row.uniqid}:{row.num}")));
        // A change puts a new row in the old one's place. Whoever still holds the old row sees its
        // old value.
        Assert.Equal(0, first.num);
    }

    /// <summary>Many rows take another way than few, to the same end.</summary>
    [Fact]
    public void ManyRowsAreMergedLikeFew()
    {
        var random = new Random(5);
        // 400 rows with only 150 possible ids mean at least 250 repeats, both within one call and
        // across the two calls below.
        var rows = Enumerable.Range(0, 400).Select(number => new UserItemInfo { uniqid = random.Next(150), num = number }).ToArray();
        var oneByOne = new DiffResultDataManagerGen.UserItemInfoList();
        foreach (var row in rows)
            oneByOne.SetList([row]);
        store.user_item.SetList(rows[..90]);
        store.user_item.SetList(rows[90..]);
        // Both lists were given the same row objects, so the last row of each id and the order of
        // first arrival have to agree.
        Assert.Equal(oneByOne, store.user_item);
    }

    [Fact]
    public void ADeleteRecordNeedsEveryKeyAndTakesEveryRowOfThem()
    {
        // Add puts rows in without merging, which is how two rows with the same keys get there.
        foreach (sbyte idx in new sbyte[] { 0, 1, 1 })
            store.user_legion.Add(new UserLegionInfo { legion_type = LegionType.Dungeon, param = 5, idx = idx });
        store.Receive(new DiffUserLegion { del = [new UserLegionDelete { legion_type = LegionType.Dungeon, param = 5, idx = 2 }] });
        Assert.Equal(3, store.user_legion.Count);
        store.Receive(new DiffUserLegion { del = [new UserLegionDelete { legion_type = LegionType.Dungeon, param = 5, idx = 1 }] });
        Assert.Equal([0], store.user_legion.Select(row => (int)row.idx));
        Assert.Equal(0, store.user_legion.FindIndexByKeys(LegionType.Dungeon, 5, 0));
        Assert.Equal(-1, store.user_legion.FindIndexByKeys(LegionType.Dungeon, 5, 1));
    }

    [Fact]
    public void ASingleRecordTakesTheFirstRowAndIsToldBeforeAndAfter()
    {
        store.Receive(new DiffUserStatus { modify = [new UserStatusInfo { rank = 1 }, new UserStatusInfo { rank = 2 }] });
        // An empty difference changes nothing but is still reported, hence the second "now 1".
        store.Receive(new DiffUserStatus { modify = [] });
        store.Receive(new DiffUserStatus { modify = [new UserStatusInfo { rank = 3 }] });
        // The two spaces in "from  to 1" come from the record that was still null. Rank 2 is
        // missing because only the first row of a difference counts.
        Assert.Equal(["from  to 1", "now 1", "now 1", "from 1 to 3", "now 3"], store.Told);
    }

    [Fact]
    public void AStoreHearsNothingAfterDispose()
    {
        store.Dispose();
        store.Receive(new DiffUserItem { modify = Rows("x 1") });
        Assert.Equal(0, store.user_item.Count);
    }

    [Fact]
    public void EverythingIsAskedForOnce()
    {
        var sent = new List<string>();
        SocialsvProtoGen.onSendCall = (text, _, recv) =>
        {
            sent.Add(text);
            // The data stands on the third line of this reply. It is answered inside the sending
            // call.
            recv(200, "{}\n{}\n{\"user_item\":[{\"modify\":[{\"uniqid\":4}]}]}");
            return 0;
        };
        var count = -1;
        long refused = 0;
        store.SendGetOnceDiffResultAll(_ => count = store.user_item.Count, null);
        store.SendGetOnceDiffResultAll(null, (code, _) => refused = code);
        SocialsvProtoGen.onSendCall = null;
        Assert.Equal(["""{"idx":0}"""], sent);
        // The count of 1 shows that the rows are stored before the callback runs. The second
        // request is refused with -1 and sends nothing.
        Assert.Equal((1, -1), (count, refused));
    }

    [Fact]
    public void AMemberIsReplacedByItsNameWhenTheValueFits()
    {
        store.SetMemberByName("_user", new UserInfo { userid = 5 });
        // A value of the wrong type and an unknown name are both passed over without an exception,
        // so userid stays 5.
        store.SetMemberByName("_user", new UserItemInfo());
        store.SetMemberByName("user", new UserInfo());
        Assert.Equal(5, store.user!.userid);
    }

    /// <summary>
    /// The first word is only a label and is skipped; num is the place among the rest. "x 1 2"
    /// gives 1:0 and 2:1, and an empty text gives no rows.
    /// </summary>
    private static UserItemInfo[] Rows(string text) =>
        Words(text).Skip(1).Select((id, number) => new UserItemInfo { uniqid = long.Parse(id), num = number }).ToArray();

    private static string[] Words(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    private sealed class Store : DiffResultDataManagerGen
    {
        public List<string> Told { get; } = [];

        public void Receive(DiffUserItem diff) => SocialsvProtoGen.onDiffResultRecvCall(new() { user_item = [diff] });

        public void Receive(DiffUserLegion diff) => SocialsvProtoGen.onDiffResultRecvCall(new() { user_legion = [diff] });

        public void Receive(DiffUserStatus diff) => SocialsvProtoGen.onDiffResultRecvCall(new() { user_status = [diff] });

        protected override void _OnModifyUserStatus(ref UserStatusInfo? data, UserStatusInfo modify)
        {
            // Has to come before the base call, which replaces the old record.
            Told.Add($"from {data?.rank} to {modify.rank}");
            base._OnModifyUserStatus(ref data, modify);
        }

        protected override void OnDiffUserStatusReceive(DiffUserStatus diff) => Told.Add($"now {user_status!.rank}");
    }
}
