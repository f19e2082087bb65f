/*
 * Turns an exception met while opening the player's folders into the text that Program shows with
 * its choice to try again or quit. The tests run in order and the first match decides.
 */
using System;
using Engine;

namespace Paperlight.Desktop;

/// <summary>What to tell a player whose files cannot be used.</summary>
public static class FolderTrouble
{
    public static string Explain(Exception error)
    {
        // The exception itself carries the folder that could not be made, so the text names that
        // one.
        if (error is MissingFolderException missing)
            return $"Paperlight keeps its files in this folder, which is not there and cannot be made:\n{missing.Folder}\n" +
                "If it is on another drive, connect that. If not, allow Paperlight to make it. Then try again.";
        if (SafeFile.IsDiskFull(error))
            return "The disk is full, and Paperlight needs a little room for your progress.\nMake some, then try again.";
        if (SafeFile.IsForbidden(error))
            return $"Paperlight may not read and write in its own folder:\n{Folders.User}\nAllow it to, then try again. Nothing was changed.";
        if (FolderLock.IsHeld(error))
            return "Your progress cannot be read: another program is using it.\nClose that program, then try again. Nothing was changed.";
        // Whatever no test recognised is told in the system's own words.
        return $"Your progress cannot be read. The system says:\n{error.Message}\nNothing was changed.";
    }
}
