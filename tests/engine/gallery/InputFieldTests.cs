/*
 * Tests text input on the gallery's fields by sending the host text, keys and pointer actions and
 * reading the field afterwards. Each test starts with a new host and gallery and with the field
 * Inputs/Name, which takes ten characters unless a test changes that. Focus clicks a field, since
 * typed text reaches only the field that has the focus. Text and keys are queued, and a call of
 * Step lets the field handle them before the result is read.
 */
using System;
using System.Linq;
using Engine.Testing;
using Xunit;

namespace Engine.Tests.Gallery;

public sealed class InputFieldTests : IDisposable
{
    private readonly TestHost host = new();
    private readonly Gallery gallery = new();
    private readonly InputField field;

    public InputFieldTests()
    {
        host.Step(2);
        field = gallery.Get<InputField>("Inputs/Name");
    }

    public void Dispose() => host.Dispose();

    [Fact]
    public void TypedTextGoesToTheFieldThatWasClickedUpToItsLimit()
    {
        // Nothing has the focus yet, so this text must not turn up in the field later.
        host.Type("lost");
        host.Step();
        Focus(field);
        Assert.NotNull(Input.TextArea);
        // These are eleven characters; the limit of ten drops the last one.
        host.Type("紙の灯 lantern");
        host.Step();
        Assert.Equal("紙の灯 lanter", field.Text);
        Assert.False(field.Placeholder!.Enabled);

        // In a field of one line Enter ends the editing: the gallery notes the text, and the x
        // that follows goes nowhere.
        host.Tap(Key.Enter);
        host.Step();
        host.Type("x");
        host.Step();
        Assert.Equal("Name 紙の灯 lanter", gallery.Events[^1]);
        Assert.Null(Input.TextArea);
    }

    /// <summary>
    /// Strokes are parted by spaces. In the first case the caret goes to 1, two steps with Shift
    /// select "el", and Delete leaves "hlo you". In the cases that paste at the end, nine letters
    /// are there already, so only the "h" fits within the limit of ten.
    /// </summary>
    [Theory]
    [InlineData("Home Right Shift+Right Shift+Right Delete", "hlo you")]
    [InlineData("End Control+Left Backspace", "helloyou")]
    [InlineData("Home Control+Shift+Right Backspace", "you")]
    [InlineData("Control+A Control+C End Control+V", "hello youh")]
    [InlineData("Control+A Control+X Control+V Control+V", "hello youh")]
    [InlineData("Control+A Left Delete", "ello you")]
    [InlineData("End Shift+Home Backspace", "")]
    public void TheUsualKeysEdit(string keys, string expected)
    {
        field.Text = "hello you";
        Focus(field);
        foreach (string stroke in keys.Split(' '))
        {
            var parts = stroke.Split('+');
            // The last part is the key and those before it are joined as flags:
            // "Control+Shift+Right" gives Right with both modifiers, and "Home" gives Home with
            // none.
            var modifiers = parts[..^1].Aggregate(KeyModifiers.None, (all, part) => all | Enum.Parse<KeyModifiers>(part));
            host.Tap(Enum.Parse<Key>(parts[^1]), modifiers);
            host.Step();
        }

        Assert.Equal(expected, field.Text);
    }

    [Fact]
    public void AValidatorMayChangeOrDropACharacterAndPairsStayWhole()
    {
        // The validator drops a character by returning '\0'. The halves of a surrogate pair come
        // to it one by one and are passed on unchanged.
        field.ValidateInput = (text, index, typed) => typed == 'x' ? '\0' : char.IsSurrogate(typed) ? typed : char.ToUpperInvariant(typed);
        Focus(field);
        host.Type("axb\U00020bb7");
        host.Step();
        Assert.Equal("AB\U00020bb7", field.Text);
        // One Backspace removes both halves of the pair.
        host.Tap(Key.Backspace);
        host.Step();
        Assert.Equal("AB", field.Text);
        // "AB" and eight digits fill the ten places, so nothing of the pair may be left.
        host.Type("12345678\U00020bb7");
        host.Step();
        Assert.Equal("AB12345678", field.Text);
    }

    [Theory]
    [InlineData(InputContentType.Integer, "-1-2.5a", "-125")]
    [InlineData(InputContentType.Decimal, "-1.2.5a", "-1.25")]
    [InlineData(InputContentType.Alphanumeric, "a b-1é", "ab1")]
    [InlineData(InputContentType.Name, "ann lee", "Ann Lee")]
    [InlineData(InputContentType.Email, "@a..b@c@d e", "a.b@cde")]
    [InlineData(InputContentType.Pin, "1a2", "12")]
    public void EachContentTypeLetsItsCharactersThrough(InputContentType type, string typed, string expected)
    {
        field.ContentType = type;
        Focus(field);
        host.Type(typed);
        host.Step();
        Assert.Equal(expected, field.Text);
    }

