using Quarn;

namespace Paperlight;

/// <summary>
/// Loads all tables at once when the game starts, and keeps them. <see cref="AssetLoader.Wait"/> ends when they are there.
/// </summary>
public partial class ContainerLoader : AssetLoader
{
    private const string Folder = "xor/one/container/";

    protected override void OnCreated()
    {
        base.OnCreated();
        LoadRequest();
        LoadRequestDL();
    }
}
