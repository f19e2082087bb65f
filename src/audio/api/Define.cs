namespace DWAL;

public static class Define
{
    /// <summary>Names no object.</summary>
    public const ulong DWAL_INVALID_HANDLE = 0;

    /// <summary>For sounds to which the caller attaches no number of its own.</summary>
    public const ulong DWAL_INVALID_EXTERNAL_ID = ulong.MaxValue;
}
