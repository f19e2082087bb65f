/*
 * Pins how an event record turns its name into a number and what its parameter getters answer when
 * a value is missing.
 */
using Engine;
using Xunit;
using EventInfo = Quarn.ProceduralEventData.EventInfo;

namespace Quarn.Tests.Effects;

public sealed class EventInfoTests
{
    /// <summary>
    /// Enum.TryParse by itself would trim the blank and combine the comma list, so those two rows
    /// pin that both give -1. A plain number such as "12" comes through as 12.
    /// </summary>
    [Theory]
    [InlineData("EVENT_COLLIDER", 0)]
    [InlineData("event_collider", -1)]
    [InlineData(" EVENT_COLLIDER", -1)]
    [InlineData("EVENT_COLLIDER,EVENT_COLLIDER", -1)]
    [InlineData("12", 12)]
    [InlineData("", -1)]
    [InlineData(null, -1)]
    public void AKindIsKnownByItsExactName(string? name, int expected)
    {
        var info = new EventInfo { name = name! };
        info.Initialize();
        Assert.Equal(expected, info.enumValue);
    }

    [Fact]
    public void WhatIsMissingHasItsDefault()
    {
        var data = new ProceduralEventData { objectDatas = [new() { name = "bell", obj = new TextAsset([]) }] };
        var info = new EventInfo { intParams = [2], stringParams = ["bell"], floatParams = null! };
        // With one int stored, index 0 gives 2, index 1 lies past the end and gives 0, and index
        // -1 gives the passed default, 5.
        Assert.Equal((2, 0, 5), (info.GetIntParamSafe(0), info.GetIntParamSafe(1), info.GetIntParamSafe(-1, 5)));
        Assert.Equal((true, false, 1.5f), (info.GetBoolParamSafe(0), info.GetBoolParamSafe(1), info.GetFloatParamSafe(0, 1.5f)));
        // The string parameter "bell" serves as the key into the data's object list.
        Assert.Same(data.objectDatas[0].obj, info.GetObjectParamSafe(0, data));
        Assert.Null(info.GetObjectParamSafe(1, data));
        Assert.False(info.IsValidParam(typeof(double), 0));
    }
}
