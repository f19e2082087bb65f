/*
 * Pins down the MessagePack form of the records and the table that maps message numbers to them.
 * Fixed hex strings hold the exact bytes for chosen records, a round trip covers the known message
 * numbers below 10000, and the remaining tests feed damaged or short input. Pack and Unpack turn
 * records into hex text and back, and Samples fills and compares them.
 */
using System;
using System.IO;
using System.Linq;
using Qel;
using Xunit;
using static Paperlight.Tests.Net.Packing;

namespace Paperlight.Tests.Net;

/// <summary>What the server and this client have to write alike, byte for byte.</summary>
public sealed class MessageTests
{
    private static readonly ActionsvMsgPackGen messages = new();

    /// <summary>
    /// The first byte is an array header: 93 means three fields. The integer form depends on the
    /// field's signedness as well as its size: 200 is CCC8 in the unsigned index but D100C8 in the
    /// signed code. Texts and byte arrays of 40 bytes both get the 16-bit header DA0028, and a null
    /// text is C0.
    /// </summary>
    public static TheoryData<string, IMsgPackRecord> Written => new()
    {
        { "90", new CommonMsgPackGen.Ping() },
        { "930A0000", new CommonMsgPackGen.Header { index = 10 } },
        { "93CCC803CEFFFFFFFF",
            new CommonMsgPackGen.Header { index = 200, owner_type = PacketOwnerType.Object, owner_id = uint.MaxValue } },
        { "93FFD09CD200011170", new CommonMsgPackGen.IntVector3 { x = -1, y = -100, z = 70000 } },
        { "92D30000000080000000D104B0", new ActionsvCardMsgPackGen.UpdateHp { hp_now = 2147483648, hp_max = 1200 } },
        { "91D1012C", new ActionsvCardMsgPackGen.UpdateBreakPoint { break_point = 300 } },
        { "91D0DF", new ActionsvCardMsgPackGen.UpdatePlayOrder { play_order = -33 } },
        { "930102C3", new ActionsvCardMsgPackGen.Summon { cell_objid = 1, cell_pocket_idx = 2, with_pocket = true } },
        { "9192D2000186A1A0",
            new ActionsvCardMsgPackGen.ActionConditionGood { battle_condition = { battle_condition = BattleConditionType.Break } } },
        { "93CA3FC00000CA00000000CA00000000", new CommonMsgPackGen.QelVector3 { x = 1.5f } },
        { "9193CA3FC00000CA00000000CA00000000", new ActionsvCardMsgPackGen.Drag { pos = { value = new(1.5f, 0f, 0f) } } },
        { "92FFC0", new CommonMsgPackGen.Res { code = -1, message = null } },
        { "9192A161A162", new ActionsvMsgPackGen.AdminCmdBulk { str = { "a", "b" } } },
        { "92D100C8DA0028" + Repeat(40, "61"), new CommonMsgPackGen.Res { code = 200, message = new string('a', 40) } },
        { "9391DA002800" + Repeat(39, "00") + "9090", new CommonMsgPackGen.Replay { pack_dict = { new byte[40] } } },
        { "91DC0010" + Repeat(16, "05"), new ActionsvGameMsgPackGen.UpdateLimitTime { limit_time = [.. Enumerable.Repeat(5, 16)] } },
        { "92979090909090909093909090", new ActionsvReproduceMsgPackGen.ReproduceBattleStatus() },
        { "95000000009400009090", new ActionsvCellMsgPackGen.Cell() },
    };

    [Theory]
    [MemberData(nameof(Written))]
    public void RecordsAreWrittenAsTheServerReadsThem(string bytes, IMsgPackRecord record) => Assert.Equal(bytes, Pack(record));

    [Fact]
    public void EveryMessageComesBackAsItWentOut()
    {
        // Numbers have gaps, so those without a type are left out.
        var numbers = Enumerable.Range(0, 10000).Select(number => (uint)number).Where(number => messages.GetType(number) is not null)
            .ToList();
        Assert.NotEmpty(numbers);
        // A fixed seed gives the same values in each run, so that a failure can be repeated.
        var random = new Random(7);
        foreach (uint number in numbers)
        {
            var sent = messages.CreateData(number);
            // Taken before filling, as the measure for a fresh record at the end of the loop.
            string empty = Pack(sent!);
            Samples.Fill(sent!, random);
            string bytes = Pack(sent!);

            var received = messages.CreateData(number);
            // Unpack returns the number of bytes it read, and a byte is two hex digits, so this
            // shows that nothing was left over.
            Assert.Equal(bytes.Length / 2, Unpack(received!, bytes));
            Samples.AssertSame(sent!, received!);
            Assert.Equal(number, received!.Index);
            Assert.IsType(messages.GetType(number)!, received);

            messages.ReleaseData(ref received);
            Assert.Null(received);
            // A record created after a release must be as empty as the first one. Values left
            // behind in a reused record would show here.
            Assert.Equal(empty, Pack(messages.CreateData(number)!));
        }
    }

