/*
 * Turns the text of one motion into tables that map a frame to a cell, stretch or shift, kept per
 * part of the face and per use mode. Read walks the lines while remembering the current part,
 * table and mode, and Add files each value under them. For display, GetParts picks the tables of a
 * mode, falling back to the default ones, and Parts.At looks up the value that holds at a frame.
 */
using System;
using System.Globalization;
using Quarn;

namespace Paperlight;

public partial class FaceAnimation
{
    public enum UseMode
    {
        Default = 0,

        /// <summary>For whoever is not the player's.</summary>
        Enemy = 1,
        Max = 2,
    }

    /// <summary>The tables of one part of the face, by the frames from which on their values hold.</summary>
    public sealed class Parts
    {
        public readonly Lenient.IntKeyDictionary<int> indexDict = new();
        public readonly Lenient.IntKeyDictionary<float> uRateDict = new();
        public readonly Lenient.IntKeyDictionary<float> vRateDict = new();
        public readonly Lenient.IntKeyDictionary<float> uOffsetDict = new();
        public readonly Lenient.IntKeyDictionary<float> vOffsetDict = new();

        /// <summary>
        /// Walks the entries until a key lies past the frame and keeps the last value seen, so the
        /// list must be in ascending key order. With 0 → 1 and 15 → 5, frame 14 gives 1 and frame
        /// 20 gives 5. An empty table, or a frame before the first key, gives the usual value.
        /// </summary>
        internal static T At<T>(Lenient.IntKeyDictionary<T> table, int frame, T usual)
        {
            var list = table.list;
            for (int i = 0; i < list.Count && list.datas[i].key <= frame; i++)
                usual = list.datas[i].value;
            return usual;
        }
    }

    /// <summary>What the text of one motion says.</summary>
    public sealed class MotionSettings
    {
        private const string FaceTypeLine = "face_type_";
        private const string EnemyLine = "use_mode_enemy";
        private const string SectionLine = "---";

        private readonly Parts[] mouthSettings = new Parts[(int)UseMode.Max];
        private readonly Parts[] leftEyeSettings = new Parts[(int)UseMode.Max];
        private readonly Parts[] rightEyeSettings = new Parts[(int)UseMode.Max];
        /// <summary>
        /// One bit per mode that has tables of its own: 1 for Default alone, 3 once Enemy is added.
        /// </summary>
        private int validUseModeFlag;

        public MotionSettings()
        {
            // The default tables must exist from the start, because GetParts falls back to them
            // for a mode whose bit is not set.
            InitializeUseMode(UseMode.Default);
        }

        /// <summary>
        /// Counted from 0, while the text counts from 1: "face_type_2" is stored as 1. It holds for
        /// the whole motion, whatever the mode.
        /// </summary>
        public int faceTypeIndex { get; private set; }

        /// <summary>
        /// Reads lines like "15f5": from frame 15 on, cell 5. A line like "---mouth" says what those below it are about, and
        /// "use_mode_enemy" that they are not for the player's own. Whatever is neither is passed over.
        /// </summary>
        public static MotionSettings Read(string text)
        {
            var settings = new MotionSettings();
            // These carry over from line to line. Values before the first known heading are
            // dropped, and after the enemy line the mode stays Enemy to the end of the text, while
            // part and table stay as they were.
            var (part, table, mode) = (PartsType.None, AnimParamType.None, UseMode.Default);
            var reader = new CsvReader(text);
            do
            {
                // In a do-while loop, continue jumps to the condition, so NextLine still runs and
                // a line without a value cannot stall the loop.
                if (!reader.Pop(out string line, ""))
                    continue;
                if (line.StartsWith(FaceTypeLine, StringComparison.Ordinal))
                    settings.faceTypeIndex = TryParse(line.AsSpan(FaceTypeLine.Length), out int type) ? type - 1 : settings.faceTypeIndex;
                else if (line.StartsWith(EnemyLine, StringComparison.Ordinal))
                    settings.InitializeUseMode(mode = UseMode.Enemy);
                else if (line.StartsWith(SectionLine, StringComparison.Ordinal))
                    (part, table) = FindTable(line.Replace("-", "", StringComparison.Ordinal));
                else
                    settings.Add(part, table, mode, line);
            }
            while (reader.NextLine());
            return settings;
        }

