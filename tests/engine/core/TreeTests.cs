/*
 * Checks the object tree: look-ups by path, name and interface, destruction, changes of parent,
 * sibling order and the layout of rectangles. Most trees are written as text such as a(b [c]) and
 * built by Grow, which puts a Mark on each object so that a search can be compared with a string
 * of names. Each test makes its own TestHost before it creates objects. The rectangle tests build
 * their objects by hand instead, since anchors, pivot and size matter there.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine.Testing;
using Xunit;

namespace Engine.Tests.Core;

public class TreeTests
{
    public interface IMark
    {
        string Name { get; }
    }

    /// <summary>Names in brackets are inactive; each object carries a mark with its name.</summary>
    [Theory]
    [InlineData("a(b([c](d) e) f)", "a", true, "a b c d e f")]
    [InlineData("a(b([c](d) e) f)", "a", false, "a b e f")]
    [InlineData("a(b([c](d) e) f)", "a/b/c", false, "")]
    [InlineData("[a](b)", "a/b", false, "")]
    public void ComponentsAreFoundInHierarchyOrderByInterface(string tree, string from, bool includeInactive, string found)
    {
        using var host = new TestHost();
        foreach (bool isTemplate in new[] { false, true })
        {
            var root = Grow(tree, isTemplate);
            // Transform.Find takes a path below the object it is called on, so the root's name is
            // cut off: a/b/c becomes b/c. It must reach inactive objects as well, as c is one in
            // the third case.
            var start = from.Contains('/') ? root.Find(from[(from.IndexOf('/') + 1)..])! : root;
            var marks = new List<IMark>();
            start.SceneObject.GetAllInChildren(marks, includeInactive);
            Assert.Equal(found, string.Join(' ', marks.Select(static mark => mark.Name)));
            Assert.Equal(found.Split(' ')[0], start.SceneObject.GetInChildren<IMark>(includeInactive)?.Name ?? "");
        }
    }

    [Theory]
    [InlineData("a(b(c))", "c", "a/b/c")]
    [InlineData("a(b(c))", "b/c", "a/b/c")]
    [InlineData("x(b) + a(b(c))", "b/c", "a/b/c")]
    [InlineData("a([b](c) d(b(c)))", "b/c", "a/d/b/c")]
    [InlineData("a([b](c))", "c", null)]
    [InlineData("a(b)", "a/c", null)]
    public void ObjectsAreFoundByNameAndPathWhileTheyAreActive(string trees, string path, string? found)
    {
        using var host = new TestHost();
        foreach (string tree in trees.Split(" + "))
            Grow(tree, false);
        // In the third case x has a b without a c, so the search must go on to the one below a. In
        // the fourth the inactive b is passed over in favour of the one below d.
        Assert.Equal(found, SceneObject.Find(path) is { } at ? at.Path : null);
    }

    [Fact]
    public void ADestroyedObjectEqualsNullAndIsGoneFromLookUps()
    {
        using var host = new TestHost();
        var root = Grow("a(b(c) d)", false);
        var (b, c) = (root.Find("b")!, root.Find("b/c")!);
        var (mark, held) = (c.Get<IMark>()!, c.SceneObject);
        object plain = c;
        // Destroying b takes its child c with it. The checks before the host's step show that this
        // holds at once and does not wait for the next frame.
        EngineObject.Destroy(b.SceneObject);

        Assert.True(b == null && c == null && held == null && b == c);
        // With a variable of type object or of an interface, == compares mere references, so for
        // these two only Exists can tell that the object is gone.
        Assert.False(b != null || EngineObject.Exists(plain) || EngineObject.Exists(mark));
        Assert.True(!ReferenceEquals(b, null) && !b!.Equals(c));
        Assert.Equal((1, "d"), (root.ChildCount, root.GetChild(0).Name));
        Assert.Null(root.Find("b"));
        Assert.Null(root.Find("b/c"));
        Assert.Null(c!.Get<IMark>());
        // Moving a destroyed object must neither throw nor bring it back as a child.
        c.SetParent(root);
        host.Step();
        Assert.Equal(1, root.ChildCount);
    }

    [Fact]
    public void MovingKeepsTheWorldPlaceOrTheLocalValues()
    {
        using var host = new TestHost();
        var parent = new SceneObject("parent").Transform;
        parent.LocalPosition = new Vector3(10f, 0f, 0f);
        parent.LocalEulerAngles = new Vector3(20f, 30f, 90f);
        parent.LocalScale = new Vector3(2f);
        var child = new SceneObject("child").Transform;
        child.LocalPosition = new Vector3(1f, 2f, 3f);
        child.LocalEulerAngles = new Vector3(0f, 45f, 10f);

        child.SetParent(parent);
        Near(new Vector3(1f, 2f, 3f), child.Position);
        Near(new Vector3(0f, 45f, 10f), child.EulerAngles);
        // The parent's scale of 2 is divided out to keep the size in the world, which leaves a
        // half.
        Near(new Vector3(0.5f), child.LocalScale);
        parent.LocalPosition += Vector3.UnitY;
        Near(new Vector3(1f, 3f, 3f), child.Position);

        child.SetParent(null);
        child.LocalPosition = Vector3.UnitX;
        child.SetParent(parent, false);
        Near(parent.TransformPoint(Vector3.UnitX), child.Position);
        Assert.Throws<InvalidOperationException>(() => parent.SetParent(child));
        Assert.Throws<InvalidOperationException>(() => child.SetParent(SceneObject.CreateTemplate("t").Transform));
    }

    /// <summary>Its anchors lie elsewhere there.</summary>
    [Fact]
    public void ARectangleKeepsItsPlaceBelowAnyOtherOne()
    {
        using var host = new TestHost();
        var corner = new SceneObject("corner", null, true).RectTransform;
        (corner.Pivot, corner.SizeDelta) = (Vector2.One, new Vector2(40f, 20f));
        var wide = new SceneObject("wide", null, true).RectTransform;
        wide.SizeDelta = new Vector2(300f, 200f);
        var moved = new SceneObject("moved", corner, true).RectTransform;
        moved.LocalPosition = new Vector3(5f, 6f, 7f);
        var place = moved.Position;
        moved.SetParent(wide);
        Assert.Equal(place, moved.Position);
    }

    [Theory]
    [InlineData(0, "c a b d")]
    [InlineData(1, "a c b d")]
    [InlineData(9, "a b d c")]
    [InlineData(-1, "c a b d")]
    public void SiblingsChangePlaces(int index, string order)
    {
        using var host = new TestHost();
        var root = Grow("r(a b c d)", false);
        // An index outside the row is clamped: 9 puts c last and reads back as 3, while -1 puts it
        // first and reads back as 0.
        root.Find("c")!.SiblingIndex = index;
        Assert.Equal(order, string.Join(' ', Enumerable.Range(0, 4).Select(i => root.GetChild(i).Name)));
        Assert.Equal(order.Split(' ').ToList().IndexOf("c"), root.Find("c")!.SiblingIndex);
    }

    /// <summary>
    /// Anchors, pivot, place and size in a parent of 400 x 200, and the rectangle's edges seen from the parent's lower left.
    /// </summary>
    [Theory]
    [InlineData("0,0,1,1", "0.5,0.5", "0,0", "-20,-10", "10,5,390,195")]
    [InlineData("1,0,1,0", "1,0", "-16,12", "100,24", "284,12,384,36")]
    [InlineData("0,1,1,1", "0.5,1", "0,-8", "0,40", "0,152,400,192")]
    public void RectanglesKeepToTheirAnchors(string anchors, string pivot, string place, string size, string edges)
    {
        using var host = new TestHost();
        var parent = new SceneObject("parent", null, true).RectTransform;
        // With the pivot in the lower left corner, a child's LocalPosition counts from there, as
        // the expected edges do.
        parent.Pivot = Vector2.Zero;
        var rect = new SceneObject("rect", parent, true).RectTransform;
        var (a, p, at, s) = (Read(anchors), Read(pivot), Read(place), Read(size));
        rect.AnchorMin = new Vector2(a[0], a[1]);
        rect.AnchorMax = new Vector2(a[2], a[3]);
        rect.Pivot = new Vector2(p[0], p[1]);
        rect.AnchoredPosition = new Vector2(at[0], at[1]);
        rect.SizeDelta = new Vector2(s[0], s[1]);
        // Set last, so the rectangle has to follow its parent. In the second case the anchors meet
        // at (400, 0), the pivot lies 16 to the left and 12 up at (384, 12), and 100 x 24 units
        // reach left and up from it: 284,12,384,36.
        parent.SizeDelta = new Vector2(400f, 200f);
        Assert.Equal(edges, EdgesOf(rect));

        var copy = EngineObject.Instantiate(rect, parent);
        Assert.Equal(edges, EdgesOf(copy));
        var (min, max) = (rect.OffsetMin, rect.OffsetMax);
        rect.OffsetMin = Vector2.Zero;
        rect.OffsetMax = Vector2.Zero;
        rect.OffsetMin = min;
        rect.OffsetMax = max;
        Assert.Equal(edges, EdgesOf(rect));

        static string EdgesOf(RectTransform rect)
        {
            // LocalPosition is where the pivot lies, and Rect.Position is the lower left corner as
            // seen from the pivot.
            var low = rect.LocalPosition + new Vector3(rect.Rect.Position, 0f);
            return $"{low.X},{low.Y},{low.X + rect.Size.X},{low.Y + rect.Size.Y}";
        }
    }

    private static float[] Read(string numbers) => numbers.Split(',').Select(float.Parse).ToArray();

    private static void Near(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 1e-3f, $"{expected} was {actual}");

    /// <summary>
    /// Builds objects in one pass over the text: a name makes an object below the current parent,
    /// an opening bracket makes the last object the parent, and a closing one steps back up. In
    /// a(b(c) d) the bracket after c makes b the last object and a the parent again, so d lands
    /// below a. Returns the first object made; a text without names fails.
    /// </summary>
    private static Transform Grow(string tree, bool isTemplate)
    {
        SceneObject? root = null;
        Transform? parent = null;
        SceneObject? last = null;
        foreach (string word in tree.Replace("(", " ( ").Replace(")", " ) ").Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (word == "(")
            {
                parent = last!.Transform;
            }
            else if (word == ")")
            {
                last = parent!.SceneObject;
                parent = parent.Parent;
            }
            else
            {
                string name = word.Trim('[', ']');
                last = parent == null && isTemplate ? SceneObject.CreateTemplate(name) : new SceneObject(name, parent);
                last.Add<Mark>();
                last.SetActive(word[0] != '[');
                root = root != null ? root : last;
            }
        }

        return root!.Transform;
    }

    /// <summary>
    /// Declares no Name: the one inherited from Component satisfies IMark and gives the object's
    /// name.
    /// </summary>
    public class Mark : Component, IMark
    {
    }
}