    /// <summary>
    /// The text is name, packet type, line and attribute. A number without a message has no name,
    /// hence the leading space, and falls back to Notice, Immediate and Normal.
    /// </summary>
    [Theory]
    [InlineData(10, "Ping Request Immediate Force")]
    [InlineData(15, "AdminCmdDebugLog Notice Battle Normal")]
    [InlineData(102, "Join2 Request Room Normal")]
    [InlineData(340, "EndDeal Response Battle Instant")]
    [InlineData(2220, "Drag BroadcastCl Battle Instant")]
    [InlineData(6002, "SelectTarget Request Battle Instant")]
    [InlineData(2320, " Notice Immediate Normal")]
    [InlineData(9999, " Notice Immediate Normal")]
    public void ANumberTellsHowItsMessageTravels(uint number, string expected) =>
        Assert.Equal(expected, string.Join(' ', messages.GetType(number)?.Name, messages.GetPacketType(number),
            messages.GetPacketLine(number), messages.GetPacketAttr(number)));

    [Fact]
    public void AFamilyKnowsOnlyItsOwnMessages()
    {
        IMsgPackData? summon = ActionsvCardMsgPackGen._CreateData(2200);
        Assert.IsType<ActionsvCardMsgPackGen.Summon>(summon);
        Assert.Null(ActionsvGameMsgPackGen._CreateData(2200));
        // Releasing through the wrong family leaves the reference alone. Only the family that owns
        // number 2200 clears it.
        ActionsvGameMsgPackGen._ReleaseData(ref summon);
        Assert.NotNull(summon);
        ActionsvCardMsgPackGen._ReleaseData(ref summon);
        Assert.Null(summon);
    }

    /// <summary>The array's count is not looked at: a record takes what follows, and keeps the rest of its fields.</summary>
    [Theory]
    [InlineData("", "7 8 9")]
    [InlineData("93", "7 8 9")]
    [InlineData("930102", "1 2 9")]
    [InlineData("91010203", "1 2 3")]
    [InlineData("9301CD0002CB4008000000000000", null)]
    [InlineData("9301A0", null)]
    [InlineData("9301D300000000800000", null)]
    [InlineData("9301D3000000008000000003", null)]
    public void ARecordIsReadAsFarAsItGoes(string bytes, string? expected)
    {
        // Starting from 7 8 9 shows which fields were read: "930102" ends after two and leaves z
        // at 9, while "91010203" fills three despite its count of one.
        var record = new CommonMsgPackGen.IntVector3 { x = 7, y = 8, z = 9 };
        // Input may end between two fields but not inside a value. A double, a text, or
        // 2147483648, which does not fit an int, fails as well.
        var error = Record.Exception(() => Unpack(record, bytes));
        Assert.Equal(expected, error is null ? $"{record.x} {record.y} {record.z}" : null);
    }

    [Theory]
    [InlineData("91DD7FFFFFFF010203")]
    [InlineData("91930102")]
    public void AListThatPromisesMoreThanThereIsFails(string bytes)
    {
        // Unlike a record, a list must be complete. The first input promises 2147483647 items and
        // holds three, and it must fail by running out of bytes rather than by reserving room for
        // them all.
        Assert.Throws<EndOfStreamException>(() => Unpack(new ActionsvGameMsgPackGen.UpdateLimitTime(), bytes));
        Assert.Throws<EndOfStreamException>(() => Unpack(new ActionsvCardMsgPackGen.SkillTargetInfo(), bytes));
    }

    [Fact]
    public void AnUnpackedListIsANewOne()
    {
        var message = new ActionsvGameMsgPackGen.UpdateLimitTime { limit_time = { 5 } };
        // Keeps hold of the old list: unpacking must put a new one in its place, so that whoever
        // still has the old one does not see it change.
        var before = message.limit_time;
        Unpack(message, "91920102");
        Assert.Equal([5], before);
        Assert.Equal([1, 2], message.limit_time);
    }

    [Fact]
    public void TextsAreForLogsAndKeepSecrets()
    {
        var join = new ActionsvUserMsgPackGen.Join2
        {
            userid = 5, auth_token = "open", signature = "sesame", comeback_token = "again", cl_ver = "7.0.1",
        };
        // The three secrets are masked even though they are set, while unset fields such as roomid
        // appear with their default.
        Assert.Equal("Join2: userid=5,roomid=0,auth_token=***,signature=***,comeback_token=***,cl_ver=7.0.1,", join.ToString());
        var param = new ActionsvCardMsgPackGen.ActionParamAdd { battle_param = { battle_param = BattleParamType.Str, value = -1 } };
        // A nested record is written in braces with its own type name.
        Assert.Equal("ActionParamAdd: battle_param={ ActionBattleParam: battle_param=Str,name=,value=-1, },", param.ToString());
    }

    /// <summary>
    /// With one hex pair as text, the count is the number of bytes.
    /// </summary>
    private static string Repeat(int count, string text) => string.Concat(Enumerable.Repeat(text, count));
}
