using System;

namespace Paperlight;

/// <summary>The blocks that a stage of the course draws from.</summary>
public static class RungameBlockGroupContainerEx
{
    public static RungameBlockGroupContainer.Item[] Gets(this RungameBlockGroupContainer table, int block_id) =>
        Array.FindAll(table.items, row => row.key == block_id);
}

/// <summary>The presets that stand on a block.</summary>
public static class RungameBlockContainerEx
{
    public static RungameBlockContainer.Item[] Gets(this RungameBlockContainer table, int block_id) =>
        Array.FindAll(table.items, row => row.key == block_id);
}

/// <summary>The gimmicks of a preset.</summary>
public static class RungameGimmickPresetContainerEx
{
    public static RungameGimmickPresetContainer.Item[] Gets(this RungameGimmickPresetContainer table, int block_id) =>
        Array.FindAll(table.items, row => row.key == block_id);
}
