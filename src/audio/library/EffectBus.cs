/*
 * Builds the effects of a plan in slot order and joins their outputs into one Bus, which the
 * library gives to its mixer; callers reach a single effect by its slot.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace DWAL;

/// <summary>A way that sounds take together, through effects in numbered slots.</summary>
internal sealed class EffectBus : INamed
{
    internal EffectBus(Library library, BusPlan plan)
    {
        Name = plan.Name;
        Handle = library.AddHandle(this);
        Effects = plan.Effects.Select(effect => new Effect(library, effect)).ToArray();
        Output = new Bus(Effects.Select(static effect => effect.Output).ToArray());
    }

    public string Name { get; }

    public ulong Handle { get; }

    internal IReadOnlyList<Effect> Effects { get; }

    internal Bus Output { get; }

    internal bool IsListenedTo => Effects.Any(static effect => effect.Output is SidechainInput);

    internal Result GetBusEffectHandle(out ulong dest, int slot)
    {
        // The cast makes a negative slot a huge number, so one comparison refuses both -1 and
        // Effects.Count.
        bool exists = (uint)slot < (uint)Effects.Count;
        dest = exists ? Effects[slot].Handle : Define.DWAL_INVALID_HANDLE;
        return exists ? Result.Done : Result.NotFound;
    }
}
