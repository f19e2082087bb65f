/*
 * Checks how SoundManagerEx turns the name of a voice into a path, or into null for a name it
 * cannot place, and how CharaVoice packs four numbers into one id and back.
 */
using Xunit;

namespace Paperlight.Tests.UI;

public class VoiceTests
{
    [Theory]
    [InlineData("vc_story_000001234_005_m", "xor/dir/voice_story/000001234/vc_story_000001234_005")]
    [InlineData("vc_story_000000007", "xor/one/voice_story_generic/vc_story_000000007")]
    [InlineData("vc_chara_0050000004020003", "xor/dir/voice_chara/0050000004/vc_chara_0050000004020003")]
    [InlineData("vc_rungame_01_m", "xor/one/voice_rungame/vc_rungame_01")]
    [InlineData("vc_chara_005", null)]
    [InlineData("laughter", null)]
    [InlineData("", null)]
    public void ANameTellsWhereItsVoiceLies(string name, string? path) => Assert.Equal(path, SoundManagerEx.GetVoicePath(name));

    [Fact]
    public void APackedIdHoldsAllNumbersOfAVoice()
    {
        // Packing raises the last number by one: 2010000 becomes the final digits 2010001, and
        // Unpack returns the raised number.
        Assert.Equal(1010002032010001, SoundManagerEx.GetCharaVoiceID(101, 2, 3, 2010000));
        Assert.Equal(new CharaVoice(101, 2, 3, 2010001), CharaVoice.Unpack(1010002032010001));
        // The numbers are padded to sixteen digits, and the first ten name the folder.
        Assert.Equal("xor/dir/voice_chara/0050000004/vc_chara_0050000004020003", new CharaVoice(5, 0, 0, 4020003).Path);
    }
}
