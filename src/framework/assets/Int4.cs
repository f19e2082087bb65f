namespace Quarn;

/// <summary>Four 32-bit numbers: a 128-bit hash, a page's identity, or four packed colours.</summary>
public record struct Int4(int x, int y, int z, int w)
{
    public int x = x;
    public int y = y;
    public int z = z;
    public int w = w;

    public override readonly int GetHashCode() => x;
}
