using System;

namespace Quarn;

/// <summary>
/// The byte tables behind the name hash and the scrambler. Stored files and their names depend on them: they never change.
/// </summary>
public static class Jamming
{
    private static readonly byte[] bytes256 = Convert.FromHexString(
        "0077413982bea4a1a8fb041d890c9e613880daeb3f2c126c66ccd3b57d25191c" +
        "a7157f3334dd493d0f67a90eb95f84455a24b37006c183869dd5e417ee148fce" +
        "f9adcb73202f9fd4553e23c52dae2abbfa50404e74027afd3587aa468ec4fcd1" +
        "96a55b5c51444af664b20de7574c7652ecbc7c3a75306e72cd2ef22bd8af9927" +
        "43bfb032081b13014fc03ccad95460900b1e6ac84b05df691158169c7bd71f48" +
        "cfa6e0361a91b4e95329f447d056e1b1689588599262816bd2f76facef377ec3" +
        "09185d227193bae56dc9b6e3b898e6db07c74d0afec228f5c6abf3bd6385dee2" +
        "a2ed26dca365f88cf18af0b7313b8d4278d6e8039b1094a0ff9aea5e218b9779");

    private static readonly byte[] old_bytes256 = Convert.FromHexString(
        "9e1c66bcf7b18237659dce9ab76b5127720cad69aee1fe3be6fd265c57e7a5e9" +
        "b6484650f9cfa7ba7a1105c02a2d6d4dd710ab6ceac8215fd468afb92bdf742f" +
        "6473282943584e20dd61e4445e7586d356f5c5a3849f91c30b01fa609409a44b" +
        "8b993a24aabbb8854ff2a6cd83bf3eed975da249e3ee4055966f8ca8c915c4c6" +
        "35d88a221af6e0f877c2fc0206cc7b0fec6a5a7c0417b04cf1c1accb7d90e241" +
        "dc6e5b0aef7e0d08036223b3d692383feb9b95670e87591fdaa071451be5d176" +
        "9318dbdebe36bdb5191389b498708fb2331412fb3934788842c78d161e52542e" +
        "63e8ff30d0ca2c7fd50747d90080a9a1f4253c9c8ef3794a1df0d2313d325381");

    /// <summary>Four bytes from a place on, the lowest first; places count around the table.</summary>
    public static int GetJammingInt(int top_index, bool old_jamming = false)
    {
        var table = GetTable(old_jamming);
        int value = 0;
        for (int i = 3; i >= 0; i--)
            value = value << 8 | table[(byte)(top_index + i)];
        return value;
    }

    /// <summary>Shuffles the first <paramref name="length"/> elements; a negative length means all.</summary>
    public static void Shuffle<T>(T[] array, int length = -1) =>
        Random.Shared.Shuffle(array.AsSpan(0, length < 0 ? array.Length : length));

    internal static ReadOnlySpan<byte> GetTable(bool old) => old ? old_bytes256 : bytes256;
}
