/*
 * Checks the positions and sizes that layout groups and size fitters give to the children of one
 * root rectangle, 300 by 100 unless a test changes it. The tests build children under the root,
 * call Canvas.UpdateAll to run the layout at once, and measure with Left and Top from the parent's
 * upper left corner. Changes made after that call show up in the next one.
 */
using System;
using System.Linq;
using System.Numerics;
using Engine.Testing;
using Xunit;

namespace Engine.Tests.Ui;

public sealed class LayoutTests : IDisposable
{
    private readonly TestHost host = new();
    private readonly RectTransform root = new SceneObject("Root", null, true).RectTransform;

    public LayoutTests() => root.SetSize(new Vector2(300f, 100f));

    public void Dispose() => host.Dispose();

    [Theory]
    // Room for less than the smallest sizes, between smallest and preferred, and more than preferred.
    [InlineData(70f, false, "0:20 30:40")]
    [InlineData(110f, false, "0:40 50:60")]
    [InlineData(190f, false, "0:60 70:80")]
    [InlineData(190f, true, "0:80 90:100")]
    public void ARowSharesItsWidth(float width, bool expands, string expected)
    {
        root.SetSize(new Vector2(width, 100f));
        var row = root.SceneObject.Add<HorizontalLayoutGroup>();
        row.Spacing = 10f;
        row.ExpandsWidth = expands;
        AddElement(20f, 60f);
        AddElement(40f, 80f);
        Canvas.UpdateAll();

        Assert.Equal(expected, string.Join(" ", Children().Select(child => $"{Left(child)}:{child.Size.X}")));
        Assert.All(Children(), child => Assert.Equal(100f, child.Size.Y));
    }

    [Fact]
    public void AGridFitsItsCellsAndAFitterItsContent()
    {
        var grid = root.SceneObject.Add<GridLayoutGroup>();
        grid.CellSize = new Vector2(90f, 40f);
        grid.Spacing = new Vector2(10f, 5f);
        grid.Padding = new Padding(3f, 3f, 7f, 7f);
        root.SceneObject.Add<ContentSizeFitter>().VerticalFit = FitMode.PreferredSize;
        for (int i = 0; i < 5; i++)
            AddElement(0f, 0f);
        Canvas.UpdateAll();

        // Three columns take 3 * 90 + 2 * 10 = 290 of the 294 units inside the padding, so the
        // fourth cell starts a new row at 7 + 40 + 5 = 52.
        Assert.Equal(["3:7", "103:7", "203:7", "3:52", "103:52"], Children().Select(child => $"{Left(child)}:{Top(child)}"));
        Assert.Equal(7f + 40f + 5f + 40f + 7f, root.Size.Y);
    }

    [Fact]
    public void AChildThatComesGoesOrGrowsIsLaidOutAnewAndNothingElse()
    {
        var column = root.SceneObject.Add<VerticalLayoutGroup>();
        column.ExpandsHeight = false;
        var first = AddElement(0f, 10f);
        var second = AddElement(0f, 20f);
        // This child comes last, so its top edge shows the summed height of those before it.
        var plain = new SceneObject("Plain", root, true).RectTransform;
        Canvas.UpdateAll();
        Assert.Equal(30f, Top(plain));

        first.Get<LayoutElement>()!.PreferredHeight = 15f;
        Canvas.UpdateAll();
        Assert.Equal(35f, Top(plain));

        second.SceneObject.SetActive(false);
        Canvas.UpdateAll();
        Assert.Equal(15f, Top(plain));

        EngineObject.Destroy(first.SceneObject);
        Canvas.UpdateAll();
        Assert.Equal(0f, Top(plain));

        // Moving the child by hand must raise its version once. A second rise would mean that the
        // layout ran again and wrote to it, though nothing it depends on had changed.
        int version = plain.Version;
        plain.AnchoredPosition += new Vector2(5f, 0f);
        Canvas.UpdateAll();
        Assert.Equal(version + 1, plain.Version);
    }

    [Fact]
    public void ATextGrowsWithItsWords()
    {
        var column = root.SceneObject.Add<VerticalLayoutGroup>();
        root.SceneObject.Add<ContentSizeFitter>().VerticalFit = FitMode.PreferredSize;
        column.ExpandsHeight = false;
        var text = new SceneObject("Text", root, true).Add<Text>();
        text.Font = SampleFont.Load();
        text.FontSize = 20f;
        text.Content = "word";
        Canvas.UpdateAll();
        // The height of one line becomes the unit for counting lines below.
        float line = root.Size.Y;
        Assert.True(line > 20f);

        text.Content = string.Join(" ", Enumerable.Repeat("word", 20));
        Canvas.UpdateAll();
        int lines = (int)MathF.Round(root.Size.Y / line);
        // The exact count depends on the width of the font's letters, hence a range.
        Assert.InRange(lines, 3, 5);

        // The zero height doesn't last: the fitter sets it again from the text, which needs fewer
        // lines at twice the width.
        root.SetSize(new Vector2(600f, 0f));
        Canvas.UpdateAll();
        Assert.Equal(2, (int)MathF.Round(root.Size.Y / line));
    }

    /// <summary>
    /// LocalPosition places the child's pivot against the parent's, and both Rects are measured
    /// from their own pivots. With centred pivots, a 90 wide child at -102 in a 300 wide parent
    /// gives -102 - 45 + 150 = 3. Rounding keeps float noise out of the compared strings.
    /// </summary>
    private static float Left(RectTransform child) =>
        MathF.Round(child.LocalPosition.X + child.Rect.XMin - ((RectTransform)child.Parent!).Rect.XMin, 2);

    /// <summary>
    /// The y axis points up, so the distance is taken downwards from the parent's upper edge.
    /// </summary>
    private static float Top(RectTransform child) =>
        MathF.Round(((RectTransform)child.Parent!).Rect.YMax - child.LocalPosition.Y - child.Rect.YMax, 2);

    private RectTransform[] Children() => Enumerable.Range(0, root.ChildCount).Select(i => (RectTransform)root.GetChild(i)).ToArray();

    /// <summary>
    /// Uses the same smallest and preferred size for both axes.
    /// </summary>
    private RectTransform AddElement(float min, float preferred)
    {
        var element = new SceneObject("Element", root, true).Add<LayoutElement>();
        element.MinWidth = element.MinHeight = min;
        element.PreferredWidth = element.PreferredHeight = preferred;
        return element.RectTransform;
    }
}
