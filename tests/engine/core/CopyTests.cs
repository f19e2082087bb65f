/*
 * Builds a template whose component refers to its own child, to itself and to an object outside,
 * instantiates it and compares. References into the template must lead into the copy, through
 * arrays, lists, nested classes and structs alike, while the one to the outside stays as it is.
 */
using System.Collections.Generic;
using System.Numerics;
using Engine.Testing;
using Xunit;

namespace Engine.Tests.Core;

public class CopyTests
{
    [Fact]
    public void ACopyHasTheAuthoredValuesAndPointsIntoItself()
    {
        using var host = new TestHost();
        var outside = new SceneObject("Outside");
        var template = SceneObject.CreateTemplate("Root", true);
        var child = new SceneObject("Child", template.Transform);
        child.Transform.LocalPosition = new Vector3(1f, 2f, 3f);
        var original = template.Add<Holder>();
        original.Inside = child;
        original.Others = [outside, child];
        original.Rows.Add(new Row { Label = "a", Target = original });
        original.Tag = new Tag(3, child.Transform);
        original.Hidden = 5;
        // Nothing in a template wakes, so the creation hook has not run on the original.
        Assert.Empty(original.Calls);

        // Given a component, this copies the whole object with its children and returns the
        // matching component.
        var copy = EngineObject.Instantiate(original);

        var copiedChild = copy.Transform.GetChild(0);
        // The hook saw one row, so the values are in place before OnCreated runs.
        Assert.Equal(["created with 1 row"], copy.Calls);
        Assert.Same(copiedChild.SceneObject, copy.Inside);
        Assert.Equal([outside, copiedChild.SceneObject], copy.Others);
        Assert.NotSame(original.Rows[0], copy.Rows[0]);
        Assert.Same(copy, copy.Rows[0].Target);
        Assert.Equal(new Tag(3, copiedChild), copy.Tag);
        Assert.Equal(new Vector3(1f, 2f, 3f), copiedChild.LocalPosition);
        // The original holds 5, but the field is marked as not authored and keeps its default.
        Assert.Equal(0, copy.Hidden);
        Assert.True(template.IsTemplate && copy.SceneObject.ActiveInScene);
    }

    public record struct Tag(int Number, Transform? Place);

    [Authored]
    public class Row
    {
        public string Label = "";
        public Holder? Target;
    }

    public class Holder : Component
    {
        public SceneObject? Inside;
        public SceneObject[] Others = [];
        public List<Row> Rows = new();
        public Tag Tag;

        [NotAuthored]
        public int Hidden;

        internal readonly List<string> Calls = new();

        protected internal override void OnCreated() => Calls.Add($"created with {Rows.Count} row");
    }
}
