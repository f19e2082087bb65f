/*
 * Checks that DebugLog appends lines to its file, creates none for an empty line, and can delete
 * it.
 */
using System.IO;
using Engine.Testing;
using Xunit;

namespace Paperlight.Tests.Common;

public class DebugLogTests
{
    [Fact]
    public void LinesAreAddedToTheFileUntilItIsDeleted()
    {
        using var host = new TestHost();
        // A file left by an earlier run would spoil the first check. Deleting must also work when
        // there is none.
        DebugLog.DeleteLogFile();
        DebugLog.OutputLogFile("", "");
        Assert.False(File.Exists(DebugLog.outputFilename));

        DebugLog.OutputLogFile("", "a");
        DebugLog.OutputLogFile(null, "b");
        Assert.Equal("a\r\nb\r\n", File.ReadAllText(DebugLog.outputFilename));

        DebugLog.DeleteLogFile();
        Assert.False(File.Exists(DebugLog.outputFilename));
    }
}
