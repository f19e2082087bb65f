/*
 * Checks how CharaReactionData turns a table of lines into reactions and picks among them. Read
 * links rows of one occasion and talk id into a chain through next_talk, and the lookups return
 * just its head.
 */
using System.Linq;
using Xunit;
using static Paperlight.HomeManager;
using static Paperlight.HomeManager.CharaReactionData.ReactionType;

namespace Paperlight.Tests.Pages.Home;

public sealed class ReactionTableTests
{
    /// <summary>
    /// Talk id 5 also stands at a HOME_TRANSITION row, which must not join the conversation of the
    /// taps. Rows may end early, and the note has no key.
    /// </summary>
    private const string Table = """
        key,text,card_id,voice_id,face_id,motion_id,talk_id,speaker
        CHARACTER_TAP,"Oh, it is you.",,10000002010001,12,1,5,
        HOME_TRANSITION,Hello.,,,x,,5,x
        CHARACTER_TAP,Sit down.,,,,,5,2
        CHARACTER_TAP,Tea?,,,,,5
        ,A note to the writer.
        CHARACTER_CARD_TAP,My best side.,100111001
        CHARACTER_CARD_TAP,My other side.,100113001

        """;

    private readonly CharaReactionData lines = new();

    [Fact]
    public void AConversationHasOneHeadAndKeepsToItsOccasion()
    {
        Assert.Null(lines.GetReactions((int)CHARACTER_TAP, -1));
        lines.Read(Table);
        var head = Assert.Single(lines.GetReactions((int)CHARACTER_TAP, -1)!);
        Assert.Equal(("Oh, it is you.", 10000002010001, 12, 1, -1),
            (head.text, head.voice_id, head.face_id, head.motion_id, head.speker_idx));
        // An empty face becomes 10, whereas the unreadable "x" below becomes 0. Speakers are
        // counted from 1 in the table and from 0 here, so 2 gives 1; empty or unreadable ones give
        // -1.
        Assert.Equal(("Sit down.", 10, 1), (head.next_talk!.text, head.next_talk.face_id, head.next_talk.speker_idx));
        Assert.Equal(("Tea?", null), (head.next_talk.next_talk!.text, head.next_talk.next_talk.next_talk));

        var hello = lines.GetRandom((int)HOME_TRANSITION);
        Assert.Equal(("Hello.", 0, -1, null), (hello.text, hello.face_id, hello.speker_idx, hello.next_talk));
        // An occasion without lines gives a reaction with empty text, not null.
        Assert.Equal("", lines.GetRandom((int)SHOP_TOP).text);
    }

    [Theory]
    [InlineData(CHARACTER_TAP, 100111001, "Oh, it is you.|My best side.")]
    [InlineData(CHARACTER_CARD_TAP, 100113001, "My other side.")]
    [InlineData(CHARACTER_CARD_TAP, -1, "My best side.|My other side.")]
    [InlineData(HOME_TRANSITION, 7, "Hello.")]
    public void ACardAddsItsOwnLines(CharaReactionData.ReactionType type, int card, string expected)
    {
        Assert.Null(lines.GetIncludeCard((int)type, card, 0));
        lines.Read(Table);
        // Six indexes are more than there are lines, and each must still find one, since null
        // would throw here. Card -1 brings the lines of both cards; card 7 has none and adds
        // nothing.
        string[] said = [.. Enumerable.Range(0, 6).Select(i => lines.GetIncludeCard((int)type, card, i)!.text).Distinct().Order()];
        Assert.Equal(expected.Split('|').Order(), said);
    }
}
