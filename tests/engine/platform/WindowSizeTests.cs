/*
 * Checks the window size that Window.ChooseSize picks for a display and the room its panels leave.
 */
using SDL;
using Xunit;

namespace Engine.Tests.Platform;

public class WindowSizeTests
{
    /// <summary>
    /// On 1920x1080 the height is 8/9 of 1080, so 960. With a panel the room decides: 1800 high,
    /// and 1800 * 1704 / 960 = 3195 wide. Small displays are filled: 690 high gives 1224.75, cut to
    /// 1224.
    /// </summary>
    [Theory]
    [InlineData("1920x1080", 1920, 1080, 1920, 1040, 1704, 960)]
    [InlineData("7680x4320 takes the same share", 7680, 4320, 7680, 4280, 6816, 3840)]
    [InlineData("a very wide one takes it of its height", 5120, 1440, 5120, 1400, 2272, 1280)]
    [InlineData("one on its side, of its width", 2160, 3840, 2160, 3800, 1917, 1080)]
    [InlineData("a panel leaves less", 3840, 2160, 3840, 1800, 3195, 1800)]
    [InlineData("1280x720 is filled", 1280, 720, 1278, 690, 1224, 690)]
    [InlineData("1024x600 too", 1024, 600, 1022, 540, 958, 540)]
    public void TheWindowFitsAnyDisplay(
        string which, int displayWidth, int displayHeight, int roomWidth, int roomHeight, int width, int height)
    {
        var chosen = Window.ChooseSize(
            Screen.Width, Screen.Height, new SDL_Rect { w = displayWidth, h = displayHeight }, roomWidth, roomHeight);
        Assert.True(chosen == (width, height), $"{which}: {chosen}");
    }
}