    [Fact]
    public void TheInputMethodsTextIsShownUntilItIsDone()
    {
        field.Text = "ab";
        Focus(field);
        // The caret is set after the click, because a click places it as well.
        field.CaretPosition = 1;
        Input.SetComposition("にほん");
        // While a composition is open, Backspace belongs to the input method: the text stays "ab"
        // and the composition is merely shown at the caret.
        host.Tap(Key.Backspace);
        host.Step();
        Assert.Equal("ab", field.Text);
        Assert.Equal("aにほんb", field.TextComponent!.Content);

        // The key that ends it is not for the field.
        Input.SetComposition("");
        // The text and the Enter arrive in the same frame as the end of the composition. The field
        // must take the two characters, moving the caret from 1 to 3, and keep the focus.
        host.Type("日本");
        host.Tap(Key.Enter);
        host.Step();
        Assert.Equal(("a日本b", true), (field.Text, field.IsFocused));
        Assert.Equal(3, field.CaretPosition);
    }

    [Fact]
    public void TheBackKeyGivesTheOldTextBackAndIsUsedUp()
    {
        field.Text = "old";
        Focus(field);
        host.Type("new");
        host.Step();
        host.Tap(Key.Escape);
        host.Step();
        Assert.Equal("old", field.Text);
        Assert.False(field.IsFocused);
        // The field has used the key up, so others don't see it in this frame. The second press
        // finds no focused field and is seen.
        Assert.False(Input.WentDown(Key.Escape));
        host.Tap(Key.Escape);
        host.Step();
        Assert.True(Input.WentDown(Key.Escape));
    }

    [Fact]
    public void ALongTextShowsThePartWithTheCaret()
    {
        // A limit of 0 means none, so that all hundred letters go in.
        field.CharacterLimit = 0;
        string letters = string.Concat(Enumerable.Range(0, 100).Select(i => (char)('a' + i % 26)));
        Focus(field);
        host.Type(letters);
        host.Step();
        string shown = field.TextComponent!.Content;
        Assert.EndsWith(shown, letters);
        // An empty text would pass as the end of any other, so the length is checked as well.
        Assert.InRange(shown.Length, 20, 60);
        Assert.True(field.TextComponent.PreferredWidth <= field.TextComponent.RectTransform.Size.X);

        host.Tap(Key.Home);
        host.Step();
        Assert.StartsWith(field.TextComponent.Content, letters);
    }

    [Fact]
    public void ADragSelectsAndADoubleClickTakesAWord()
    {
        field.Text = "one two";
        var text = field.TextComponent!;
        var middle = gallery.MiddleOf(text.Transform);
        // The text starts at the left edge of its rectangle, so places in it are counted from
        // there and not from the middle.
        float left = middle.X - text.RectTransform.Size.X * 0.5f;
        float width = text.PreferredWidth;
        host.Press(left + 1f, middle.Y);
        host.Step();
        host.Move(left + width + 20f, middle.Y);
        host.Step();
        host.Release(left + width + 20f, middle.Y);
        // Twenty frames keep the press of the drag apart in time from the double click below.
        host.Step(20);
        Assert.Equal("one two", field.SelectedText);

        // Four units before the end of the text is inside the last word.
        host.Click(left + width - 4f, middle.Y);
        host.Click(left + width - 4f, middle.Y);
        Assert.Equal("two", field.SelectedText);
    }

    [Fact]
    public void AFieldOfSeveralLinesBreaksThemAndMovesBetweenThem()
    {
        var letter = gallery.Get<InputField>("Inputs/Letter");
        Focus(letter);
        host.Type("one");
        host.Tap(Key.Enter);
        host.Step();
        host.Type("two\nthree");
        host.Step();
        Assert.Equal("one\ntwo\nthree", letter.Text);
        // The caret goes from the end of "three" to the second line, and Home then to the start of
        // that line only. The typed bar shows where it ended up.
        host.Tap(Key.Up);
        host.Step();
        host.Tap(Key.Home);
        host.Step();
        host.Type("|");
        host.Step();
        Assert.Equal("one\n|two\nthree", letter.Text);
    }

    private void Focus(InputField target)
    {
        var place = gallery.MiddleOf(target.Transform);
        // The click runs the frames it needs, so the focus can be checked at once, and a click
        // that missed fails here and not later in the test.
        host.Click(place.X, place.Y);
        Assert.True(target.IsFocused);
    }
}
