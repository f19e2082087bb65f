using System.Runtime.CompilerServices;
using Engine;
using Quarn;

namespace Paperlight.Tests;

/// <summary>Templates name the game's classes: every test finds them, whichever runs first.</summary>
internal static class GameTypes
{
    [ModuleInitializer]
    internal static void Register()
    {
        TypeRegistry.AddAssembly(typeof(AssetLoadManager).Assembly);
        TypeRegistry.AddAssembly(typeof(RenderManager).Assembly);
    }
}
