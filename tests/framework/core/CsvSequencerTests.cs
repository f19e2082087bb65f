/*
 * Checks that a sequencer runs CSV lines as commands over the host's frames. Initialize only loads
 * the text and Play starts it; then each host.Step lets commands run until one has to wait.
 * Speaker adds the command say, logs its words in Said and leaves the rest to the base class.
 */
using System;
using Engine;
using Engine.Testing;
using Xunit;

namespace Quarn.Tests.Core;

public sealed class CsvSequencerTests : IDisposable
{
    private readonly TestHost host = new();

    public void Dispose() => host.Dispose();

    [Fact]
    public void CommandsRunOneAfterAnotherAndWaitForTheirTime()
    {
        var sequencer = new SceneObject("sequencer").Add<Speaker>();
        sequencer.Initialize("say,one\nskipped,x\nsay,two\nwait,0.09\nsay,three\nwait,0.02");
        host.Step();
        Assert.Equal("", sequencer.Said);

        sequencer.Play();
        host.Step();
        // Both words come in one step, since only wait holds the sequence up. The 0.09 outlasts
        // two more steps and ends in the third.
        Assert.Equal("one two ", sequencer.Said);
        host.Step(2);
        Assert.Equal("one two ", sequencer.Said);
        host.Step();
        Assert.Equal("one two three ", sequencer.Said);
        // The last wait of 0.02 keeps the sequencer playing for one more step after the final
        // word.
        Assert.True(sequencer.isPlaying);
        host.Step();
        Assert.False(sequencer.isPlaying);
    }

    private sealed class Speaker : CsvSequencer
    {
        public string Said { get; private set; } = "";

        public override bool IsSkip(string command) => command == "skipped";

        protected override bool OnCommandLine()
        {
            if (!IsCommand("say"))
                return base.OnCommandLine();
            bool complete = Pop(out string word);
            Said += word + " ";
            return complete;
        }
    }
}
