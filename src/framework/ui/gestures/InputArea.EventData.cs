using System.Numerics;
using Engine;
using Quarn.Collections;

namespace Quarn;

public partial class InputArea
{
    /// <summary>What is known of a finger from its press on. It goes back to its pool after its last frame.</summary>
    public class EventData : RefCountPoolableObject<EventData>
    {
        public bool isValid;
        public PointerEvent? pointerEventData;

        /// <summary>All that the finger has ever done.</summary>
        public Conditions conditionsRecord;

        public Vector2 position;

        /// <summary>Where it was a frame ago.</summary>
        public Vector2 beforePosition;

        public double pressTime;

        /// <summary>In a pinch, the finger that counts for both.</summary>
        public EventData? ownerEventData;

        /// <summary>That finger's partner.</summary>
        public readonly List<EventData> subEventDataList = new();

        /// <summary>The direction of a flick, of length 1, and its speed.</summary>
        public Vector2 flickVector;

        public float flickSpeed;
        public Vector2 pinchStartCenter;
        public float pinchStartWidth;

        /// <summary>How much farther apart the fingers are than at the beginning, and the change in this frame.</summary>
        public float pinchWidthScale = 1f;

        public float pinchWidthScaleDelta;

        private Conditions _conditions;

        public Conditions conditions
        {
            get => _conditions;
            set
            {
                _conditions = value;
                conditionsRecord |= value;
            }
        }

        /// <summary>Whether any of these holds.</summary>
        public bool IsConditions(Conditions flags) => (conditions & flags) != 0;

        /// <summary>Whether all of these hold.</summary>
        public bool IsConditionsMatch(Conditions flags) => (conditions & flags) == flags;

        /// <summary>Whether any of these has ever held.</summary>
        public bool IsConditionsRecord(Conditions flags) => (conditionsRecord & flags) != 0;

        /// <summary>Whether all of these have ever held.</summary>
        public bool IsConditionsRecordMatch(Conditions flags) => (conditionsRecord & flags) == flags;

        public override void OnPool()
        {
            isValid = false;
            pointerEventData = null;
            _conditions = conditionsRecord = Conditions.None;
            position = beforePosition = flickVector = pinchStartCenter = default;
            pressTime = 0.0;
            flickSpeed = pinchStartWidth = pinchWidthScaleDelta = 0f;
            pinchWidthScale = 1f;
            ownerEventData = null;
            subEventDataList.Clear();
        }
    }
}
