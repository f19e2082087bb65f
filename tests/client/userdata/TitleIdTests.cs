using Xunit;

namespace Paperlight.Tests.UserData;

/// <summary>A title's number says what it is for. Those of players and of guilds are read alike.</summary>
public sealed class TitleIdTests
{
    [Theory]
    [InlineData(30_122_007, 3, 12, 2, 7)]
    [InlineData(999, 0, 0, 0, 999)]
    [InlineData(119_999_999, 11, 999, 9, 999)]
    [InlineData(-30_122_007, -3, -12, -2, -7)]
    public void ATitlesNumberComesApartAndTogetherAgain(int id, int category, int group, int rarity, int index)
    {
        Assert.Equal(((UserTitleCategory)category, group, rarity, index),
            (UserTitleId.Category(id), UserTitleId.Group(id), UserTitleId.RarityType(id), UserTitleId.Idx(id)));
        Assert.Equal(id, UserTitleId.CreateUserTitleId((UserTitleCategory)category, group, rarity, index));
    }
}
