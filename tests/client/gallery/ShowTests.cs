/*
 * Plays the gallery's show and checks it by measurement and by stored pictures. Each test builds a
 * show, steps it with Run, cross-fades the two actors into acts, and hands a halved picture to
 * StoredPictures. The first test also keeps the opening picture and the resting height of the
 * hands, which later checks are measured against.
 */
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
        using var show = new Show(100000101, 1000101, 3000101, 2000101);
        show.Run(0.5f);
        var first = show.Look();
        // Taken before Meet and any cross-fade, so it is the height to which the hands must return
        // within 0.05.
        float rest = HeightOfHands(show.Left);
        show.Meet();
        show.Run(1f);
        show.Left.CrossFade("wave", 0.15f);
        show.Run(0.2f);
        show.Right.CrossFade("joy", 0.12f);
        show.Run(0.4f);
        Assert.True(HeightOfHands(show.Left) > rest + 0.25f);
        var played = show.Look();
        StoredPictures.Compare("Show", StoredPictures.Halve(played));

        show.Run(3f);
        Assert.True(Show.IsIn(show.Left, "wait") && Show.IsIn(show.Right, "wait"));
        Assert.Equal(rest, HeightOfHands(show.Left), 0.05f);
        // Neither part is told to act, so a difference above 20 between the two pictures shows
        // that it moves by itself.
        foreach (string living in new[] { "Teller/Portrait", "Film/Picture" })
            Assert.True(PictureComparison.FindLargestDifference(show.Cut(living, first), show.Cut(living, played)) > 20f, living);
    }

    [Fact]
    public void InTheMorningTheOthersTakeABow()
    {
        using var show = new Show(100000102, 2000101, 4000101, 1000101);
        show.Meet();
        show.Left.CrossFade("bow", 0.15f);
        show.Run(0.2f);
        show.Right.CrossFade("wave", 0.15f);
        show.Run(0.5f);
        StoredPictures.Compare("Morning", StoredPictures.Halve(show.Look()));
    }

    private static float HeightOfHands(Animator figure) =>
        MathF.Max(HeightOf(figure, "ArmL/ForearmL/HandL"), HeightOf(figure, "ArmR/ForearmR/HandR"));

    private static float HeightOf(Animator figure, string hand) => figure.Transform.Find($"Body/Spine/{hand}")!.Position.Y;
}
