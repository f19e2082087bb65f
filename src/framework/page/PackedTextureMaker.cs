using Engine;

namespace Quarn;

/// <summary>An asset that serves authors only and never goes into a bundle.</summary>
public interface INoAssetBundle;

/// <summary>How authors have many small pictures packed into one texture.</summary>
public class PackedTextureMaker : DataAsset, INoAssetBundle
{
    public string[] targetFolders = [];
    public Texture?[] targetTextures = [];

    /// <summary>Outside of the project's content.</summary>
    public string[] externalTargetFolders = [];

    /// <inheritdoc cref="externalTargetFolders"/>
    public string[] externalTargetTextures = [];

    public bool isMaking;

    /// <summary>The longest edge of a packed texture.</summary>
    public int maxSize = 1024;

    /// <summary>Pixels between two pictures.</summary>
    public int padding = 2;

    public ExportFormat format = ExportFormat.SplitAlpha;
    public bool forceSquareExport = true;

    /// <summary>Writes a <see cref="TextureSpriteList"/> too.</summary>
    public bool spriteListExport;

    public enum ExportFormat
    {
        RGBA32,

        /// <summary>Colour and alpha as two textures.</summary>
        SplitAlpha,
    }
}
