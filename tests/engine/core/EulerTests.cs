/*
 * Checks the rotation that turns one direction into another, including opposite, nearly opposite,
 * unnormalised and zero vectors.
 */
using System.Numerics;
using Xunit;

namespace Engine.Tests.Core;

public class EulerTests
{
    [Theory]
    [InlineData(0f, 0f, 1f, 1f, 0f, 0f, 90f)]
    [InlineData(0f, 2f, 0f, 0f, 5f, 0f, 0f)]
    [InlineData(0f, 3f, 0f, 0f, -1f, 0f, 180f)]
    [InlineData(1f, 0f, 0f, -1f, 0f, 0f, 180f)]
    [InlineData(1f, 1f, 0f, -1f, -1.0001f, 0.0001f, 180f)]
    [InlineData(0f, 0f, 0f, 0f, 1f, 0f, 0f)]
    public void OneDirectionTurnsIntoAnotherTheShortestWay(float x, float y, float z, float toX, float toY, float toZ, float degrees)
    {
        var (from, to) = (new Vector3(x, y, z), new Vector3(toX, toY, toZ));
        var turn = Euler.Between(from, to);
        // The angle is twice the arccosine of W. W and -W mean the same turn, hence Abs; Clamp
        // keeps rounding above 1 from giving NaN.
        Assert.Equal(degrees, 2f * float.RadiansToDegrees(float.Acos(float.Clamp(float.Abs(turn.W), 0f, 1f))), 0.05f);
        // A zero vector has no direction to normalise, so there only the angle of 0 is checked.
        if (from != Vector3.Zero)
            Assert.True(Vector3.Distance(Vector3.Normalize(to), Vector3.Transform(Vector3.Normalize(from), turn)) < 1e-3f);
    }
}
