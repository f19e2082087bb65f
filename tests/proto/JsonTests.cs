/*
 * Holds Json against System.Text.Json and against texts written by hand. The round trip fills one
 * record of each class that implements IRecord, takes it through Json.Write and Json.Read, and
 * compares both steps with what the library's reflection writes. The other tests settle the edges:
 * absent and null fields, unfit or empty texts, and enumeration numbers without a name.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using System.Text.Json;
using cache;
using Paperlight;
using Xunit;

namespace proto.Tests;

public class JsonTests
{
    /// <summary>
    /// The library leaves out fields unless told to include them, and those are what the round trip
    /// compares.
    /// </summary>
    private static readonly JsonSerializerOptions Library = new()
    {
        IncludeFields = true,
        Encoder = System.Text.Encodings.Web.JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
    };

    /// <summary>The library's reflection reads the same fields on its own, so a swapped or forgotten one shows.</summary>
    [Fact]
    public void EveryRecordSurvivesTheWire()
    {
        var kinds = typeof(IRecord).Assembly.GetTypes().Where(type => type.IsClass && type.IsAssignableTo(typeof(IRecord))).ToList();
        // A filter that matched nothing would let the loop below pass without a single check.
        Assert.True(kinds.Count > 1000);
        var read = typeof(Json).GetMethod(nameof(Json.Read), [typeof(string)])!;
        foreach (var kind in kinds)
        {
            var record = new Filler().Make(kind, 0);
            var text = Json.Write((IRecord)record);
            Assert.Equal(JsonSerializer.Serialize(record, kind, Library), text);
            var copy = read.MakeGenericMethod(kind).Invoke(null, [text]);
            // The library writes the copy, not Json.Write, so a mistake made alike in reading and
            // writing cannot cancel itself out.
            Assert.Equal(text, JsonSerializer.Serialize(copy, kind, Library));
        }
    }

    /// <summary>
    /// Unknown names are skipped with all they hold, and of a name given twice the last counts: -1,
    /// then 5, gives 5. In [null, {}] the null is dropped, so one bonus remains.
    /// </summary>
    [Theory]
    [InlineData("""{ "Offline Mode": { "deep": [1, {}] }, "imageid": 7 }""", 7, null, 0, false)]
    [InlineData("""{ "schedule": null, "name": null, "imageid": null, "bonuses": null }""", 0, null, 0, false)]
    [InlineData("""{ "bonuses": [null, {}], "schedule": { "end_time": 9 }, "name": "" }""", 0, "", 9, true)]
    [InlineData("""{ "name": "紙\n\"あかり\"", "imageid": -1, "imageid": 5 }""", 5, "紙\n\"あかり\"", 0, false)]
    public void WhatIsMissingOrNullKeepsItsFirstValue(string text, int param, string? name, long end, bool hasReward)
    {
        var item = Json.Read<LoginBonusInfo>(text);
        Assert.Equal((param, name, end), (item.imageid, item.name, item.schedule.end_time));
        Assert.Equal(hasReward, item.bonuses?.Length == 1);
    }

    [Fact]
    public void AbsentTextsAndArraysAreWrittenEmpty()
    {
        const string times = """{"start_time":0,"end_time":0,"open_time":0,"close_time":0}""";
        Assert.Equal($$"""{"image_url":"","open_url":[],"complete_count":[],"schedule":{{times}}}""", Json.Write(new BannerInfo()));
    }

    /// <summary>
    /// 4294967296 is 2 to the power of 32, one more than 32 bits can hold, so it must fail and not
    /// wrap to 0.
    /// </summary>
    [Theory]
    [InlineData("{")]
    [InlineData("""{ "imageid": 1 } x""")]
    [InlineData("[]")]
    [InlineData("""{ "imageid": "1" }""")]
    [InlineData("""{ "imageid": 4294967296 }""")]
    [InlineData("""{ "bonuses": {} }""")]
    [InlineData("""{ "schedule": 3 }""")]
    [InlineData("<html>")]
    public void AnUnfitTextIsRejectedWithAMessage(string text)
    {
        var error = Assert.ThrowsAny<JsonException>(() => Json.Read<LoginBonusInfo>(text));
        Assert.NotEmpty(error.Message);
    }

    [Theory]
    [InlineData("")]
    [InlineData(null)]
    [InlineData("null")]
    public void AnEmptyTextGivesNoRecord(string? text) => Assert.Null(Json.Read<LoginBonusInfo>(text));

    [Fact]
    public void NumbersOutsideAnEnumerationStayAsTheyCame()
    {
        var reward = Json.Read<RewardSimple>("""{ "type": 4711 }""");
        Assert.Equal((RewardType)4711, reward.type);
        Assert.Contains("4711", Json.Write(reward));
    }

    /// <summary>Gives every field a value of its own.</summary>
    private sealed class Filler
    {
        private int last;

        public object Make(Type type, int depth)
        {
            // Runs from 1 to 100 and begins again: 99 gives 100, 100 gives 1. It is never 0, which
            // would look like an unset field, and it fits even a signed byte.
            last = last % 100 + 1;
            if (type == typeof(string))
                return "text " + last;
            if (type.IsEnum)
                return Enum.ToObject(type, last);
            if (type.IsPrimitive)
                return Convert.ChangeType(last, type);
            if (type.IsArray)
                return MakeArray(type.GetElementType()!, depth);
            var record = Activator.CreateInstance(type)!;
            foreach (var field in type.GetFields(BindingFlags.Public | BindingFlags.Instance))
                field.SetValue(record, Make(field.FieldType, depth + 1));
            return record;
        }

        private Array MakeArray(Type item, int depth)
        {
            // Ends the recursion for records that hold arrays of their own kind: an array at depth
            // 1 or 3 gets two items, one at depth 5 none. Only arrays stop it, so a record must
            // not hold its own kind directly.
            var items = Array.CreateInstance(item, depth < 4 ? 2 : 0);
            for (var i = 0; i < items.Length; i++)
                items.SetValue(Make(item, depth + 1), i);
            return items;
        }
    }
}
