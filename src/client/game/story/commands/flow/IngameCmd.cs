using System;
using Engine;

namespace Skit;

/// <summary>"ingame": does nothing by itself. It has hooks like the commands that guide through a page.</summary>
public class IngameCmd() : DummyCmd("ingame")
{
    public static Action<SceneObject>? OnModal { get; set; }

    public static Func<bool>? WaitModal { get; set; }

    public static Action<bool>? OnFree { get; set; }

    public static Action? OnEndInput { get; set; }
}
