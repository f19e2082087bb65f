/*
 * Checks the queue that spreads the making of template copies over frames, and TemplateLinker,
 * which links a template to its copy. Tests file requests through the static Request; the manager
 * component serves them when the host steps, and during a callback InstantiateManager.current is
 * the request being served. Callbacks write into made, which shows what was created and when.
 */
using System;
using Engine;
using Engine.Testing;
using Xunit;

namespace Quarn.Tests.Core;

public sealed class InstantiateManagerTests : IDisposable
{
    private readonly TestHost host = new();
    private readonly SceneObject template = SceneObject.CreateTemplate("card");
    private readonly SceneObject owner = new("owner");
    private readonly InstantiateManager manager = new SceneObject("boot").Add<InstantiateManager>();
    private string made = "";

    /// <summary>
    /// The pools are static and outlive a single test, so they are emptied before each one; the
    /// useCount check relies on that.
    /// </summary>
    public InstantiateManagerTests() => ObjectPoolBase.DeleteAllPools();

    public void Dispose() => host.Dispose();

    /// <summary>
    /// The budget of a frame is 1. Three weights of 0.3 fit and a fourth would make 1.2, so it
    /// waits. A weight of 5 is still made, alone in its frame, and then 0.9 and 0.1 fill the next
    /// one exactly. With the default weight, -1, two fit into a frame.
    /// </summary>
    [Theory]
    [InlineData("aabbc", -1f, -1f, -1f, -1f, -1f)]
    [InlineData("aaab", 0.3f, 0.3f, 0.3f, 0.3f)]
    [InlineData("abbc", 5f, 0.9f, 0.1f, 0.1f)]
    public void AFrameMakesWhatItsBudgetAllowsButAlwaysSomething(string expected, params float[] weights)
    {
        string frame = "";
        // The lambda captures the variable frame and not its value, so it writes the letter of the
        // frame in which it is called.
        foreach (float weight in weights)
            InstantiateManager.Request(owner, template, () => made += frame, weight: weight);
        Assert.True(manager.isRequesting);

        foreach (string letter in (string[])["a", "b", "c"])
        {
            frame = letter;
            host.Step();
        }

        Assert.Equal(expected, made);
        Assert.False(manager.isRequesting);
    }

    [Fact]
    public void TheCallbackFindsItsCopyWhateverItAsksForItself()
    {
        InstantiateManager.Request(owner, template, () =>
        {
            var mine = InstantiateManager.current!.instantiatedSceneObject!;
            // The immediate request runs its callback inside this one and replaces current
            // meanwhile. Afterwards current must be the outer request again. The inner Note
            // therefore comes first with layer 0, and then the outer one with layer 7.
            InstantiateManager.Request(owner, template, Note, owner.Transform, is_immediate: true);
            Assert.Same(mine, InstantiateManager.current.instantiatedSceneObject);
            Note();
        }, owner.Transform, 7);
        host.Step();

        Assert.Equal("0 7 ", made);
        Assert.Null(InstantiateManager.current);
        Assert.Equal(2, owner.Transform.ChildCount);
    }

    [Fact]
    public void NobodyIsCalledForWhatIsGoneOrCancelled()
    {
        var other = SceneObject.CreateTemplate("other");
        var gone = new SceneObject("gone");
        // Each of the first three requests loses something it needs before the step: its owner,
        // its template or its parent. The last two are the only ones that match owner and
        // template, so Cancel counts 2.
        InstantiateManager.Request(gone, template, Note);
        InstantiateManager.Request(owner, other, Note);
        InstantiateManager.Request(manager, template, Note, gone.Transform);
        InstantiateManager.Request(owner, template, Note);
        InstantiateManager.Request(owner, template, Note);
        EngineObject.Destroy(gone);
        EngineObject.Destroy(other);

        Assert.Equal(2, manager.Cancel(owner, template));
        host.Step(2);

        Assert.Equal("", made);
        // Requests that were dropped or cancelled must go back to their pool as well.
        Assert.Equal(0, InstantiateManager.RequestData.GetInfo().useCount);
    }

    [Fact]
    public void ACallbackThatFailsHoldsNobodyUp()
    {
        host.ExpectsErrors = true;
        InstantiateManager.Request(owner, template, () => throw new InvalidOperationException());
        InstantiateManager.Request(owner, template, Note);
        host.Step(2);

        Assert.Equal("0 ", made);
        // current has to be cleared even when the callback throws.
        Assert.Null(InstantiateManager.current);
    }

    [Fact]
    public void ALinkedTemplateIsMadeInItsTurnOrWhenItIsNeeded()
    {
        var waiting = Link(keepInactive: false);
        var read = Link(keepInactive: true);
        Assert.False(waiting.isInstantiated);

        // Reading instantiatedObject makes the copy at once, without waiting for a frame, and
        // leaves it inactive.
        var copy = read.instantiatedObject!;
        Assert.False(copy.ActiveInScene);
        Assert.Same(copy, read.ActivateInstantiatedObject());
        Assert.True(copy.ActiveInScene);

        host.Step();
        Assert.Same(waiting.Transform, waiting.instantiatedObject!.Transform.Parent);
        // The frame must not make a second copy for the link that was already served, so the owner
        // ends with one child per link.
        Assert.Same(copy, read.instantiatedObject);
        Assert.Equal(2, owner.Transform.ChildCount);
    }

    [Fact]
    public void ACopyKeptAsleepGoesWithItsLink()
    {
        var link = Link(keepInactive: true);
        host.Step();
        // A copy that stays inactive is parked under inavtiveRoot and not under its link, so
        // destroying the link has to remove it separately.
        Assert.Equal(1, manager.inavtiveRoot.ChildCount);
        EngineObject.Destroy(link);
        host.Step();
        Assert.Equal(0, manager.inavtiveRoot.ChildCount);
    }

    /// <summary>
    /// Works only inside a callback, because current is null at other times.
    /// </summary>
    private void Note() => made += $"{InstantiateManager.current!.instantiatedSceneObject!.Layer} ";

    private TemplateLinker Link(bool keepInactive)
    {
        var linker = new TemplateLinker { templateObject = template, keepInactive = keepInactive };
        return (TemplateLinker)owner.Add(linker);
    }
}
