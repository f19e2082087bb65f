/*
 * Checks the movement, rotation and blinking of a bare figure, first by direct calls and then by
 * events. The constructor registers the event kinds and builds a body with one renderer, which
 * must be there before loading is declared complete. Tests start a change and then take one value
 * per frame through host.Next, so a list of expected numbers is a course over time. Fire sends
 * events through the figure's own processor, and Yaw and Near do the reading and comparing.
 */
using System;
using System.Linq;
using System.Numerics;
using Engine;
using Engine.Testing;
using Quarn;
using Xunit;
using EventInfo = Quarn.ProceduralEventData.EventInfo;

namespace Paperlight.Tests.Stage;

/// <summary>How figures move, turn and blink, frame by frame, and what events make them do.</summary>
public sealed class StageObjectTests : IDisposable
{
    private const float Frame = 1f / 30f;

    private readonly TestHost host = new();
    private readonly CharacterObject figure;

    public StageObjectTests()
    {
        ProceduralEventFormat.InitializeID();
        var body = new SceneObject("Figure");
        new SceneObject("Paper", body.Transform).Add<MeshRenderer>();
        figure = body.Add<CharacterObject>();
        figure.OnLoadCompleteBase();
    }

    public void Dispose() => host.Dispose();

    [Fact]
    public void AWalkTakesItsTimeAndEndsOnThePoint()
    {
        // Three units in three frames, and the fourth frame shows that it doesn't overshoot.
        figure.MoveToTarget(new Vector3(3f, 0f, 0f), 3f * Frame);
        var places = Enumerable.Range(0, 4).Select(_ => host.Next(() => figure._position.X)).ToArray();
        Assert.Equal([1f, 2f, 3f, 3f], places, Near);

        // With no time given, the figure is there at once, without a frame in between.
        figure.MoveToTarget(Vector3.UnitZ, 0f);
        Assert.Equal(Vector3.UnitZ, figure._position);
    }

    [Theory]
    [InlineData(90f, 900f, new[] { 30f, 60f, 90f, 90f })]
    [InlineData(90f, -900f, new[] { 330f, 300f, 270f, 270f })]
    [InlineData(50f, 900f, new[] { 30f, 50f, 50f, 50f })]
    [InlineData(50f, 0f, new[] { 50f, 50f })]
    public void ATurnGoesByItsSpeedAndNoFurtherThanItsAngle(float angle, float speed, float[] expected)
    {
        // 900 degrees a second are 30 a frame, so a turn of 50 goes 30 and then 20. A negative
        // speed turns the other way round to 270, and speed 0 makes the whole turn in one frame.
        figure.RotateAngle(angle, speed);
        Assert.Equal(expected, expected.Select(_ => host.Next(() => Yaw)).ToArray(), Near);
    }

    [Fact]
    public void ASmoothTurnTakesTheShorterWay()
    {
        figure._rotationOrigin = Euler.ToRotation(0f, 350f, 0f);
        figure.SetRotationSmooth(Euler.ToRotation(0f, 20f, 0f));
        // From 350 to 20 the shorter way is 30 degrees across zero. The first frame covers 24 of
        // them, the second the rest.
        Assert.Equal([14f, 20f, 20f], new[] { host.Next(() => Yaw), host.Next(() => Yaw), host.Next(() => Yaw) }, Near);
    }

    [Fact]
    public void ABlinkBeginsWithoutTheFigureAndEndsWithIt()
    {
        var paper = figure.GetInChildren<MeshRenderer>()!;
        figure.SetDamageInvincible(10f * Frame, 2f * Frame);
        // The event's own reason to hide the figure lasts half a frame, so it is gone by the first
        // frame counted below.
        figure.AddChangeTimer(StageObject.ChangeTimerType.RendererOff, 0.5f * Frame, (int)StageObject.RendererOffFlag.Event, 0f);
        Assert.False(paper.Enabled);

        string seen = string.Concat(Enumerable.Range(0, 11).Select(_ => host.Next(() => paper.Enabled) ? '#' : '.'));
        // After the first frame it is off for two frames and on for two. The tenth would be off
        // again, but the ten frames are over and the figure stays.
        Assert.Equal("#..##..####", seen);
    }

