/*
 * Checks that AuthoredClass.Of gives equal results to four threads that ask for the same type at
 * the same moment.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using Xunit;

namespace Engine.Tests.Templates;

public sealed class AuthoredClassTests
{
    private const int Threads = 4;

    /// <summary>Templates are compiled on many threads, and a field that is not the same twice would begin its list anew.</summary>
    [Fact]
    public void AClassHasTheSameFieldsForAllThreads()
    {
        var types = typeof(EngineHost).Assembly.GetTypes()
            .Where(static type => type is { IsClass: true, IsGenericType: false, IsAbstract: false })
            .Select(static type => typeof(Fresh<>).MakeGenericType(type)).Take(300).ToArray();
        var found = new AuthoredClass[Threads][];
        using var start = new Barrier(Threads);
        // The barrier lets the threads go on together at each type, so that they meet on its first
        // lookup; Fresh closed over an engine class is a type not asked for before. All threads
        // walk the same array, otherwise the barrier would wait forever.
        var threads = Enumerable.Range(0, Threads).Select(index => new Thread(() => found[index] = Array.ConvertAll(types, type =>
        {
            start.SignalAndWait();
            return AuthoredClass.Of(type);
        }))).ToArray();
        Array.ForEach(threads, static thread => thread.Start());
        Array.ForEach(threads, static thread => thread.Join());
        Assert.All(found, fields => Assert.Equal(found[0], fields));
    }

    private sealed class Fresh<T>
    {
        public List<T> all = [];
    }
}
