/*
 * Tests how licence texts are gathered for the packages that a game ships with. The constructor
 * lays out a dependency list, a package folder, one text of our own and a page; Collect builds a
 * new Licences from them. One test expects errors for packages without a text, the other supplies
 * it and checks the folder and the page.
 */
using System;
using System.IO;
using System.Linq;
using Xunit;

namespace Paperlight.Packer.Tests;

public sealed class LicenceTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("licences-").FullName;

    public LicenceTests()
    {
        // The cases differ on purpose: a project needs no text, two Lamp packages have none, and
        // Glue and Stage share the same words. The runtime pack is found under its name without
        // the prefix, and package folders are in lower case.
        Write("game.deps.json", """
            { "libraries": {
              "Game/1.0": { "type": "project" },
              "Lamp.Oil/2.0": { "type": "package" }, "Lamp.Wick/2.0": { "type": "package" }, "Glue/3.0": { "type": "package" },
              "runtimepack.Stage/4.0": { "type": "runtimepack" } } }
            """);
        Write("packages/lamp.oil/2.0/lib/Oil.dll", "");
        Write("packages/lamp.wick/2.0/lib/Wick.dll", "");
        Write("packages/glue/3.0/LICENSE.md", "Stick to it.");
        Write("packages/stage/4.0/LICENSE.TXT", "Stick to it.");
        Write("packages/stage/4.0/THIRD-PARTY-NOTICES.TXT", "The curtain is by others.");
        Write("own/Lamp.txt", "Do not burn.");
        Write("content/web/offline/licences.md", "Thank you.\n");
    }

    public void Dispose() => Directory.Delete(folder, true);

    [Fact]
    public void NothingIsGivenAwayWithoutItsWords()
    {
        var errors = new SourceErrors();
        // Building the object already reports the missing texts, so the result is not needed.
        _ = Collect(errors);
        // The third word of a message is the package's name.
        Assert.Equal(["Lamp.Oil", "Lamp.Wick"], errors.All.Select(static error => error.Message.Split(' ')[2]).Order());
    }

    [Fact]
    public void TheFolderHasEveryTextAndThePageEachOnce()
    {
        var errors = new SourceErrors();
        // One text called Lamp serves both packages whose names begin with "Lamp.".
        var licences = Collect(errors, Path.Combine(folder, "own/Lamp.txt"));
        Assert.Empty(errors.All);
        licences.WriteFolder(Path.Combine(folder, "licences"));
        licences.WritePage(Path.Combine(folder, "content"), Path.Combine(folder, "packed"));
        Assert.Equal(
            ["Glue.txt", "Lamp.txt", "Stage, others inside.txt", "Stage.txt"],
            Directory.GetFiles(Path.Combine(folder, "licences")).Select(Path.GetFileName).Order(StringComparer.Ordinal));
        // The page keeps its own opening and puts equal texts under a joint heading, "Glue,
        // Stage". The notices of others inside Stage are only in the folder.
        Assert.Equal(
            "Thank you.\n\n## Glue, Stage\n\nStick to it.\n\n## Lamp\n\nDo not burn.\n",
            File.ReadAllText(Path.Combine(folder, "packed/web/offline/licences.md")));
    }

    private Licences Collect(SourceErrors errors, params string[] own) =>
        new(Path.Combine(folder, "game.deps.json"), Path.Combine(folder, "packages"), own, errors);

    private void Write(string path, string text)
    {
        string file = Path.Combine(folder, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }
}
