using System;
using Engine;
using Engine.Tests.Gallery;
using Xunit;

namespace Paperlight.Tests.Gallery;

public sealed class ShowTests
{
    [Fact]
    public void TheTroupeActsAndRestsWhileTheTellerBreathesAndTheFilmRuns()
    {
        using var show = new Show();
        show.Run(0.5f);
        var first = show.Look();
        float rest = HeightOfHands(show.Suzu);
        show.Meet();
        show.Run(1f);
        show.Suzu.CrossFade("wave", 0.15f);
        show.Run(0.2f);
        show.Ren.CrossFade("joy", 0.12f);
        show.Run(0.4f);
        Assert.True(HeightOfHands(show.Suzu) > rest + 0.25f);
        var played = show.Look();
        StoredPictures.Compare("Show", StoredPictures.Halve(played));

        show.Run(3f);
        Assert.True(Show.IsIn(show.Suzu, "wait") && Show.IsIn(show.Ren, "wait"));
        Assert.Equal(rest, HeightOfHands(show.Suzu), 0.05f);
        foreach (string living in new[] { "Teller/Portrait", "Film/Picture" })
            Assert.True(PictureComparison.FindLargestDifference(show.Cut(living, first), show.Cut(living, played)) > 20f, living);
    }

    private static float HeightOfHands(Animator figure) => MathF.Max(HeightOf(figure, "ArmL/ForearmL/HandL"), HeightOf(figure, "ArmR/ForearmR/HandR"));

    private static float HeightOf(Animator figure, string hand) => figure.Transform.Find($"Body/Spine/{hand}")!.Position.Y;
}
