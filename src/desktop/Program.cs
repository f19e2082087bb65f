using System;
using System.IO;

namespace Paperlight.Desktop;

public static class Program
{
    public static int Main(string[] args)
    {
        // Other hosts and keys than the shipped ones, such as those of the server on this machine.
        if (Array.IndexOf(args, "--settings") is var place and >= 0 && place + 1 < args.Length)
            NetworkSettings.Replace(File.ReadAllText(args[place + 1]));
        return 0;
    }
}
