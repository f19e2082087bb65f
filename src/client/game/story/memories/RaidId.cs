namespace Paperlight;

/// <summary>Packs and reads raid ids: the type in front, then four digits of the raid's number and two of its difficulty.</summary>
public static class RaidId
{
    private const int EventRaid = 1;

    public static int GetRaidType(int raid_id) => raid_id / 1000000;

    public static int GetMmmmId(int raid_id) => raid_id / 100 % 10000;

    public static int GetDifficulty(int raid_id) => raid_id % 100;

    public static int GetRaidGroupId(int raid_id) => raid_id / 100;

    public static int CreateRaidGroupId(int raid_type, int mmmm) => raid_type * 10000 + mmmm;

    public static int CreateRaidId(int raid_type, int mmmm, int difficulty) => CreateRaidId(CreateRaidGroupId(raid_type, mmmm), difficulty);

    public static int CreateRaidId(int raid_group_id, int difficulty) => raid_group_id * 100 + difficulty;

    /// <summary>The event that the raid belongs to; 0 for none.</summary>
    public static int GetEventTopID(int raid_id) => GetRaidType(raid_id) == EventRaid ? GetMmmmId(raid_id) : 0;
}
