/*
 * Feeds three effect numbers of a special skill to MotionViewer.GetSpReactionType and checks which
 * reaction it chooses.
 */
using System.Linq;
using Xunit;

namespace Paperlight.Tests.Pages.Viewer;

public sealed class ReactionTests
{
    [Theory]
    [InlineData("1045 3 0", MotionViewer.REACTION_TYPE.Heal)]
    [InlineData("1000 2000 0", MotionViewer.REACTION_TYPE.Debuff)]
    [InlineData("2 1000 0", MotionViewer.REACTION_TYPE.StrongDamage)]
    [InlineData("3 1044 0", MotionViewer.REACTION_TYPE.Buff)]
    [InlineData("0 0 0", MotionViewer.REACTION_TYPE.StrongDamage)]
    public void ASpecialSkillIsAnsweredAsItsEffectsDeserve(string effects, MotionViewer.REACTION_TYPE reaction)
    {
        // The text "2 1000 0" becomes three numbers, cast to the enum unchecked, so a number
        // without a named member passes too.
        var values = effects.Split(' ').Select(static value => (SkillRankupParam)int.Parse(value)).ToArray();
        Assert.Equal(reaction, MotionViewer.GetSpReactionType(new() { param1 = values[0], param2 = values[1], param3 = values[2] }));
    }
}
