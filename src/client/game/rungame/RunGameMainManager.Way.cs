namespace Paperlight;

public partial class RunGameMainManager
{
    /// <summary>How far the runner is: in which stage of the course, and where in it. The road moves with her.</summary>
    private sealed class Way
    {
        private int lastStageIndex;
        private int lastBlockIndex;
        private float spaceStartRoadMove;

        /// <summary>Null until its scenery is there.</summary>
        internal RunGameStage? road { get; set; }

        internal int stageDistance { get; } = settings.stage.blockNum * settings.stage.blockDistance;

        internal int stageIndex { get; private set; }

        internal int blockIndex => settings.stage.blockDistance > 0 ? (int)roadMoveStage / settings.stage.blockDistance : 0;

        internal float roadMoveStage => road != null ? road.roadMove : 0f;

        internal double roadMove
        {
            get => road != null ? road.roadMove + (double)stageDistance * stageIndex : 0;
            set
            {
                if (road == null)
                    return;
                stageIndex = stageDistance > 0 ? (int)(value / stageDistance) : 0;
                road.roadMove = (float)(value - (double)stageDistance * stageIndex);
                if (stageDistance <= 0 || road.roadMove < stageDistance)
                    return;

                // A hair before the next stage there is no smaller number left.
                stageIndex++;
                road.roadMove = 0f;
            }
        }

        /// <summary>The present stage has begun in this frame.</summary>
        internal bool IsStageNew => stageIndex != lastStageIndex;

        internal void StartOver() => (spaceStartRoadMove, stageIndex, roadMove) = (0f, 0, 0);

        internal void BeginFrame() => (lastStageIndex, lastBlockIndex) = (stageIndex, blockIndex);

        /// <summary>
        /// The blocks that she has come to in this frame, counted from the first stage on. None when the first is after the last.
        /// </summary>
        internal (int First, int Last) GetNewBlocks(int blocksOfStage) =>
            (lastStageIndex * blocksOfStage + lastBlockIndex + 1, stageIndex * blocksOfStage + blockIndex);

        /// <summary>How far she is since the beginning of a stage, with what comes before the first one.</summary>
        internal float GetDistance(int stage) => spaceStartRoadMove + roadMoveStage + stageDistance * (stageIndex - stage);

        /// <summary>Before the first stage the road moves without counting.</summary>
        internal void Move(float step)
        {
            float counted = step;
            float before = settings.stage.spaceStartDistance - spaceStartRoadMove;
            if (before > 0f)
            {
                counted = float.Max(step - before, 0f);
                spaceStartRoadMove = counted > 0f ? settings.stage.spaceStartDistance : spaceStartRoadMove + step;
                road!.preRoadMove += step - counted;
            }

            roadMove += counted;
            road!.UpdateRoad();
        }
    }
}
