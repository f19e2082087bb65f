/*
 * Runs the whole game and checks links between its parts that are set only while it starts. One
 * test reads the static properties of the types named "...Hooks" by reflection, the other swaps in
 * a SilentOutput and waits until a voice is played at the title.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using Quarn;
using Xunit;

namespace Paperlight.Tests.Boot;

/// <summary>What only the started game can show: that those who ask are heard.</summary>
public sealed class SeamTests : IDisposable
{
    private readonly Run run = new();

    public void Dispose() => run.Dispose();

    [Fact]
    public void EveryHookOfTheGameIsSet()
    {
        run.WaitForTitle();
        Assert.Empty(FindUnset());
    }

    [Fact]
    public void TheTitleIsCalledOut()
    {
        run.WaitFor("the sound", static () => SoundManagerBase.isValid);
        var output = new SilentOutput();
        // Put in place before the title is reached, so that Started has the call whenever it
        // comes.
        SoundManagerBase.controller = output;
        run.WaitForTitle();
        PageManager.instance.mainContext!.SendEvent("Skip");
        run.WaitFor("the title call", () => output.Started.Exists(static name => name.StartsWith("vc_chara", StringComparison.Ordinal)));
    }

    /// <summary>
    /// Yields the name of each hook that is null, so a failure lists what was not set.
    /// </summary>
    private static IEnumerable<string> FindUnset() =>
        from type in typeof(Main).Assembly.GetTypes()
        where type.Name.EndsWith("Hooks", StringComparison.Ordinal)
        from hook in type.GetProperties(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
        where hook.GetValue(null) is null
        orderby hook.Name
        select $"{type.Name}.{hook.Name}";
}
