/*
 * Starts the whole game through Run, brings it to the title, lets the page context change to
 * "SystemReset" and looks at what outlived the change. The objects are captured beforehand,
 * because the static instances point at new ones afterwards. A destroyed engine object compares
 * equal to null, so the old references tell by themselves whether they were lost.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using Engine;
using Quarn;
using Xunit;

namespace Paperlight.Tests.Boot;

public sealed class ResetTests : IDisposable
{
    private readonly Run run = new();

    public void Dispose() => run.Dispose();

    /// <summary>A reset after a download keeps the connections, every other one makes them anew.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheGameStartsAnewWithNothingLeftOfTheOldOne(bool hasNewConnections)
    {
        run.WaitForTitle();
        var kept = new EngineObject?[] { Main.go_Resident, Main.clearCamera };
        var lost = new EngineObject[] { Main.instance, AssetLoadManager.instance, PageManager.instance, GameManager.instance,
            GlobalSettings.instance };
        var connections = new EngineObject[] { Qel.HttpClient.instance, Qel.Network.instance };
        string hooks = DescribeHooks();

        Main.initializeQel = hasNewConnections;
        PageManager.instance.systemContext!.Change("SystemReset");
        // The old title still counts as open right after the change, so the old Main has to be
        // gone before waiting for the title means the new one.
        run.WaitFor("the reset", () => lost[0] == null);
        run.WaitForTitle();

        Assert.All(kept, static old => Assert.True(old != null));
        Assert.All(lost, static old => Assert.True(old == null));
        Assert.All(connections, old => Assert.Equal(hasNewConnections, old == null));
        // Being alive is not enough: the static fields must still hold the very same objects.
        Assert.Equal(kept, [Main.go_Resident, Main.clearCamera]);
        Assert.Equal((true, false), (Main.initializeQel, Main.isFirstExecute));
        // A start that added its listeners a second time would show here as a higher count.
        Assert.Equal(hooks, DescribeHooks());
    }

    /// <summary>Every static delegate of the game with the number of its listeners.</summary>
    private static string DescribeHooks()
    {
        var assemblies = new[] { typeof(EngineObject).Assembly, typeof(AssetLoadManager).Assembly, typeof(Main).Assembly };
        var hooks = new List<string>();
        foreach (var type in assemblies.SelectMany(static assembly => assembly.GetTypes())
            .Where(static type => !type.ContainsGenericParameters))
        {
            // The compiler caches lambdas in static delegates of such types on first use, which
            // would change the text without any hook having changed.
            if (type.IsDefined(typeof(System.Runtime.CompilerServices.CompilerGeneratedAttribute)))
                continue;
            foreach (var field in type.GetFields(
                BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            {
                if (field.FieldType.IsAssignableTo(typeof(Delegate)) && field.GetValue(null) is Delegate hook)
                    hooks.Add($"{type.Name}.{field.Name} {hook.GetInvocationList().Length}");
            }
        }

        return string.Join('\n', hooks.Order(StringComparer.Ordinal));
    }
}
