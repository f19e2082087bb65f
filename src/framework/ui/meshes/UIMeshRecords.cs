using System.Numerics;
using Engine;
using Quarn.Collections;
using Quarn.UIMesh;

namespace Quarn
{
    /// <summary>
    /// One drawing of a mesh that fits itself to its image. To be sliced or tiled it has nine parts, row by row from the top left,
    /// and its point (0, 0) is where the slices meet.
    /// </summary>
    [Authored]
    public class UIMeshStaticDraw
    {
        public SplitType splitType;
        public UIMeshVertex[] vertices = [];
        public UIMeshPart[] parts = [];

        /// <summary>Only the first one counts.</summary>
        public GradientEx[] gradientExs = [];

        /// <inheritdoc cref="gradientExs"/>
        public SpriteEx[] spriteExs = [];
    }

    [Authored]
    public class UIMeshPart
    {
        /// <summary>Three vertex numbers for each triangle.</summary>
        public List<int> indexList = new();
    }

    public struct UIMeshVertex
    {
        public Vector2 position;
    }
}

namespace Quarn.UIMesh
{
    /// <summary>Colours across the width and down the height, multiplied.</summary>
    [Authored]
    public class GradientEx
    {
        public Gradient x = new();
        public Gradient y = new();
    }

    /// <summary>The picture that a drawing shows.</summary>
    [Authored]
    public class SpriteEx
    {
        /// <summary>Texture coordinates of the lower left (x, y) and upper right corner (z, w).</summary>
        public Vector4 outerUV;

        /// <summary>Texture coordinates of what lies inside the border: lower left (x, y) and upper right corner (z, w).</summary>
        public Vector4 innerUV;

        /// <summary>Left, bottom, right, top, in pixels.</summary>
        public Vector4 border;

        public Vector2 size;
        public ImageType imageType;

        /// <summary>The part inside the border, in pixels.</summary>
        internal Vector2 Tile => size - new Vector2(border.X + border.Z, border.Y + border.W);
    }

    public enum SplitType
    {
        /// <summary>The whole drawing is stretched.</summary>
        Single = 0,

        /// <summary>Only the middle is.</summary>
        Sliced9 = 1,
    }

    public enum ImageType
    {
        Simple = 0,
        Tiled = 1,

        /// <summary>The size is rounded so that the last tile is a whole one.</summary>
        SnapTiled = 2,

        /// <summary>Tiles begin at all four corners and meet in the middle.</summary>
        MirrorTiled = 3,
        MirrorTiledH = 4,
        MirrorTiledV = 5,
    }
}
