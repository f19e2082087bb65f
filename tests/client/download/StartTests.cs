using System;
using System.Collections.Generic;
using System.IO;
using Engine;
using Paperlight.Tests.Boot;
using Quarn;
using Xunit;

namespace Paperlight.Tests.Download;

/// <summary>The title cannot open, since a file that came with the game has gone.</summary>
public sealed class StartTests : IDisposable
{
    private readonly string content = Directory.CreateTempSubdirectory("content-").FullName;
    private readonly List<string> asked = [];
    private readonly Func<string, string, string, bool> asker = MessageBox.Asker;
    private readonly Run run;
    private readonly string file;

    public StartTests()
    {
        foreach (string path in Directory.GetFiles(Run.Content, "*", SearchOption.AllDirectories))
        {
            string copy = Path.Combine(content, Path.GetRelativePath(Run.Content, path));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(path, copy);
        }

        run = new Run(content: content);
        run.WaitForTitle();
        var title = AssetLoadManager.instance.internalManifest!.data.Get(new AsciiString("xor/one/ui_prefab/titletop"));
        title.GetFileName(out var name);
        file = Path.Combine(content, "AssetBundles", AssetBundleUtility.GetActivePlatformName(), name.ToString());
        File.Move(file, file + ".gone");
        title.Remove();
        run.Host.ExpectsErrors = true;
    }

    public void Dispose()
    {
        MessageBox.Asker = asker;
        run.Dispose();
        Directory.Delete(content, true);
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
