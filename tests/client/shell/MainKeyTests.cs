/*
 * Checks how Enter and Space act on system messages, a yes/no question and the name entry page.
 * Each test gets a fresh stage with the shipped templates, opens something, taps a key and
 * settles, then compares the callbacks' text or the names of the pages left on the system context.
 */
using System;
using Engine;
using Xunit;

namespace Paperlight.Tests.Shell;

/// <summary>Enter and Space, where there is one thing to press.</summary>
public sealed class MainKeyTests : IDisposable
{
    private readonly PageStage stage = new(new Screens());

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData(Key.Enter)]
    [InlineData(Key.Space)]
    public void AKeyThatIsHeldClosesOneMessageAndNotTheNext(Key key)
    {
        string closed = "";
        stage.Manager.OpenSystemMessage("One.", () =>
        {
            closed += "one ";
            stage.Manager.OpenSystemMessage("Two.", () => closed += "two ");
        });
        stage.Settle();
        stage.Host.Tap(key);
        // The second message opens from the first one's callback while the key stays down for 60
        // frames. It must outlast them and close only on a new tap.
        for (int i = 0; i < 60; i++)
        {
            stage.Host.Step();
            stage.Host.Hold(key);
        }

        Assert.Equal("one ", closed);
        stage.Host.Tap(key);
        stage.Settle();
        Assert.Equal("one two ", closed);
    }

    [Fact]
    public void AQuestionIsNotAnsweredByChance()
    {
        stage.Manager.OpenSystemYesNo("Begin anew?", null);
        stage.Settle();
        // Enter has two possible answers here, so the question must still stand afterwards.
        stage.Host.Tap(Key.Enter);
        stage.Settle();
        Assert.Equal("SystemYesNo", PageStage.Names(stage.System));
    }

    /// <summary>A name of blanks is refused with a message.</summary>
    [Fact]
    public void SpaceBelongsToTheNameAndEnterConfirmsIt()
    {
        stage.Open(stage.Main, "UserCreate");
        stage.Host.Tap(Key.Space);
        stage.Host.Type(" ");
        stage.Settle();
        Assert.Equal("", PageStage.Names(stage.System));
        stage.Host.Tap(Key.Enter);
        stage.Settle();
        Assert.Equal("SystemMessage", PageStage.Names(stage.System));
    }
}
