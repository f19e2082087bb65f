using System;
using System.Numerics;

namespace Paperlight;

/// <summary>What the columns <c>param1</c> to <c>param3</c> of a gimmick say, which its kind decides.</summary>
public static class RungameGimmickContainerEx
{
    /// <summary>What she gains when she takes it or jumps on it: lives by a heart, fever by all others.</summary>
    public static int GetGain(this RungameGimmickContainer.Item gimmick, bool is_fever) => is_fever ? gimmick.param2 : gimmick.param1;

    /// <summary>Whether it leaves room for one who slides.</summary>
    public static bool IsSlidUnder(this RungameGimmickContainer.Item gimmick) =>
        gimmick is { gimmicktype: RUNGAME_GIMMICK_TYPE.HURDLE, param1: 0 };

    /// <summary>
    /// Which of the effects is seen when she runs right through it: the first is for enemies, and each sort of hurdles has its own.
    /// </summary>
    public static int GetKillEffect(this RungameGimmickContainer.Item gimmick) =>
        gimmick.gimmicktype == RUNGAME_GIMMICK_TYPE.HURDLE ? gimmick.param1 + 1 : 0;

    /// <summary>Where a board stands, seen from the beginning of its stage: across, up and ahead.</summary>
    public static Vector3 GetBoardPlace(this RungameGimmickContainer.Item gimmick) => new(gimmick.param1, gimmick.param2, gimmick.param3);
}

/// <summary>The blocks that a stage of the course draws from.</summary>
public static class RungameBlockGroupContainerEx
{
    public static RungameBlockGroupContainer.Item[] Gets(this RungameBlockGroupContainer? table, int block_id) =>
        Array.FindAll(table.Rows(), row => row.key == block_id);
}

/// <summary>The presets that stand on a block.</summary>
public static class RungameBlockContainerEx
{
    public static RungameBlockContainer.Item[] Gets(this RungameBlockContainer? table, int block_id) =>
        Array.FindAll(table.Rows(), row => row.key == block_id);
}

/// <summary>The gimmicks of a preset.</summary>
public static class RungameGimmickPresetContainerEx
{
    public static RungameGimmickPresetContainer.Item[] Gets(this RungameGimmickPresetContainer? table, int block_id) =>
        Array.FindAll(table.Rows(), row => row.key == block_id);
}
