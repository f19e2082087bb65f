/*
 * Times packing and unpacking one battle state, by its own generated methods and by the
 * MessagePack library. Setup makes the state, packs it, and lets the library unpack those bytes
 * into its own classes, so both sides work on the same values. This holds only while the keys in
 * SnapshotOfLibrary follow the order in which PackToMessage writes.
 */
using System.Buffers;
using System.Linq;
using BenchmarkDotNet.Attributes;
using MessagePack;

namespace Paperlight.Benchmarks.Wire;

/// <summary>
/// The state of a running battle of two players with ten cards each, packed and unpacked; beside it the library's own way.
/// </summary>
[MemoryDiagnoser]
public class SnapshotBenchmark
{
    /// <summary>
    /// Has to match OldSpec in Pack, so that both write the same older form of strings.
    /// </summary>
    private static readonly MessagePackSerializerOptions oldForm = MessagePackSerializerOptions.Standard.WithOldSpec();

    /// <summary>
    /// Shared by both packing methods, each of which overwrites what the other left.
    /// </summary>
    private readonly ArrayBufferWriter<byte> buffer = new();
    private ActionsvReproduceMsgPackGen.ReproduceGame game = new();
    private SnapshotOfLibrary.Game same = new();
    private byte[] bytes = [];

    [GlobalSetup]
    public void Setup()
    {
        game = MakeGame();
        Pack();
        // Copied, because LibraryPack below reuses the buffer's memory.
        bytes = buffer.WrittenSpan.ToArray();
        same = LibraryUnpack();
        LibraryPack();
    }

    [Benchmark]
    public int Pack()
    {
        // Only sets the count back and keeps the memory, so after Setup the buffer need not grow
        // again for the same state.
        buffer.ResetWrittenCount();
        var packer = new MessagePackWriter(buffer) { OldSpec = true };
        game.PackToMessage(ref packer);
        // The writer holds its last bytes back until it is flushed; without this WrittenCount
        // would be too small.
        packer.Flush();
        return buffer.WrittenCount;
    }

    [Benchmark]
    public int LibraryPack()
    {
        buffer.ResetWrittenCount();
        MessagePackSerializer.Serialize(buffer, same, oldForm);
        return buffer.WrittenCount;
    }

    [Benchmark]
    public ActionsvReproduceMsgPackGen.ReproduceGame Unpack()
    {
        var unpacker = new MessagePackReader(bytes);
        var unpacked = new ActionsvReproduceMsgPackGen.ReproduceGame();
        unpacked.UnpackFromMessage(ref unpacker);
        return unpacked;
    }

    [Benchmark]
    public SnapshotOfLibrary.Game LibraryUnpack() => MessagePackSerializer.Deserialize<SnapshotOfLibrary.Game>(bytes, oldForm);

    private static ActionsvReproduceMsgPackGen.ReproduceGame MakeGame() => new()
    {
        version = 3,
        turn_count = 12,
        enemy_grow_name = "arena_league",
        limit_time = 900,
        drop_raritys = { Rarity.R, Rarity.Sr },
        players = { MakePlayer(1), MakePlayer(2) },
    };

    /// <summary>
    /// Player 1 gets userid 7001001, cards 100 to 109 and cells 200 to 208. The 40 parameters run
    /// from 0 to 3900.
    /// </summary>
    private static ActionsvReproduceMsgPackGen.ReproducePlayer MakePlayer(int number) => new()
    {
        userid = 7001000 + number,
        objid = number,
        name = "Player " + number,
        type = GamePlayerType.Player,
        base_battle_params = [.. Enumerable.Range(0, 40).Select(value => 100L * value)],
        cards = [.. Enumerable.Range(100 * number, 10).Select(MakeCard)],
        cells = [.. Enumerable.Range(200 * number, 9).Select(id => new ActionsvReproduceMsgPackGen.ReproduceCell { objid = id })],
    };

    /// <summary>
    /// Card 100 gets cardid 101300100 and an assist card with objid 150 and assist_cardid
    /// 200300100.
    /// </summary>
    private static ActionsvReproduceMsgPackGen.ReproduceCard MakeCard(int id) => new()
    {
        objid = id,
        cardid = 101300000 + id,
        power = 45210,
        card_grow = { rank = 80, skill_ranks = { 5, 5, 3 }, awaken_statuses = { 1, 0, 2, 1 } },
        base_battle_params = [.. Enumerable.Range(0, 40).Select(value => 100L * value)],
        calc_battle_params = [.. Enumerable.Range(0, 40).Select(value => 130L * value)],
        battle_status = MakeStatus(),
        assist_card = { new() { objid = id + 50, assist_cardid = 200300000 + id, battle_status = MakeStatus() } },
    };

    /// <summary>
    /// Braces without new add to the objects and lists that the record already made, so these must
    /// not be null; the bracketed list replaces its field instead.
    /// </summary>
    private static ActionsvReproduceMsgPackGen.ReproduceBattleStatus MakeStatus() => new()
    {
        buff_bag =
        {
            battle_param_ids = { 11, 12, 13 },
            save_battle_params = [.. Enumerable.Range(0, 3).Select(MakeChange)],
        },
        skill_status = { is_uses = { true, false, false }, remain_turn = { 2, 0, 0 }, remain_use_count = { 1, 3, 3 } },
    };

    /// <summary>
    /// Numbers 0 to 2 give buff ids 11 to 13, the same as in battle_param_ids.
    /// </summary>
    private static ActionsvReproduceMsgPackGen.ReproduceBattleParam MakeChange(int number) => new()
    {
        battle_param = BattleParamType.Str + number,
        value = 1500,
        buff = { id = 11 + number, src_id = 9, skill_custom_func_id = 501000200 + number, skill_custom_func = "param_buff_per",
            remain_turn = 3 },
    };
}
