using System;
using System.IO;
using Engine;

namespace Paperlight.Desktop;

/// <summary>Opens the window and starts the boot scene.</summary>
public static class Program
{
    private const string BootScene = "Main";

    public static int Main(string[] args)
    {
        // Other hosts and keys than the shipped ones, such as those of the server on this machine.
        if (Array.IndexOf(args, "--settings") is var place and >= 0 && place + 1 < args.Length)
            NetworkSettings.Replace(File.ReadAllText(args[place + 1]));

        TypeRegistry.AddAssembly(typeof(Quarn.Collections.List<>).Assembly);
        TypeRegistry.AddAssembly(typeof(DWAL.DwalSound).Assembly);
        TypeRegistry.AddAssembly(typeof(NetworkSettings).Assembly);
        try
        {
            using var window = new Window("Paperlight", Screen.Width, Screen.Height);
            using var host = new EngineHost(window);
            host.Start(BootScene);
            host.Run();
            return 0;
        }
        catch (WindowException error)
        {
            Console.Error.WriteLine(error.Message);
            return 1;
        }
    }
}
