namespace Engine;

/// <summary>The stable hash of a name. Give the text or the number.</summary>
public readonly record struct NameHash(int Value)
{
    public static implicit operator NameHash(string name) => new(StableHash.Of(name));

    public static implicit operator NameHash(int hash) => new(hash);
}
