/*
 * Plays short scenes and compares the order in which component hooks arrive with an expected line
 * of words. Each case makes probes, which write "name.hook" into a log shared by them all, and may
 * have a probe do something from inside a hook. "|" marks a point within the case, often between
 * two steps, so that it shows which call brought which hooks. HooksComeWhenTheyShould runs one
 * case by name on a fresh host.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine.Testing;
using Xunit;

namespace Engine.Tests.Core;

public class HookTests
{
    private static readonly Dictionary<string, (Action<TestHost> Play, string Hooks)> cases = new()
    {
        ["the first frame"] = (
            host =>
            {
                // Creating and enabling happen inside this call, before any step; the starting
                // hook waits for the first frame and comes once.
                Probe.Make("a");
                Note("|");
                host.Step();
                Note("|");
                host.Step();
            },
            "a.created a.enabled | a.started a.fixed a.frame a.late | a.fixed a.frame a.late"),

        ["an inactive parent postpones everything to the first activation"] = (
            host =>
            {
                var parent = new SceneObject("parent");
                parent.SetActive(false);
                Probe.Make("a", parent.Transform);
                // Stepping brings nothing while the parent is off. Later the second activation
                // brings the enabling hook again, but not the creation hook.
                host.Step();
                Note("|");
                parent.SetActive(true);
                Note("|");
                parent.SetActive(false);
                parent.SetActive(true);
            },
            "| a.created a.enabled | a.disabled a.enabled"),

        ["switching off in the creation hook spares the pair"] = (
            host =>
            {
                // The component is off before it was ever enabled, so neither the enabling nor the
                // disabling hook comes, and starting waits as well.
                var probe = Probe.Make("a", null, "created", self => self.Enabled = false);
                host.Step();
                Note("|");
                probe.Enabled = true;
                host.Step();
            },
            "a.created | a.enabled a.started a.fixed a.frame a.late"),

        ["switching the object off in the enabling hook"] = (
            host =>
            {
                // Here the enabling hook is already running, so the disabling hook must answer it;
                // the starting hook never comes.
                Probe.Make("a", null, "enabled", self => self.SceneObject.SetActive(false));
                host.Step();
            },
            "a.created a.enabled a.disabled"),

        ["a parent that switches the tree off again while it wakes"] = (
            host =>
            {
                var parent = new SceneObject("parent");
                parent.SetActive(false);
                // The parent goes off while its activation is still on the way down. The walk has
                // not reached b yet, so b stays uncreated until the second activation. The
                // reaction is used up by then and does not switch the tree off again.
                var first = Probe.Make("a", parent.Transform, "enabled", self => parent.SetActive(false));
                Probe.Make("b", first.Transform);
                parent.SetActive(true);
                Note("|");
                parent.SetActive(true);
            },
            "a.created a.enabled a.disabled | a.enabled b.created b.enabled"),

        ["what is made in a frame hook starts before its first late frame"] = (
            host =>
            {
                // Made during the frame hooks, b misses the fixed and frame hooks of this step but
                // is started in time for the late one. Only a is quiet, so b's frame hooks are
                // written.
                Probe.Make("a", null, "frame", _ => Probe.Make("b")).Quiet = true;
                host.Step();
                Note("|");
                host.Step();
            },
            "a.created a.enabled a.started b.created b.enabled b.started b.late | b.fixed b.frame b.late"),

        ["moving between active and inactive parents"] = (
            host =>
            {
                var asleep = new SceneObject("asleep");
                asleep.SetActive(false);
                var probe = Probe.Make("a");
                // Moving below an inactive parent disables first and then reports the move; moving
                // out enables first.
                probe.Transform.SetParent(asleep.Transform);
                Note("|");
                probe.Transform.SetParent(null);
            },
            "a.created a.enabled a.disabled a.moved | a.enabled a.moved"),

        ["destroying waits with its hooks for the end of the frame"] = (
            host =>
            {
                var parent = Probe.Make("a");
                Probe.Make("b", parent.Transform);
                // Already disabled when the tree is destroyed, c gets no second disabling hook but
                // still its last one.
                Probe.Make("c", parent.Transform).SceneObject.SetActive(false);
                Probe.Take();
                // Nothing is written until the step ends. The probes were never started, and being
                // marked for destruction they no longer are. Then the whole tree is disabled
                // before any of it gets its last hook.
                EngineObject.Destroy(parent.SceneObject);
                Note("|");
                host.Step();
            },
            "| a.disabled b.disabled a.destroyed b.destroyed c.destroyed"),

        ["destroying at once"] = (
            host =>
            {
                var parent = Probe.Make("a");
                Probe.Make("b", parent.Transform);
                Probe.Take();
                // The hooks run inside the call, and the step after it must add nothing.
                EngineObject.DestroyNow(parent.SceneObject);
                host.Step();
            },
            "a.disabled b.disabled a.destroyed b.destroyed"),

        ["what never woke says no farewell"] = (
            host =>
            {
                var parent = new SceneObject("parent");
                parent.SetActive(false);
                // Never created in the sense of the hooks, so it gets no destruction hook either
                // and the log stays empty.
                Probe.Make("a", parent.Transform);
                EngineObject.Destroy(parent);
                host.Step();
            },
            ""),

        ["destroying itself in its creation hook"] = (
            host =>
            {
                // The request stops the enabling hook, so no disabling hook is owed.
                Probe.Make("a", null, "created", self => EngineObject.Destroy(self.SceneObject));
                host.Step();
            },
            "a.created a.destroyed"),

        ["destroying others while the frame goes through them"] = (
            host =>
            {
                Probe? third = null;
                var first = Probe.Make("a");
                Probe.Make("b", null, "frame", _ => EngineObject.Destroy(first.SceneObject));
                third = Probe.Make("c");
                Probe.Make("d", null, "frame", _ => EngineObject.Destroy(third));
                Probe.Make("e", null, "frame", _ => EngineObject.DestroyNow(third));
                Quieten();
                // Set last because c has to exist. In the frame, a and d ask for c's end, then e
                // destroys c at once, so its hooks come first and only once. What b asked for a
                // waits until the end of the frame.
                first.Reactions["frame"] = _ => EngineObject.Destroy(third);
                host.Step();
                Note("|");
                host.Step();
            },
            "a.started b.started c.started d.started e.started c.disabled c.destroyed a.disabled a.destroyed |"),

        ["last hooks that destroy and create more"] = (
            host =>
            {
                var other = Probe.Make("b");
                // Runs while the end of the frame is working through the destroyed. The one it
                // adds, b, still goes in the same pass, and c is created and enabled at once.
                var first = Probe.Make("a", null, "destroyed", _ =>
                {
                    EngineObject.Destroy(other.SceneObject);
                    Probe.Make("c");
                });
                Probe.Take();
                EngineObject.Destroy(first);
                host.Step();
            },
            "b.started b.fixed b.frame b.late a.disabled a.destroyed c.created c.enabled b.disabled b.destroyed"),

        ["switching a destroyed one changes nothing"] = (
            host =>
            {
                var probe = Probe.Make("a");
                // From here on the object counts as gone: switching it off or moving it writes no
                // hook, and the disabling hook comes once, at the end of the frame.
                EngineObject.Destroy(probe.SceneObject);
                Probe.Take();
                probe.Enabled = false;
                probe.SceneObject.SetActive(false);
                probe.Transform.SetParent(new SceneObject("b").Transform);
                Note("|");
                host.Step();
            },
            "| a.disabled a.destroyed"),

        ["a hook that throws costs only itself"] = (
            host =>
            {
                host.ExpectsErrors = true;
                // Lies under another object so that the error shows the whole path, "top/a".
                Probe.Make("a", new SceneObject("top").Transform, "frame", _ => throw new InvalidOperationException("oh"));
                // Throws inside Make, so its error is the first of the three. The component is
                // started all the same.
                Probe.Make("b", null, "created", _ => throw new InvalidOperationException("no"));
                Probe.Make("c", null, "frame", self =>
                {
                    // Destroys itself before throwing, and the error must still name it.
                    EngineObject.DestroyNow(self.SceneObject);
                    throw new InvalidOperationException("gone");
                });
                Probe.Make("d");
                Quieten();
                host.Step();
                // Only the first line of each error is compared; a stack trace follows it.
                Assert.Equal(
                    ["b (Probe): System.InvalidOperationException: no", "top/a (Probe): System.InvalidOperationException: oh",
                        "c (Probe): System.InvalidOperationException: gone"], host.Errors.Select(static line => line.Split('\n')[0]));
            },
            "a.started b.started c.started d.started c.disabled c.destroyed"),

        ["quitting ends everything with its hooks"] = (
            host =>
            {
                // Being kept across scenes does not spare it when the engine stops.
                Probe.Make("a").SceneObject.KeepAcrossScenes();
                Probe.Take();
                host.Dispose();
            },
            "a.quit a.disabled a.destroyed"),
    };

    /// <summary>
    /// Hands out names and not the delegates, since xUnit can serialise strings and so list each
    /// case as a test of its own.
    /// </summary>
    public static TheoryData<string> Cases => [.. cases.Keys];

    [Theory]
    [MemberData(nameof(Cases))]
    public void HooksComeWhenTheyShould(string name)
    {
        // The log is static, and the previous case's host wrote its closing hooks after that case
        // had taken its text. Without this they would stand at the front here.
        Probe.Take();
        using var host = new TestHost();
        cases[name].Play(host);
        Assert.Equal(cases[name].Hooks, Probe.Take());
    }

    private static void Note(string mark) => Probe.Log.Add(mark);

    /// <summary>
    /// Silences the frame hooks of the probes that exist now and drops what they wrote; probes made
    /// later still write everything. The one list gathers the probes of every root.
    /// </summary>
    private static void Quieten()
    {
        var all = new List<Probe>();
        for (int i = 0; i < Scenes.Current.RootCount; i++)
            Scenes.Current.GetRoot(i).GetAllInChildren(all);
        all.ForEach(static probe => probe.Quiet = true);
        Probe.Take();
    }
}
