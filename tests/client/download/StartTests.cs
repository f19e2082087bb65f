/*
 * Checks that a start which fails, and fails again when repeated by itself, ends in one question
 * to the player. The constructor reaches the title with a copy of the content and then renames the
 * title's bundle. The test resets the game and answers through a replaced MessageBox.Asker.
 */
using System;
using System.Collections.Generic;
using System.IO;
using Engine;
using Paperlight.Tests.Boot;
using Xunit;

namespace Paperlight.Tests.Download;

/// <summary>The title cannot open, since a file that came with the game has gone.</summary>
public sealed class StartTests : IDisposable
{
    private readonly ContentCopy content = new();
    private readonly List<string> asked = [];
    private readonly Func<string, string, string, bool> asker = MessageBox.Asker;
    private readonly Run run;
    private readonly string file;

    public StartTests()
    {
        run = new Run(content: content.Folder);
        run.WaitForTitle();
        file = content.PathOf("xor/one/ui_prefab/titletop");
        File.Move(file, file + ".gone");
        run.Host.ExpectsErrors = true;
    }

    public void Dispose()
    {
        // Asker is static and must be given back. The run ends before the content folder it uses
        // is removed.
        MessageBox.Asker = asker;
        run.Dispose();
        content.Dispose();
    }

    /// <summary>It has begun anew by itself once, and does not do so for ever.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AStartThatFailsTwiceLeavesItToThePlayer(bool triesAgain)
    {
        MessageBox.Asker = (_, first, second) =>
        {
            asked.Add($"{first}, {second}");
            // The file returns before the answer, so that trying again can succeed. A second
            // question would throw here, as nothing is left to move.
            File.Move(file + ".gone", file);
            return triesAgain;
        };
        PageManager.instance.systemContext!.Change("SystemReset");
        run.WaitFor("the question", () => asked.Count > 0);
        if (triesAgain)
            run.WaitForTitle();

        Assert.Equal(["Try again, Quit"], asked);
        Assert.Equal(!triesAgain, EngineHost.Current!.IsQuitting);
    }
}
