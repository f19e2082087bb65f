/*
 * Tests how reports about pointers become the state that each frame sees. Reports are queued
 * through Input or the host, and a step of the host turns them into one phase, place and way for
 * each pointer. The theories write reports as short text: a phase's first letter, a digit for the
 * place and, where it matters, a digit for the time.
 */
using System;
using System.Linq;
using Engine.Testing;
using Xunit;

namespace Engine.Tests.Inputs;

public class PointerTests
{
    /// <summary>
    /// What is reported before the first frame, and what each frame sees: the phase's first letter, the place and the way.
    /// </summary>
    [Theory]
    [InlineData("P1 R1", "P1+0 R1+0 H1+0")]
    [InlineData("P1 M3 R4", "P1+0 R4+3 H4+0")]
    [InlineData("P1 R1 P2 R2", "P1+0 R1+0 P2+1 R2+0 H2+0")]
    [InlineData("M1 M5 M6", "H6+5")]
    [InlineData("P1 P1 R1 R1", "P1+0 R1+0 H1+0")]
    [InlineData("P1 C1 R1", "P1+0 C1+0 H1+0")]
    public void APointerChangesOnceAFrame(string reports, string frames)
    {
        using var host = new TestHost();
        // All reports are in before the first frame. In "P1 M3 R4" the press has a frame to
        // itself, then move and release become one with the way 4 - 1 = 3.
        foreach (string report in reports.Split(' '))
            Input.AddPointer(Input.MouseId, Enum.GetValues<PointerPhase>().First(phase => phase.ToString()[0] == report[0]),
                new(report[1] - '0', 0f), 0.0);
        // The query is lazy: each step runs only when the join below asks for the next piece, once
        // for each expected frame.
        var seen = frames.Split(' ').Select(_ =>
        {
            host.Step();
            var pointer = Input.Pointers[0];
            return $"{pointer.Phase.ToString()[0]}{pointer.Position.X}+{pointer.Delta.X}";
        });
        Assert.Equal(frames, string.Join(' ', seen));
    }

    /// <summary>A place and a time for each report; a frame is as long as two steps of time.</summary>
    [Theory]
    [InlineData("P0@0 M3@1 M6@2 M9@3 R9@4", 2, 6)]
    [InlineData("P0@0 M9@1 R9@9", 2, 0)]
    [InlineData("P0@0 M9@0 R9@0", 2, 9)]
    [InlineData("H5@0 P5@3 R7@4", 9, 2)]
    public void TheLastWayOfAPointerDoesNotDependOnFrames(string reports, int time, int way)
    {
        using var host = new TestHost();
        foreach (string report in reports.Split(' '))
        {
            var phase = Enum.GetValues<PointerPhase>().First(phase => phase.ToString()[0] == report[0]);
            // "M3@1" is place 3 at 0.1 seconds after a large starting time. Place and time are one
            // digit each.
            Input.AddPointer(Input.MouseId, phase, new(report[1] - '0', 0f), 1e6 + (report[3] - '0') * 0.1);
        }

        // The press takes the first frame and the rest falls into the second, which ends with the
        // release.
        host.StepBy(0.1);
        host.StepBy(0.1);
        Assert.Equal(PointerPhase.Released, Input.Pointers[0].Phase);
        // The extra 0.01 keeps rounding from deciding whether a report at the very edge of the
        // time counts.
        Assert.Equal(way, Input.Pointers[0].GetWay(time * 0.1 + 0.01).X);
    }

    [Fact]
    public void FingersAreIndependentAndCanBeForgotten()
    {
        using var host = new TestHost();
        host.Press(1f, 1f, 1);
        host.Press(2f, 2f, 2);
        host.Release(1f, 1f, 1);
        // In the first frame both fingers are pressed; in the second one is released while the
        // other rests.
        host.Step(2);
        Assert.Equal([(1, PointerPhase.Released), (2, PointerPhase.Still)],
            Input.Pointers.ToArray().Select(static pointer => (pointer.Id, pointer.Phase)));
        // Finger 2 is still down when it is forgotten, so its later move and release must not
        // bring it back. Only a new press does.
        Input.ForgetPointers();
        host.Move(3f, 3f, 2);
        host.Release(3f, 3f, 2);
        host.Step();
        Assert.True(Input.Pointers.IsEmpty);
        host.Press(4f, 4f, 2);
        host.Step();
        Assert.Equal(PointerPhase.Pressed, Input.Pointers[0].Phase);
    }
}
