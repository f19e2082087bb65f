/*
 * Gathers fixed numbers for the screen, the cards and the room names, along with the text colours.
 * The const values are compiled into the code that uses them, so other assemblies must be rebuilt
 * after a change, while the readonly vector and colours are read at run time.
 */
using System.Numerics;
using Engine;

namespace Paperlight;

/// <summary>Numbers that the rules of the game fix, and the colours of its texts.</summary>
public static class Const
{
    public const int BaseFps = 30;

    public const float ScreenWidth = 1136f;
    public const float ScreenHeight = 640f;
    /// <summary>
    /// Follows from the two sizes above: 1136 / 640 = 1.775.
    /// </summary>
    public const float Aspect = ScreenWidth / ScreenHeight;
    public static readonly Vector2 ScreenSize = new(ScreenWidth, ScreenHeight);

    public const int HandCardNum = 3;
    public const int DeckTrinityDeckNum = 3;
    public const int LegionCardNum = 15;
    public const int CardPlaceNum = 5;
    public const int PocketMax = 2;
    public const int PowerUpZoneNum = 2;
    public const int SkillPointMax = 300;
    public const int SpBonusMax = 3;
    public const int SkillNum = 3;
    public const int AssistCardLimitBreakMax = 4;

    public const int RoomNameMin = 3;
    public const int RoomNameMax = 15;
    public const long ItemNumMax = 999_999_999;

    public static class UIColor
    {
        /// <summary>
        /// The names are loose: Black is a dark gray, and Red has some blue in it.
        /// </summary>
        public static readonly Color Black = Color.FromBytes(50, 50, 50);
        public static readonly Color Blue = Color.FromBytes(83, 112, 236);
        public static readonly Color Green = Color.FromBytes(19, 191, 134);
        public static readonly Color Red = Color.FromBytes(255, 0, 96);
        public static readonly Color Gray = Color.FromBytes(128, 128, 128);
        public static readonly Color White = Color.FromBytes(255, 255, 255);
    }
}
