using Engine;
using Quarn.Collections;

namespace Quarn;

public partial class AnimEventProcessor
{
    /// <summary>How far the events of one layer have come.</summary>
    private sealed class LayerInfo : PoolableObject<LayerInfo>
    {
        internal int layerIndex;
        internal int layerHash;

        /// <summary>The state whose events are loaded.</summary>
        internal int stateHash;

        /// <summary>The state that the owner asked for, until it shows; 0 otherwise.</summary>
        internal int changingStateHash;

        /// <summary>What the layer played when the last change was made, and whether it does so still.</summary>
        internal PlayingState changeMotionState;

        internal bool isChangeToCome;

        /// <summary>When the state was last followed, in game time; 0 right after a change.</summary>
        internal double beforeTime;

        internal PlayingState beforeAnimatorState;

        /// <summary>Nothing fires until the owner's next change.</summary>
        internal bool disableToNextChange;

        /// <summary>The state began part of the way in: what lies before is left out.</summary>
        internal bool isDirtyExecuteEvent;

        /// <summary>One for each list of events that belongs to the state.</summary>
        internal List<EventParam> eventParams { get; } = new();

        /// <summary>One entry for each call to outside code that is under way, the newest first: whether the state changed since.</summary>
        private readonly List<bool> suspendReflexiveFlags = new();

        public override void OnPool()
        {
            ForgetEvents();
            suspendReflexiveFlags.Clear();
            layerIndex = layerHash = stateHash = changingStateHash = 0;
            changeMotionState = beforeAnimatorState = default;
            isChangeToCome = disableToNextChange = isDirtyExecuteEvent = false;
            beforeTime = 0f;
        }

        internal void ForgetEvents() => eventParams.Clear();

        internal void BeginCheck() => suspendReflexiveFlags.Insert(0, false);

        internal void Suspend() => suspendReflexiveFlags.Fill(true);

        internal bool EndCheck() => suspendReflexiveFlags.PopFront();
    }

    /// <summary>A list of events and the next one of it.</summary>
    private record struct EventParam(AnimEventData.AnimInfo animInfo, AnimEventData baseAnimEventData, int eventIndex);

    /// <summary>The state that has the name of a clip, and the clip that it really plays.</summary>
    private readonly record struct ClipReference(int stateHash, int overrideClipHash);
}
