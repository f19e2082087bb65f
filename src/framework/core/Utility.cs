using Engine;

namespace Quarn;

public static class Utility
{
    /// <summary>The lowest bit becomes the highest.</summary>
    public static uint ReverseBits(uint v)
    {
        uint reversed = 0;
        for (int i = 0; i < 32; i++, v >>= 1)
            reversed = reversed << 1 | v & 1;
        return reversed;
    }

    public static int ReverseBits(int v) => (int)ReverseBits((uint)v);

    /// <summary>Sets or clears one of 32 bits. Whether that changed the value.</summary>
    public static bool SetBit(ref int v, int bit_index, bool is_on)
    {
        int old = v;
        v = is_on ? v | 1 << bit_index : v & ~(1 << bit_index);
        return v != old;
    }

    /// <summary>Destroys at the end of the frame.</summary>
    public static void Destroy(EngineObject? obj) => EngineObject.Destroy(obj);

    /// <summary>For every renderer below, also where it is switched off.</summary>
    public static void SetSortingOrder(SceneObject root, int sorting_order)
    {
        using var loan = Temporary.Borrow<Renderer>(out var renderers);
        root.GetAllInChildren(renderers, true);
        foreach (var renderer in renderers)
            renderer.SortingOrder = sorting_order;
    }
}
