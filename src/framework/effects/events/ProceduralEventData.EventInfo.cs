using System;
using Engine;

namespace Quarn;

public partial class ProceduralEventData
{
    /// <summary>One instruction with its time. Parameters that are missing have the default that the reader gives.</summary>
    [Authored]
    public class EventInfo
    {
        /// <summary>Of its kind: a member of <see cref="ProceduralEventFormatBase.formatEnumType"/>.</summary>
        public string name = "";

        /// <summary>In seconds from the start of the list's loop.</summary>
        public float time;

        /// <summary>The only loop in which it fires, from 0; -1 for each.</summary>
        public int loop = -1;

        public int[] intParams = [];
        public float[] floatParams = [];
        public string[] stringParams = [];

        /// <summary>Bit n stands for value n of <see cref="ProceduralEventFormatBase.tagEnumType"/>.</summary>
        public int tagFlag;

        /// <summary>Its kind as a number; -1 for an unknown one.</summary>
        public int enumValue { get; private set; } = -1;

        public void Initialize()
        {
            // Lists of names and blanks around them would be read too, but mean no kind.
            enumValue = !name.AsSpan().ContainsAny(", \t\r\n")
                && Enum.TryParse(ProceduralEventFormatBase.formatEnumType, name, out var value)
                ? Convert.ToInt32(value)
                : -1;
        }

        public bool IsValidParam(Type type, int index) => GetSaveType(type) switch
        {
            SaveType.intType => Has(intParams, index),
            SaveType.floatType => Has(floatParams, index),
            SaveType.stringType or SaveType.objectType => Has(stringParams, index),
            _ => false,
        };

        public int GetIntParamSafe(int index, int defaultValue = 0) => Has(intParams, index) ? intParams[index] : defaultValue;

        public float GetFloatParamSafe(int index, float defaultValue = 0f) => Has(floatParams, index) ? floatParams[index] : defaultValue;

        public string? GetStringParamSafe(int index, string? defaultValue = null) =>
            Has(stringParams, index) ? stringParams[index] : defaultValue;

        public EngineObject? GetObjectParamSafe(int index, ProceduralEventData data, EngineObject? defaultValue = null) =>
            Has(stringParams, index) ? data.GetObject(stringParams[index]) : defaultValue;

        public EngineObject? GetObjectParamSafe(int index, ProceduralEventProcessor processor, EngineObject? defaultValue = null) =>
            Has(stringParams, index) ? processor.GetObject(stringParams[index]) : defaultValue;

        public bool GetBoolParamSafe(int index, bool defaultValue = false) => Has(intParams, index) ? intParams[index] != 0 : defaultValue;

        public int GetEnumParamSafe(int index, int defaultValue = 0) => GetIntParamSafe(index, defaultValue);

        private static bool Has<T>(T[]? values, int index) => values is not null && (uint)index < (uint)values.Length;
    }
}
