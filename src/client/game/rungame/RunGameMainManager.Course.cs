using System;
using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

public partial class RunGameMainManager
{
    /// <summary>
    /// What stands on the road: stage after stage, each of blocks that are drawn from its group. It comes towards the runner along z, and
    /// what is ahead of her has a negative z. Two blocks stand ready beyond the one where she is.
    /// </summary>
    private sealed class Course(RunGameMainManager run)
    {
        private const int BlocksAhead = 2;

        /// <summary>Beyond this nothing is seen any more.</summary>
        private const float PassedZ = 5f;

        private RungameStageContainer.Item? nextStageItem;
        private RungameBlockGroupContainer.Item[] blockGroupItems = [];

        /// <summary>Which gimmick shows the number of a stage.</summary>
        private int boardGimmickID;

        internal Random random { get; set; } = Random.Shared;

        internal int[] blockIDs { get; } = new int[settings.stage.blockNum];

        internal Lenient.List<RunGameCharacterObject> gimmickOrgObjects { get; } = new();

        internal Lenient.List<RunGameCharacterObject> gimmickObjects { get; } = new();

        /// <summary>Puts up the course from its first stage to where she can see.</summary>
        internal void Load(Action on_complete)
        {
            nextStageItem = RungameStageContainer.instance.Get(1);
            DeleteGimmicks();
            _LoadOrgGimmick(() =>
            {
                for (int i = 0; i <= BlocksAhead && nextStageItem is not null; i++)
                    _LoadBlock(nextStageItem, 0, i);
                on_complete();
            });
        }

        /// <summary>
        /// For each block that she has come to, puts up the one that comes into view. After the last stage it repeats itself.
        /// </summary>
        /// <param name="first">Counted from the first stage on, as is <paramref name="last"/>.</param>
        /// <param name="last">Where she is now.</param>
        internal void LoadNextStage(int first, int last)
        {
            int count = blockIDs.Length;
            for (int entered = first; entered <= last; entered++)
            {
                var (next, block) = int.DivRem(entered + BlocksAhead, count);
                if (next > entered / count && nextStageItem is not { loop: true })
                    nextStageItem = RungameStageContainer.instance.Get(next + 1) ?? nextStageItem;
                if (nextStageItem is not null)
                    _LoadBlock(nextStageItem, next, block);
            }
        }

        internal void _LotteryStageBlocks(RungameStageContainer.Item item)
        {
            blockGroupItems = RungameBlockGroupContainer.instance.Gets(item.blockgroop);
            int recoveries = int.Clamp(item.recoveryblocknum, 0, blockIDs.Length);
            var last = Array.FindAll(blockGroupItems, static row => row.blocktype == RUNGAME_BLOCK_TYPE.RECOVERY);
            for (int i = 0; i < recoveries && last.Length > 0; i++)
                blockIDs[^(i + 1)] = Draw(last);
            var usual = Array.FindAll(blockGroupItems, static row => row.blocktype == RUNGAME_BLOCK_TYPE.NORMAL);
            for (int i = 0; i < blockIDs.Length - recoveries && usual.Length > 0; i++)
                blockIDs[i] = Draw(usual);
        }

        internal RunGameCharacterObject? _LoadGimmick(int id, int stage_index)
        {
            RungameGimmickContainer.Item? row = null;
            foreach (var template in gimmickOrgObjects)
            {
                if (template.gimmickItem!.key == id && template.model != null)
                    row = template.gimmickItem;
            }

            if (row is null)
                return null;
            var gimmick = StageObjectManager.instance.CreateRunGameCharacter($"RunGameGimmick:{id}", row, run.charaParent, static loaded =>
            {
                if (loaded.target is RunGameCharacterObject { board: { } board } shown)
                    board.SetNum(shown.stageIndex + 1);
            });
            gimmick.stageIndex = stage_index;
            if (row.gimmicktype != RUNGAME_GIMMICK_TYPE.BOARD)
                gimmick.Transform.LocalRotation = Quaternion.Inverse(settings.character.selfRot);
            return gimmick;
        }

