using System;
using System.IO;

namespace Engine;

/// <summary>One of the user's folders is not there, and cannot be made: it may be on a drive that is not connected.</summary>
public sealed class MissingFolderException(string folder, Exception cause) : IOException($"{folder} cannot be made: {cause.Message}", cause)
{
    public string Folder => folder;
}