        /// <summary>Gives a mode tables of its own, which are empty.</summary>
        public void InitializeUseMode(UseMode mode)
        {
            // Max is a count and has no slot in the arrays. Calling this again for a mode replaces
            // its tables, so a repeated enemy line discards the enemy values read before it.
            if (mode is < UseMode.Default or >= UseMode.Max)
                return;
            (mouthSettings[(int)mode], leftEyeSettings[(int)mode], rightEyeSettings[(int)mode]) = (new Parts(), new Parts(), new Parts());
            validUseModeFlag |= 1 << (int)mode;
        }

        /// <summary>A mode without tables of its own has the usual ones.</summary>
        public Parts? GetParts(PartsType part, UseMode mode)
        {
            // The fallback is for the whole mode, not for single tables: if the enemy section sets
            // only the mouth, enemy eyes find empty tables and get the usual values, not those of
            // the default section.
            int slot = (validUseModeFlag & (1 << (int)mode)) != 0 ? (int)mode : (int)UseMode.Default;
            return part switch
            {
                PartsType.Mouth => mouthSettings[slot],
                PartsType.LeftEye => leftEyeSettings[slot],
                PartsType.RightEye => rightEyeSettings[slot],
                _ => null,
            };
        }

        public Lenient.IntKeyDictionary<int>? GetIntParamDict(PartsType part, AnimParamType table, UseMode mode) =>
            table == AnimParamType.Index ? GetParts(part, mode)?.indexDict : null;

        public Lenient.IntKeyDictionary<float>? GetFloatParamDict(PartsType part, AnimParamType table, UseMode mode) => table switch
        {
            AnimParamType.URate => GetParts(part, mode)?.uRateDict,
            AnimParamType.VRate => GetParts(part, mode)?.vRateDict,
            AnimParamType.UOffset => GetParts(part, mode)?.uOffsetDict,
            AnimParamType.VOffset => GetParts(part, mode)?.vOffsetDict,
            _ => null,
        };

        /// <summary>
        /// The match is exact and case-sensitive, after Read has removed all hyphens. The stretch
        /// and shift headings mean the mouth whatever section came before, so Read leaves those
        /// tables of the eyes empty. An unknown heading makes the lines below it be skipped until a
        /// known one.
        /// </summary>
        private static (PartsType Part, AnimParamType Table) FindTable(string header) => header switch
        {
            "mouth" => (PartsType.Mouth, AnimParamType.Index),
            "L_EYE" => (PartsType.LeftEye, AnimParamType.Index),
            "R_EYE" => (PartsType.RightEye, AnimParamType.Index),
            "UExpansionRate" => (PartsType.Mouth, AnimParamType.URate),
            "VExpansionRate" => (PartsType.Mouth, AnimParamType.VRate),
            "Uoffset" => (PartsType.Mouth, AnimParamType.UOffset),
            "Voffset" => (PartsType.Mouth, AnimParamType.VOffset),
            _ => (PartsType.None, AnimParamType.None),
        };

        private static bool TryParse(ReadOnlySpan<char> text, out int value) =>
            int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out value);

        private void Add(PartsType part, AnimParamType table, UseMode mode, string line)
        {
            // "15f5" splits at the first "f" into frame 15 and value 5. Without an "f", or with a
            // frame that is not a whole number, the line is skipped.
            int split = line.IndexOf('f', StringComparison.Ordinal);
            if (split < 0 || !TryParse(line.AsSpan(0, split), out int frame))
                return;
            var rest = line.AsSpan(split + 1);
            // At most one of the two lookups yields a table, so a cell that fails to parse is not
            // retried as a number. UOffset is stored negated: "10f0.25" becomes -0.25, which
            // AnimationInfo.Apply adds. VOffset keeps its sign because Apply subtracts it.
            if (GetIntParamDict(part, table, mode) is { } cells && TryParse(rest, out int cell))
                cells[frame] = cell;
            else if (GetFloatParamDict(part, table, mode) is { } numbers
                && float.TryParse(rest, CultureInfo.InvariantCulture, out float number) && float.IsFinite(number))
                numbers[frame] = table == AnimParamType.UOffset ? -number : number;
        }
    }
}