    /// <summary>The figure stands at (1, 0, 0), began its act at (0, 0, -4) and aims at (1, 0, 4).</summary>
    [Theory]
    [InlineData(1, 0, 0f, 0f, true, 1f, 4f)]
    [InlineData(1, 0, 0f, -1f, true, 1f, 3f)]
    [InlineData(1, 0, 0f, 2f, true, 1f, 6f)]
    [InlineData(1, 0, 0f, 0f, false, 1f, 0f)]
    [InlineData(1, 1, 0f, 0f, false, 0f, -4f)]
    [InlineData(1, 7, 0f, 0f, true, 0f, 0f)]
    [InlineData(0, 0, 60f, 0f, true, 1f, 2f)]
    [InlineData(0, 0, 0f, 0f, true, 1f, 4f)]
    public void AnEventMovesItToWhereItAims(int setType, int targetType, float value, float adjustment, bool aims, float x, float z)
    {
        figure.SetActionStartTransform(new Vector3(0f, 0f, -4f), Quaternion.Identity);
        figure._position = Vector3.UnitX;
        // The target's height of 5 must not lift the figure; the result stays at y 0.
        figure.SetTargetPoint(new Vector3(1f, 5f, 4f), aims);
        // With set type 0 the value is a speed: 60 / 30 = 2 units in the one frame. A value of 0
        // arrives at once for either type. The adjustment shortens or lengthens the way, so -1
        // stops at z 3 and 2 goes on to z 6. Target type 0 without an aim leaves the figure where
        // it is, and type 1 goes to where the act began.
        Fire("MOVE_TO_TARGET_START", [setType, targetType], [value, adjustment]);
        host.Next(() => 0);
        Assert.Equal([x, 0f, z], new[] { figure._position.X, figure._position.Y, figure._position.Z }, Near);
    }

    [Fact]
    public void NoDistanceIsKeptFromAPointThatItStandsOn()
    {
        figure.SetTargetPoint(Vector3.Zero, true);
        // Keeping a distance needs a direction, and there is none between equal points:
        // normalising a zero vector gives NaN, which must not reach the position.
        Fire("MOVE_TO_TARGET_START", [1, 0], [0f, -1f]);
        Assert.Equal(Vector3.Zero, figure._position);
    }

    [Theory]
    [InlineData(1, 0, 0f, 90f)]
    [InlineData(1, 1, 0f, 270f)]
    [InlineData(1, 2, 0f, 180f)]
    [InlineData(0, 0, -900f, 30f)]
    [InlineData(1, 0, 3f * Frame, 30f)]
    public void AnEventTurnsItToWhereItAims(int setType, int targetType, float value, float yaw)
    {
        figure.SetActionStartTransform(new Vector3(-2f, 0f, 0f), Euler.ToRotation(0f, 180f, 0f));
        figure.SetTargetPoint(new Vector3(2f, 0f, 0f), true);
        // Target type 0 faces the aim at 90, type 1 the starting place at 270, and type 2 takes
        // over the starting rotation of 180. With set type 0 the value is a speed whose sign
        // doesn't matter, so -900 still turns 30 towards the aim. With type 1 it is a time: 90
        // degrees in three frames.
        Fire("ROTATE_TO_TARGET_START", [setType, targetType], [value]);
        Assert.Equal(yaw, host.Next(() => Yaw), Near);
    }

    [Fact]
    public void AnActPutsItBackWhereItBegan()
    {
        figure._position = Vector3.UnitX;
        // The act remembers the place and rotation it starts from, so the changes below must come
        // after it.
        figure.ActGeneral("wave");
        figure._position = Vector3.UnitY;
        figure._rotationOrigin = Euler.ToRotation(0f, 90f, 0f);
        Fire("ROTATE_RESET_TIME", [], [3f * Frame]);
        // The place is restored at once, but the rotation takes the three frames set by the event:
        // 90, 60, 30, 0.
        figure.EndAction();
        Assert.Equal(Vector3.UnitX, figure._position);
        Assert.Equal([60f, 30f, 0f], new[] { host.Next(() => Yaw), host.Next(() => Yaw), host.Next(() => Yaw) }, Near);
    }

    /// <summary>Data and tables hold these numbers.</summary>
    [Theory]
    [InlineData("PLAY_EFFECT", 0)]
    [InlineData("MOVE_TO_TARGET_START", 5)]
    [InlineData("END_DIRECTION", 14)]
    [InlineData("PLAY_SE", 17)]
    [InlineData("BGM_VOLUME", 23)]
    [InlineData("SET_CHARA_LIGHT", 35)]
    [InlineData("PLAY_CAMERA", 38)]
    [InlineData("SHAKE_CAMERA", 41)]
    [InlineData("SET_BLOOM", 50)]
    [InlineData("DISABLE_FOG", 60)]
    [InlineData("DISABLE_RENDERER", 65)]
    [InlineData("NO_SUCH_KIND", -1)]
    public void KindsKeepTheirNumbers(string name, int number)
    {
        var info = new EventInfo { name = name };
        // Initialize looks the name up among the registered kinds; an unknown name gives -1.
        info.Initialize();
        Assert.Equal(number, info.enumValue);
    }

    private static bool Near(float a, float b) => MathF.Abs(a - b) < 0.01f;

    private float Yaw => Euler.FromRotation(figure._rotationOrigin).Y;

    private void Fire(string kind, int[] numbers, float[] values)
    {
        var info = new EventInfo { name = kind, intParams = numbers, floatParams = values };
        // Must come before the event is sent, because it fills in the number that belongs to the
        // name.
        info.Initialize();
        figure.OnProceduralEvent(figure.animEventProcessor!, info);
    }
}