        internal void PlaceGimmicks()
        {
            foreach (var gimmick in gimmickObjects)
            {
                gimmick.lastPos = gimmick._position;
                gimmick._position = run.GetPlace(gimmick);

                // What she has missed no longer hides what comes.
                if (!gimmick.isDestroy && gimmick._position.Z > 0f && gimmick.alpha != common.overlineGimmickAlpha
                    && gimmick.gimmickItem!.gimmicktype is RUNGAME_GIMMICK_TYPE.RECOVERY or RUNGAME_GIMMICK_TYPE.FEVERUP)
                    gimmick.alpha = common.overlineGimmickAlpha;
            }
        }

        /// <summary>Those that she has passed, and those that are over, go.</summary>
        internal void RemoveGimmicks()
        {
            for (int i = gimmickObjects.Count - 1; i >= 0; i--)
            {
                var gimmick = gimmickObjects.datas[i];
                bool isOver = gimmick.isDestroy && (gimmick.actionID == (int)ActionObject.ActionID.Idle || !gimmick.SceneObject.Active);
                if (!isOver && gimmick._position.Z < PassedZ)
                    continue;
                DeleteGimmick(i);
            }
        }

        internal void SetGimmicksActive(bool is_active)
        {
            foreach (var gimmick in gimmickObjects)
                gimmick.SetModelActive(is_active);
        }

        private static void DeleteAll(Lenient.List<RunGameCharacterObject> list)
        {
            foreach (var gimmick in list)
                Destroy(gimmick.SceneObject);
            list.Clear();
        }

        private void DeleteGimmicks() => DeleteAll(gimmickObjects);

        private void DeleteOrgGimmicks() => DeleteAll(gimmickOrgObjects);

        private void DeleteGimmick(int index)
        {
            Destroy(gimmickObjects.datas[index].SceneObject);
            gimmickObjects.RemoveAt(index);
        }

        private int Draw(RungameBlockGroupContainer.Item[] rows) => rows[random.Next(int.MaxValue) % rows.Length].blockid;

        /// <summary>Loads one of each kind.</summary>
        private void _LoadOrgGimmick(Action on_complete)
        {
            DeleteOrgGimmicks();
            var rows = RungameGimmickContainer.instance.Rows();
            int rest = rows.Length;
            if (rest == 0)
                on_complete();
            foreach (var row in rows)
            {
                if (row.gimmicktype == RUNGAME_GIMMICK_TYPE.BOARD)
                    boardGimmickID = row.key;
                gimmickOrgObjects.Add(
                    StageObjectManager.instance.CreateRunGameCharacter($"RunGameOrgGimmick:{row.modelid}", row, run.Transform, Complete));
            }

            void Complete(RunGameCharacterLoader loaded)
            {
                loaded.SceneObject.SetActive(false);
                if (--rest == 0)
                    on_complete();
            }
        }

        /// <summary>Puts up what stands on a block. With the first one of a stage its blocks are drawn.</summary>
        private void _LoadBlock(RungameStageContainer.Item item, int stage_index, int block_index)
        {
            int start = settings.stage.spaceStartDistance + block_index * settings.stage.blockDistance;
            int number = 0;
            if (block_index <= 0)
            {
                _LotteryStageBlocks(item);
                if (RungameGimmickContainer.instance.Get(boardGimmickID)?.GetBoardPlace() is { } board)
                    Add(boardGimmickID, new Vector3(board.X, board.Y, -(start + board.Z)));
            }

            foreach (var row in RungameBlockContainer.instance.Gets(blockIDs[block_index]))
            {
                float x = settings.character.selfPoss[row.laneidx].X + row.x;
                foreach (var preset in RungameGimmickPresetContainer.instance.Gets(row.gimmickpresetid))
                    Add(preset.gimmickid, new Vector3(x + preset.x, row.y + preset.y, -(start + row.distance + preset.distance)));
            }

            void Add(int id, Vector3 place)
            {
                if (_LoadGimmick(id, stage_index) is not { } gimmick)
                    return;
                gimmick.SceneObject.Name += $" stage{stage_index} block{block_index} gimmick{number++}";
                gimmick.offsetPos = place;
                gimmick._position = gimmick.lastPos = run.GetPlace(gimmick);
                gimmickObjects.Add(gimmick);
            }
        }
    }
}
