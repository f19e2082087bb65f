using System;

namespace Skit;

/// <summary>"place,A,,B": puts each figure on the place of its cell. Those that are not named go.</summary>
public class PlaceCmd() : Command("place")
{
    public static Action<Lenient.List<string>>? OnPlace { get; set; }

    public override bool Exec(Reader reader)
    {
        int count = Array.FindLastIndex(reader.items, static name => name.Length > 0) + 1;
        OnPlace?.Invoke(new Lenient.List<string>(reader.items[..count]));
        return true;
    }
}
