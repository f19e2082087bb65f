/*
 * Finds a faction's rank row through its nested container, and takes the highest rank from the
 * server constants.
 */
namespace Paperlight;

/// <summary>What the ranks of the factions cost.</summary>
public static class FactionRankContainerEx
{
    public static FactionRankContainer.ContainerItem.Item? Get(this FactionRankContainer? table, int faction, int rank) =>
        table.Get(faction)?.container.Get(rank);

    /// <summary>
    /// Gives 0 while those constants are absent.
    /// </summary>
    public static int GetMaxRank(this FactionRankStatusContainer? table) => PlayerData.Store?.server_const?.user_rank_max ?? 0;
}
