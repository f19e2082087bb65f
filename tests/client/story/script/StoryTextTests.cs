/*
 * Checks how a row of comma-separated dialogue becomes the fields of a line, with each field
 * printed into one string.
 */
using System.Linq;
using Xunit;

namespace Paperlight.Tests.Story.Script;

public sealed class StoryTextTests
{
    /// <summary>
    /// Missing numbers become -1, but a missing voice 0. "7_15" splits into voice and talkid, while
    /// "7_1_5" keeps only the 7.
    /// </summary>
    [Theory]
    [InlineData("key,name", "")]
    [InlineData(" 7 ,Suzu,1000101,\"Oh, a hill!\",1,12,ef_a", "7 Suzu 1000101 Oh, a hill! 1/-1 12 ef_a")]
    [InlineData("7,,12abc,,7_15,-3", "7  12  7/15 -3 ")]
    [InlineData("7", "7  -1  0/-1 -1 ")]
    [InlineData("7,,,,a_b", "7  -1  0/-1 -1 ")]
    [InlineData("7,,,Suzu and {player}", "7  -1 Suzu and you 0/-1 -1 ")]
    [InlineData("7,,,,7_1_5", "7  -1  7/-1 -1 ")]
    public void ReadsALineOfDialogue(string text, string expected) => Assert.Equal(expected, string.Join('\n', StoryText.Read(text).Select(
        static line => $"{line.key} {line.name} {line.charaid} {line.message} {line.voice}/{line.talkid} {line.facial} {line.effect}")));
}
