/*
 * Checks how the desktop program reads its command line: some words yield an Arguments value that
 * opens the game, while others end in an exit code and text on the console. The constructor moves
 * the process into a fresh temporary folder with sample files, because the cases name them by
 * relative paths. Dispose puts back the console writers and the current folder, which the whole
 * process shares.
 */
using System;
using System.IO;
using Paperlight.Desktop;
using Xunit;

namespace Paperlight.Tests.Desktop;

public sealed class ArgumentTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;
    private readonly string home = Directory.GetCurrentDirectory();
    private readonly TextWriter output = Console.Out;
    private readonly TextWriter errors = Console.Error;

    public ArgumentTests()
    {
        Directory.SetCurrentDirectory(folder);
        File.WriteAllText("letter", "Dear Mika,\nhow are you?");
        File.WriteAllText("typo", "# At home\n\nlogin_sever = http://127.0.0.1/");
        File.WriteAllBytes("picture", [0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a, 0, 0x3d, 0x1b]);
    }

    public void Dispose()
    {
        Console.SetOut(output);
        Console.SetError(errors);
        // The folder must be left before it is deleted, as Windows refuses to delete a current
        // directory.
        Directory.SetCurrentDirectory(home);
        Directory.Delete(folder, true);
    }

    /// <summary>
    /// The word after --settings is taken as a file name even if it looks like an option, as in
    /// "--settings --help".
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("-psn_0_774389")]
    [InlineData("--settings a.settings", "a.settings")]
    [InlineData("-psn_0_774389 --settings --help", "--help")]
    public void TheGameOpensWithWhatItKnows(string words, string? settings = null) =>
        Assert.Equal(new Arguments(Settings: settings), Arguments.Read(words.Split(' ', StringSplitOptions.RemoveEmptyEntries)));

    [Theory]
    [InlineData("--help", 0, "")]
    [InlineData("--settings letter -?", 0, "")]
    [InlineData("--sound off", 2, "Paperlight does not know \"--sound\".")]
    [InlineData("--settings", 2, "--settings needs the name of a file.")]
    [InlineData("--settings nowhere", 2, "The settings file cannot be read: Could not find file '*nowhere'.")]
    [InlineData("--settings .", 2, "\".\" is a folder, not a settings file.")]
    [InlineData("--settings letter", 2, "\"letter\" is no settings file: line 1 names no setting.")]
    [InlineData("--settings picture", 2, "\"picture\" is no settings file: line 1 names no setting.")]
    [InlineData("--settings typo", 2, "\"typo\" is no settings file: line 3 names no setting.")]
    public void AnythingElseIsAnsweredInTheConsole(string words, int code, string complaint)
    {
        var (said, complained) = (new StringWriter(), new StringWriter());
        Console.SetOut(said);
        Console.SetError(complained);
        Assert.Equal(code, Program.Main(words.Split(' ')));
        string usage = Arguments.Usage + Environment.NewLine;
        Assert.Equal(code == 0 ? usage : "", said.ToString());
        // The system's message holds the full path, so the temporary folder is cut down to "*" to
        // match the expected text.
        Assert.Equal(code == 0 ? "" : complaint + Environment.NewLine + usage,
            complained.ToString().Replace(folder + Path.DirectorySeparatorChar, "*", StringComparison.Ordinal));
    }
}
