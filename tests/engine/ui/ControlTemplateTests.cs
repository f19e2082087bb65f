/*
 * Checks that controls copied from a template end up with valid values whatever order their fields
 * were set in. The tests fill in a template, instantiate it and read the copy, since that is where
 * values and limits must finally agree. The TestHost is created before each test and disposed
 * after it.
 */
using System;
using Engine.Testing;
using Xunit;

namespace Engine.Tests.Ui;

/// <summary>Templates may set the fields of a control in any order.</summary>
public sealed class ControlTemplateTests : IDisposable
{
    private readonly TestHost host = new();

    public void Dispose() => host.Dispose();

    [Fact]
    public void AValueMayComeBeforeItsLimits()
    {
        var template = SceneObject.CreateTemplate("Controls", true);
        var slider = template.Add<Slider>();
        slider.Value = 60f;
        slider.MaxValue = 100f;
        var choice = template.Add<DropDown>();
        choice.Value = 2;
        choice.Options = [new("a"), new("b"), new("c")];
        var field = template.Add<InputField>();
        field.Text = "one\ntwo";
        field.MultiLine = true;

        var copy = EngineObject.Instantiate(template);
        Assert.Equal(60f, copy.Get<Slider>()!.Value);
        Assert.Equal(2, copy.Get<DropDown>()!.Value);
        Assert.Equal("one\ntwo", copy.Get<InputField>()!.Text);

        // Here the values really break their limits, and the new copy is where they are cut: 500
        // to the maximum of 100, index 9 to 2, the last of three options, and the text to its
        // first three characters.
        slider.Value = 500f;
        choice.Value = 9;
        field.CharacterLimit = 3;
        copy = EngineObject.Instantiate(template);
        Assert.Equal(100f, copy.Get<Slider>()!.Value);
        Assert.Equal(2, copy.Get<DropDown>()!.Value);
        Assert.Equal("one", copy.Get<InputField>()!.Text);
    }

    /// <summary>
    /// Neither the field nor its text component is given a font, so handling focus and text must
    /// cope without one, on one line or several.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AFieldWithoutAFontStillTakesText(bool isMultiLine)
    {
        var field = new SceneObject("Field", rect: true).Add<InputField>();
        field.TextComponent = new SceneObject("Text", field.Transform, true).Add<Text>();
        field.TextComponent.RectTransform.SizeDelta = new System.Numerics.Vector2(200f, 40f);
        field.MultiLine = isMultiLine;
        field.Focus();
        field.Text = "lantern";
        host.Step();
        Assert.Equal("lantern", field.Text);
    }

    [Fact]
    public void ACopyTakesWhatWasSetAndNotWhatStandsInForIt()
    {
        var template = SceneObject.CreateTemplate("Text", true);
        template.Add<Text>();
        Text.DefaultFont = SampleFont.Load();
        var copy = EngineObject.Instantiate(template).Get<Text>()!;
        Assert.Same(Text.DefaultFont, copy.Font);
        // The copy's Font falls through to the shared default while it has none of its own.
        // Clearing the default shows that instantiating didn't store it in the copy, and leaves
        // the static empty for later tests.
        Text.DefaultFont = null;
        Assert.Null(copy.Font);
    }
}
